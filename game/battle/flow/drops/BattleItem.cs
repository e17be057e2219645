namespace Tideward.Battles.Flow;

/// <summary>A thing in the scene that goes when the pilot under control walks into it.</summary>
public sealed class BattleItem : Component
{
    private static readonly Vector3 Size = new(10, 20, 10);

    [Part(".")] private DisplayEffect display = null!;

    protected override void OnStep()
    {
        if (Battle.CurrentPlayer?.HitTestBounds(new Bounds(Node.Position, Size)) != true)
            return;
        Enabled = false;
        display.DestroySelf(false);
    }
}
