namespace Tideward.Features.Recruiting;

/// <summary>An offer that is paid in boarding passes, and does not promise a certain pilot.</summary>
public sealed class LeaderDevelopUI : OfferPanel
{
    protected override RecruitActivityType Kind => RecruitActivityType.TenRecruitWithoutPity;

    protected override int AskText(bool isTen) => 10056002;

    protected override HttpManager.Operation Request(int configId, bool isTen) => ServerManager.NoTurnTenRecruit(configId, isTen);
}
