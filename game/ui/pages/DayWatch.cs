namespace Tideward.UI;

/// <summary>
/// Midnight, five in the morning, the first and the last moment of a season: whatever page lies open then reads a few seconds later
/// as if the player had just come to it. What she is in the midst of is left alone, and the next page is the new day's.
/// </summary>
public sealed class DayWatch : FeatureManager
{
    /// <summary>A player who goes on anyway sees the new day there, and nothing changes under her hands.</summary>
    private const float GraceSeconds = 2;

    private const float LookSeconds = 0.25f;

    /// <summary>The page on top shows an earlier day.</summary>
    private bool isOutdated;

    /// <summary>Raised when the player sees the first page of a day that has begun while she was here.</summary>
    public static event Action? DayBegan;

    /// <summary>Nothing turns within an hour.</summary>
    private static DateTime Hour => DataCenter.Data.ServerLocalTime.Date.AddHours(DataCenter.Data.ServerLocalTime.Hour);

    /// <summary>The days by which tasks and stages count, and the seasons that run.</summary>
    private static (DateTime Day, DateTime StageDay, string Seasons) Calendar =>
    (
        DataCenter.Data.ServerLocalTime.Date, DataTools.GetToday().Date,
        string.Join(' ', DatasManager.Gets<ActivityListData>().Where(row => row.IsRunning).Select(row => row.ID))
    );

    protected override void OnCreate()
    {
        OLUIPage.Showed += Note;
        Run(Watch());
    }

    protected override void OnDestroy() => OLUIPage.Showed -= Note;

    /// <summary>Whether the player has let go of everything, and neither reads a message nor waits for an answer.</summary>
    public static bool IsIdle()
    {
        if (!OLUIRoot.IsEventSventSystemEnabled() || Input.IsAnythingHeld || TextField.IsTyping || ServerManager.requestManager.IsBusy)
            return false;
        var (top, front) = (OLUIPage.GetTopPage(), OLUIPage.GetLastPage());
        return top is { IsIdle: true, KeepsItsDay: false } && front is { IsIdle: true, KeepsItsDay: false }
            && (front == top || front.Owner == top.GetType())
            && !OLUIPage.allPages.Any(page => page is { type: UIType.PopUp, Owner: null } && page.isActive());
    }

    /// <summary>What was asked yesterday may have another price today.</summary>
    private static void TakeQuestionBack()
    {
        if (OLUIPage.GetTopPage() is { KeepsItsDay: false }
            && OLUIPage.GetLastPage() is GeneralAlertPage { IsIdle: true, alertData.No: not null } question)
            question.StepBack();
    }

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Until(() => ServerManager.IsPlaying && DatasManager.isInit && DataCenter.Data.IsServerTimeInit());
            var (hour, calendar) = (Hour, Calendar);
            while (ServerManager.IsPlaying)
            {
                yield return Wait.RealSeconds(LookSeconds);
                if (Hour == hour)
                    continue;
                hour = Hour;
                if (Calendar == calendar)
                    continue;
                var isNewDay = Calendar.Day != calendar.Day;
                calendar = Calendar;
                if (isNewDay)
                    UICommonData.summerActivityGiftDot = true;
                yield return Wait.For(Turn());
                if (isNewDay && ServerManager.IsPlaying)
                    DayBegan?.Invoke();
            }
        }
    }

    private IEnumerator<Wait> Turn()
    {
        yield return Wait.Until(() => !ServerManager.requestManager.IsBusy);

        // Whatever the new day has changed comes with any answer.
        ServerManager.Ping();
        yield return Wait.Until(() => !ServerManager.requestManager.IsBusy);
        DataTools.ForgetLists();
        isOutdated = true;
        yield return Wait.RealSeconds(GraceSeconds);
        if (isOutdated)
            TakeQuestionBack();
        while (isOutdated && ServerManager.IsPlaying && !IsIdle())
            yield return Wait.RealSeconds(LookSeconds);
        if (isOutdated && ServerManager.IsPlaying)
            OLUIPage.ReadAgain();
        isOutdated = false;
    }

    private void Note(OLUIPage page, bool isShown)
    {
        if (isShown && page == OLUIPage.GetTopPage())
            isOutdated = false;
    }
}
