namespace Tideward.Features.Tutorial;

/// <summary>
/// Home and the chart are where the player decides what to do next, so lessons call her only for a while there. Then home is
/// bright again, and the chart falls silent until she comes back to it. A player who follows a lesson gets the same time for each
/// step.
/// </summary>
internal sealed class Courtesy
{
    private const float CallSeconds = 15;

    /// <summary>Whoever leaves sooner has only passed by, and read nothing.</summary>
    private const float GlanceSeconds = 2;

    private OLUIPage? place;
    private GuideCommand? shown;
    private Node? target;
    private GuideGroup? invited;
    private float spent;
    private bool isNewShore;

    /// <summary>Lessons that have called through a whole visit and were left aside.</summary>
    private readonly HashSet<GuideGroup> inVain = [];

    /// <summary>Whether all has been said for this visit.</summary>
    public bool IsOver => place is not null && spent >= CallSeconds;

    /// <summary>
    /// In an area that the player has only just reached, a lesson speaks if she has followed it there, or if it is news. After a
    /// defeat she hears of what helps against it, and of nothing else.
    /// </summary>
    public bool Silences(GuideGroup lesson) => place is not null && !lesson.isFirst
        && ((WayUp.IsBeaten && !lesson.helpsToWin)
            || (place is ChapterPage && (IsOver || (isNewShore && lesson != invited && !lesson.isNews))));

    /// <summary>At home and on the chart it lets all others speak before it, until the game ends.</summary>
    public bool StandsBack(GuideGroup lesson) => place is not null && inVain.Contains(lesson);

    /// <summary>Sees where the player is now.</summary>
    public void Look()
    {
        var now = (OLUIPage?)OLUIPage.GetUIPage<ChapterPage>() ?? OLUIPage.GetUIPage<MainPage>();
        if (now == place)
            return;
        if (place is not null)
            invited = place is MainPage && PointsTo(ButtonOpenType.Sortie) ? shown?.group : null;
        if (IsOver && shown?.group is { } ignored)
            inVain.Add(ignored);
        (place, shown, target, spent) = (now, null, null, 0);
        isNewShore = DataTools.GetMaxStage(isComplete: true) is { } last && DataTools.GetMaxStage(isComplete: false) is { } next
            && last.AreaID != next.AreaID;
    }

    /// <param name="command">What has been on the screen since the last call, if anything.</param>
    public void Count(GuideCommand? command, Node? pointedAt, float seconds)
    {
        if (place is null || command is null)
            return;
        if (shown is null || command.group != shown.group || command.step > shown.step)
        {
            if (command.group == shown?.group && !IsOver)
                spent = 0;
            shown = command;
        }

        (target, spent) = (pointedAt, spent + seconds);
        if (spent >= GlanceSeconds)
            command.group?.read?.Invoke();
    }

    private bool PointsTo(ButtonOpenType door) => target.IsAlive() && target.Get<DoorButton>()?.feature == door;
}
