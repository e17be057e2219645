namespace Tideward.Features.Story;

/// <summary>
/// Runs a staged scene for a story. The scene rests at each of its pauses until the story has said its lines.
/// </summary>
public sealed class TimelineManage : Component
{
    /// <summary>The node above which the boxes of a speaker hang, by her character's id.</summary>
    public Dictionary<int, Node> textBoxAnchorArr = [];

    [Part(".")] private Director playableDirector = null!;

    public Node? GetTextboxTransform(int dialogID) => textBoxAnchorArr.GetValueOrDefault(dialogID);

    /// <summary>Lets a scene that rests go on while others talk. False for one that has not begun.</summary>
    public bool RunOn()
    {
        playableDirector.Resume();
        return playableDirector.IsUnderWay;
    }

    /// <summary>Ends when the scene rests again, or is over.</summary>
    public IEnumerator<Wait> PlayToNextStop()
    {
        if (playableDirector.IsUnderWay)
            playableDirector.Resume();
        else
            playableDirector.Play();
        yield return Wait.Until(() => IsGone || !playableDirector.IsUnderWay || playableDirector.IsPaused);
    }

    protected override void OnCreate() => playableDirector.PlayOnStart = false;
}
