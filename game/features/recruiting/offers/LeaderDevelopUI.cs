namespace Tideward.Features.Recruiting;

/// <summary>An offer that does not promise a certain pilot.</summary>
public sealed class LeaderDevelopUI : OfferPanel
{
    protected override RecruitActivityType Kind => RecruitActivityType.TenRecruitWithoutPity;

    protected override HttpManager.Operation Request(int configId, bool isTen) => ServerManager.NoTurnTenRecruit(configId, isTen);
}
