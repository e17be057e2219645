using Tideward.Features.Garage;
using Tideward.Features.Shop;

namespace Tideward.Features.Tutorial;

/// <summary>
/// What a feature teaches. It brings its lessons as it brings its door: a class in its folder that derives from this is found
/// automatically. Their steps only point: the player's own taps do the work, through the pages.
/// </summary>
public abstract class Lessons
{
    /// <summary>How long a lesson calls the player away from her work in the base.</summary>
    private const float CallSeconds = 15;

    private const float LookSeconds = 0.5f;

    /// <summary>
    /// By their place among the lessons of all features, since the first that may run is shown. The id of a group is the key of the
    /// player's progress on the server.
    /// </summary>
    public abstract Dictionary<int, GuideGroup> All { get; }

    public static IEnumerable<GuideGroup> OfAllFeatures() => TypeCatalog.All(typeof(Lessons))
        .SelectMany(type => ((Lessons)Activator.CreateInstance(type)!).All)
        .OrderBy(lesson => lesson.Key)
        .Select(lesson => lesson.Value);

    protected static ChapterPage? Chart => OLUIPage.GetUIPage<ChapterPage>();

    /// <summary>Keeps the group open while its last real step shows, so that only that step's action ends it.</summary>
    protected static GuideCommand Never() => new() { condition = () => false };

    /// <summary>
    /// A lesson on a page behind the menu bar. It waits for its door, and calls the player from the home page and the chart, also
    /// back to a lesson that she has begun.
    /// </summary>
    protected static GuideGroup PageLesson<T>(int id, ButtonOpenType door, Func<bool> condition, params Type[] alsoFrom)
        where T : OLUIPage
    {
        // Most lessons look through all that the player owns, which need not be done at every check.
        var (asked, isTimely) = (float.NegativeInfinity, false);
        return new(id)
        {
            conditionWindows = [typeof(T)],
            conditionWindowsInReadyStep = [typeof(MainPage), typeof(ChapterPage), .. alsoFrom],
            readyStep = int.MaxValue,
            helpsToWin = door is ButtonOpenType.Mecha or ButtonOpenType.Pilot or ButtonOpenType.Recruit or ButtonOpenType.Develop,
            condition = () =>
            {
                if (Clock.RealTime - asked > LookSeconds)
                    (asked, isTimely) = (Clock.RealTime, DataTools.CheckButtonOpen(door) && !IsTeamOut(door) && condition());
                return isTimely;
            },
        };
    }

    /// <summary>The hangar stays closed while a squad of the player is on a stage map.</summary>
    private static bool IsTeamOut(ButtonOpenType door) => door == ButtonOpenType.Mecha && DataTools.GetFightingStageIndex() != 0;

    /// <summary>
    /// The first step of a lesson on a page behind the menu bar. It waits while a window of the hangar is open, which it would cover.
    /// </summary>
    protected static GuideCommand ToThePage<T>(ButtonOpenType door, Func<bool>? condition = null)
        where T : OLUIPage => new()
        {
            hideInEventDisable = false,
            condition = () => OLUIPage.GetUIPage<T>() is null && HangarLessons.Hangar?.GetCurrentPanelType() is null
                && condition?.Invoke() != false,
            target = () => MenuBar.instance?.GetButton(door),
            panelOffest = BesideTheRail(door),
        };

    /// <summary>
    /// Beside the lowest buttons of the rail lies the one that begins what is chosen on the chart, and above that what its stars ask for.
    /// </summary>
    internal static Vector2 BesideTheRail(ButtonOpenType door) => door switch
    {
        ButtonOpenType.Develop => new(0, 296),
        ButtonOpenType.Recruit => new(0, 52),
        _ => default,
    };

    /// <summary>Whether what the player looks at has only just changed.</summary>
    protected static Func<bool> ForAWhileAfter(Func<object?> look)
    {
        object? seen = null;
        var since = 0f;
        return () =>
        {
            if (look() is var now && !Equals(now, seen))
                (seen, since) = (now, Clock.RealTime);
            return Clock.RealTime - since < CallSeconds;
        };
    }

    protected static bool CanPay(Goods[] price) =>
        price.Length > 0 && Array.TrueForAll(price, cost => cost.IsHeld);
}
