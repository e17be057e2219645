namespace Tideward.Features.Main;

/// <summary>
/// Fetches the lists on which red dots depend, a second apart, and calls back for each. The home page's own dots need none:
/// they look at the player's model every second.
/// </summary>
public sealed class MainNewPointChecker(MainUI mainUI)
{
    private const float Interval = 1;

    private static readonly OperationCode[] JobLists = [OperationCode.GetRecruitList, OperationCode.GetBuildList];

    /// <summary>Everything that any checker has asked for in this session.</summary>
    private static readonly HashSet<OperationCode> sended = [];

    private readonly OrderedDictionary<OperationCode, Action?> callbacks = [];

    static MainNewPointChecker() => World.Resetting += sended.Clear;

    public static bool IsChecked(OperationCode op) => sended.Contains(op);

    public static IEnumerator<Wait> CheckRecruitCharapter() => MarkWhenFetched(ButtonOpenType.Recruit, JobLists[0]);

    public static IEnumerator<Wait> CheckBuildWidgets() => MarkWhenFetched(ButtonOpenType.Develop, JobLists[1]);

    /// <exception cref="ArgumentException">The operation has a callback already.</exception>
    public void AddCallBack(OperationCode operationCode, Action? callBack) => callbacks.Add(operationCode, callBack);

    /// <summary>The recruits and builds come first and go on across pages; the rest ends with the home view.</summary>
    public void StartCheck()
    {
        var count = 1;
        if (!JobLists.Any(IsChecked))
        {
            count += JobLists.Length;
            Game.instance.Run(FetchJobLists());
        }

        mainUI.Run(FetchAdded(Interval * count));
    }

    private static void Fetch(OperationCode operation, Action? callback = null)
    {
        sended.Add(operation);
        DataTools.GetServerData(operation, callback, waitLoading: true);
    }

    private static IEnumerator<Wait> FetchJobLists()
    {
        foreach (var operation in JobLists)
        {
            yield return Wait.Seconds(Interval);
            Fetch(operation);
        }
    }

    private static IEnumerator<Wait> MarkWhenFetched(ButtonOpenType feature, OperationCode list)
    {
        if (!DataTools.CheckButtonOpen(feature))
            yield break;
        yield return Lists.Fetch(list);
        MenuBar.instance?.GetButton(feature)?.Get<DoorButton>()?.RefreshMark();
    }

    private IEnumerator<Wait> FetchAdded(float delay)
    {
        yield return Wait.Seconds(delay);
        foreach (var (operation, callback) in callbacks.ToArray())
        {
            if (IsChecked(operation))
            {
                callback?.Invoke();
                continue;
            }

            Fetch(operation, callback);
            yield return Wait.Seconds(Interval);
        }
    }
}
