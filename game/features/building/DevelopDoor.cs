using Tideward.Features.Strength.Remedies;

namespace Tideward.Features.Building;

public sealed class DevelopDoor() : Door(ButtonOpenType.Develop)
{
    public override bool IsLit => DataTools.JudgeBuild();
    public override bool IsRunning => DataCenter.Data.protoBuild.Values.Any(build => !Timestamps.IsPast(build.EndTime));

    public override int Jobs => DataCenter.Data.protoBuild.Count;

    /// <summary>Who has no piece left for a main place finds one behind this door.</summary>
    public override bool NeedsWholeMecha => DataTools.HasMainPieces();

    public override int MenuBarIndex => 6;
    public override LinkPage Link => LinkPage.Develop;

    public override IEnumerable<Source> SourcesOf(int item)
    {
        if (DataTools.CheckButtonOpen(ButtonOpenType.MechaDecompose)
            && DatasManager.Gets<WidgetResolveData>().Any(row => Goods.In(row.Scrap).Any(scrap => scrap.Id == item)))
            yield return new(SourceKind.Works, ButtonOpenType.MechaDecompose);
        if (IsBuilt(item))
            yield return new(SourceKind.Works, Feature);
        if (PartsExchange.Shops.Any(shop => DataTools.IsSoldIn(shop.ShopID, item)))
            yield return new(SourceKind.Stall, Feature);
    }

    public override bool LeadsTo(OLUIPage page) => page is RecruitWidgetPage;

    /// <summary>The way to one of its tabs, for pages that send the player there.</summary>
    public static void OpenAt(int tab) =>
        Doors.Open(ButtonOpenType.Develop, () => OLUIPage.ShowPage<RecruitWidgetPage>(tab));

    /// <summary>Whoever has been told to make room finds herself where that is done.</summary>
    public override void Open() =>
        OLUIPage.ShowPage<RecruitWidgetPage>(WayUp.IsWalked && FullStores.IsNeeded ? RecruitWidgetUI.DismantleTab : null);

    /// <summary>Whether an order for equipment can become this piece at any time of the year.</summary>
    private static bool IsBuilt(int piece) => DatasManager.Has<WidgetData>(piece) && DatasManager.Gets<RecruitLibraryData>()
        .Any(entry => entry.StuffID == piece && DatasManager.TryGet1<RecruitData>(entry.Pool) is { IsLimitedBuild: false });
}
