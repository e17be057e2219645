namespace Tideward.Battles.Hud;

/// <summary>Mirrors a cut-in's background for as long as its target is mirrored.</summary>
public sealed class CutinBackgroundFlip : Component
{
    public Node target = null!;

    private bool isFlipped;

    // In every frame, since a cut-in comes back from the pool for a pilot who faces the other way.
    protected override void OnLateStep()
    {
        if (target.LocalScale.X < 0 == isFlipped)
            return;
        isFlipped = !isFlipped;
        Node.LocalScale *= new Vector3(-1, 1, 1);
    }
}
