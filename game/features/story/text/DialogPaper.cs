namespace Tideward.Features.Story;

/// <summary>A sheet of text over the whole scene, or over a background of its own.</summary>
public sealed class DialogPaper : Component
{
    [Part(".")] public TextAnimation text = null!;

    [Part(".")] private Group group = null!;
    [Part] private Box sheet = null!;
    [Part] private Node fullBackground = null!;

    private int background;

    /// <summary>A sheet that was left open on the same background is only emptied.</summary>
    public IEnumerator<Wait> Open(DialogFullScreen dfs)
    {
        var stays = Node.Active && dfs.background == background;
        Node.Active = true;
        sheet.At = sheet.At with { Y = dfs.textPosY };
        text.Clear();
        text.SetAlignment(dfs.middle, dfs.top);
        if (stays)
            yield break;

        background = dfs.background;
        fullBackground.DestroyChildren();
        if (background != 0)
            Game.Load<Template>(DialogScenery.TemplateOf(background))?.Spawn(fullBackground);
        group.Alpha = 0;
        yield return Fade(1, dfs.startTransitionTime);
    }

    public IEnumerator<Wait> Close(float seconds)
    {
        yield return Fade(0, seconds);
        Node.Active = false;
    }

    private Wait Fade(float alpha, float seconds)
    {
        Tweens.StopAll(group);
        group.FadeTo(alpha, seconds).InRealTime();
        return Wait.RealSeconds(seconds);
    }
}
