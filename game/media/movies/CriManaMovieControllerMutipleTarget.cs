namespace Tideward.Media;

/// <summary>Shows one movie on several sprites of a scene at once.</summary>
public sealed class CriManaMovieControllerMutipleTarget : MoviePlayer
{
    public SpriteDrawer[] targets = [];

    /// <summary>Whether the targets show their own pictures while no movie plays, or nothing.</summary>
    public bool useOriginalMaterial;

    private Sprite?[] originals = [];

    protected override void OnCreate()
    {
        originals = [.. targets.Select(target => target.Sprite)];
        if (targets.Length > 0)
            return;
        Log.Error($"{this} has no targets.");
        Destroy();
    }

    protected override void Show(Sprite? frame)
    {
        for (var index = 0; index < targets.Length; index++)
        {
            if (targets[index].IsGone)
                continue;
            targets[index].Sprite = frame ?? originals[index];
            targets[index].Enabled = frame is not null || useOriginalMaterial;
        }
    }
}
