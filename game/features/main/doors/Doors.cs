namespace Tideward.Features.Main;

/// <summary>All doors by their features, and the way through them: each asks its gate first.</summary>
public static class Doors
{
    private static readonly Dictionary<ButtonOpenType, Door> ByFeature = TypeCatalog.All(typeof(Door))
        .Select(type => (Door)Activator.CreateInstance(type)!)
        .ToDictionary(door => door.Feature);

    public static Door? Of(ButtonOpenType feature) => ByFeature.GetValueOrDefault(feature);

    public static Door? Of(ActivityType season) =>
        season == ActivityType.None ? null : ByFeature.Values.FirstOrDefault(door => door.Event == season);

    /// <summary>Those that let the player in now, by the numbers of their features.</summary>
    public static IEnumerable<Door> Opened => ByFeature.Values.Where(IsOpen).OrderBy(door => door.Feature);

    /// <summary>Those to the seasons that run, whose lists tell whether something waits there.</summary>
    public static IEnumerable<Door> InSeason => Opened.Where(door => door.Event != ActivityType.None);

    public static Door? Before(OLUIPage page) => ByFeature.Values.FirstOrDefault(door => door.LeadsTo(page));

    /// <summary>
    /// The door that a banner leads to. Null while it is closed or out of season, since a banner should never lead to a closed
    /// door.
    /// </summary>
    public static Door? OpenDoorOf(LinkPage target) => ByFeature.Values.FirstOrDefault(door =>
        target != LinkPage.None && door.Link == target && IsOpen(door));

    /// <param name="feature">What lies behind it.</param>
    /// <param name="way">To one thing behind the door; without it, the door leads on.</param>
    public static void Open(ButtonOpenType feature, Action? way = null)
    {
        if (!DataTools.CheckButtonOpen(feature))
        {
            DataTools.ShowButtonLockAlert(DataTools.GetButtonOpenTypeString(feature));
            return;
        }

        var door = Of(feature) ?? throw new InvalidOperationException($"No door leads to {feature}.");
        if (!door.IsInSeason(out var objection))
        {
            UGUITools.Tell(objection);
            return;
        }

        if (door.NeedsWholeMecha && (WidgetGroupTools.CheckEmptyWidget() || WidgetGroupTools.CheckEmptyFriendWidget()))
            return;
        SeasonNews.See(door);
        Array.ForEach(door.Funnel, step => step.Report());
        (way ?? door.Open)();
    }

    private static bool IsOpen(Door door) => DataTools.CheckButtonOpen(door.Feature) && door.IsInSeason(out _);
}
