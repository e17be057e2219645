namespace Tideward.Map;

// What a map shows of its trick as it opens, before anybody has gone ashore.
public sealed partial class NavController
{
    private const string Opening = nameof(Opening);
    private const float ReturnSeconds = 0.6f;

    /// <summary>Stages whose opening has been seen since the game began.</summary>
    private static readonly HashSet<int> Shown = [];

    /// <summary>Whether it is being shown. Any key or touch ends it.</summary>
    public bool IsOpening { get; private set; }

    /// <summary>Plays the events that the map has for this, once, and goes on.</summary>
    public void ShowOpening(Action then)
    {
        var opening = navEventTriggers.Find(trigger => trigger.eventName == Opening);
        if (opening is null || DataTools.JudgeStageComplate(stageData.ID) || !Shown.Add(stageData.ID))
            then();
        else
            Run(Play(opening, then));
    }

    private IEnumerator<Wait> Play(NavEventTrigger opening, Action then)
    {
        IsOpening = true;
        var area = navCameraController.Area.areaIndex;
        yield return Wait.Frame;
        var coming = new Queue<NavIEvent>(opening.navEvents.OrderBy(each => each.laterency));
        for (var seconds = 0f; coming.Count > 0 && !Input.AnyWentDown; seconds += App.SeenDelta)
        {
            while (App.IsPlayerHere && coming.TryPeek(out var next) && next.laterency <= seconds)
                coming.Dequeue().Excute(opening);
            yield return Wait.Frame;
        }

        yield return Wait.Until(() =>
            Input.AnyWentDown || (!navCameraController.IsBusy && !navAIs.Exists(piece => piece.IsRehearsing)));
        navAIs.ForEach(piece => piece.EndRehearsal());
        navCameraController.ShowAll(area, ReturnSeconds);
        IsOpening = muteOperation = false;
        then();
    }
}
