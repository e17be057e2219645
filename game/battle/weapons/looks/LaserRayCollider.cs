namespace Tideward.Battles.Weapons;

/// <summary>Looks along a straight line for what a beam would hit. A mirrored node looks to the left.</summary>
public sealed class LaserRayCollider : Component
{
    private const float LengthToTheLeft = 100;

    /// <summary>The enemies of whoever the beam belongs to, unless told otherwise.</summary>
    public LayerMask? mask;
    public float LaserLenght = 100;

    /// <summary>Null while nothing is in the way.</summary>
    public Vector3? hitPosition { get; private set; }

    protected override void OnStep()
    {
        var foes = mask ?? FoesOfOwner(Node);
        var looksRight = Node.LocalScale.X > 0;
        var ray = new Ray(Node.Position, looksRight ? Vector3.UnitX : -Vector3.UnitX);
        hitPosition = HitShapes.Raycast(ray, looksRight ? LaserLenght : LengthToTheLeft, foes)?.Point;
    }

    /// <summary>The layers of the enemies of whoever an effect belongs to.</summary>
    internal static LayerMask FoesOfOwner(Node part) =>
        Battle.instance.campManager.GetOpponentLayers(part.GetAbove<DisplayEffect>()?.unit?.camp ?? Camp.Player);
}

/// <summary>Stretches the line beside it as far as the ray of its parent goes.</summary>
public sealed class LaserSurface : Component
{
    private const float Endless = 100;

    [Part(".")] private LineDrawer line = null!;

    private LaserRayCollider? ray;

    protected override void OnLateStep()
    {
        ray ??= Node.Parent?.Get<LaserRayCollider>();
        var length = ray?.hitPosition is { } hit ? MathF.Abs(hit.X - Node.Position.X) : Endless;
        line.WorldSpace = false;
        line.SetPoints(Vector3.Zero, new Vector3(length, 0, 0));
    }
}

/// <summary>Shows its child where the ray of its parent strikes.</summary>
public sealed class LaserImpact : Component
{
    [Part] private Node burst = null!;

    private LaserRayCollider? ray;

    protected override void OnLateStep()
    {
        ray ??= Node.Parent?.Get<LaserRayCollider>();
        burst.Active = ray?.hitPosition is not null;
        if (ray?.hitPosition is { } hit)
            Node.Position = hit;
    }
}
