namespace Tideward.Features.Voyages;

/// <summary>
/// At home it opens the console over the page, elsewhere the board of posts. It is lit while somebody can sail for a post that waits.
/// </summary>
public sealed class ExpeditionDoor() : Door(ButtonOpenType.Expedition)
{
    public override bool IsLit => Crews.CanSail;

    public override bool IsRunning => Crews.Out > 0;

    public override IEnumerable<Source> SourcesOf(int item) => DatasManager.Gets<ExpeditionMissionData>()
        .Any(post => Goods.In(post.BasicReward).Concat(Goods.In(post.BigReward)).Any(reward => reward.Id == item))
        ? [new(SourceKind.Crew, Feature)]
        : [];

    public override void Open()
    {
        if (OLUIPage.GetUIPage<MainPage>() is { } home)
            home.OpenConsole();
        else
            OLUIPage.ShowPage<ExpeditionPage>();
    }
}
