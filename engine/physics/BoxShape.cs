namespace Tideward.Engine.Physics;

/// <summary>A box that moves, turns and scales with its node. Overlaps and sweeps take it by its world bounds.</summary>
public sealed class BoxShape : HitShape
{
    /// <summary>The depth of a box around a sprite, which has none of its own.</summary>
    private const float SpriteDepth = 0.2f;

    private Vector3? size;

    public Vector3 Center { get; set => Reshape(ref field, value); }

    /// <summary>A box that is created without one takes the bounds of the sprite on its node, or else is a unit cube.</summary>
    public Vector3 Size
    {
        get => size ?? Vector3.One;
        set => Reshape(ref size, value);
    }

    public void FitTo(Sprite sprite)
    {
        Center = new Vector3(sprite.Area.Center, 0);
        Size = new Vector3(sprite.Area.Size, SpriteDepth);
    }

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var (box, toWorld) = Straighten();
        var inside = box.ClosestPoint(Vector3.TransformNormal(point - toWorld.Translation, Matrix4x4.Transpose(toWorld)));
        return Vector3.Transform(inside, toWorld);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (size is null && Node.Get<SpriteDrawer>()?.Sprite is { } sprite)
            FitTo(sprite);
    }

    private protected override Bounds Measure() => new Bounds(Center, Size).Transformed(Node.WorldMatrix);

    private protected override float? DistanceAlong(Ray ray)
    {
        var (box, toWorld) = Straighten();
        var toBox = Matrix4x4.Transpose(toWorld);
        var origin = Vector3.TransformNormal(ray.Origin - toWorld.Translation, toBox);
        return box.Meets(new Ray(origin, Vector3.TransformNormal(ray.Direction, toBox)), out var distance) ? distance : null;
    }

    /// <summary>The box at its world size around the origin, and the turn and shift that put it in its place.</summary>
    private (Bounds Box, Matrix4x4 ToWorld) Straighten()
    {
        ref readonly var matrix = ref Node.WorldMatrix;
        Vector3 x = matrix.X.AsVector3(), y = matrix.Y.AsVector3(), z = matrix.Z.AsVector3();
        var worldSize = Vector3.Abs(Size) * new Vector3(x.Length(), y.Length(), z.Length());
        var toWorld = Matrix4x4.Create(
            Axis(x, Node.Right), Axis(y, Node.Up), Axis(z, Node.Forward), new Vector4(Node.ToWorld(Center), 1));
        return (new Bounds(Vector3.Zero, worldSize), toWorld);
    }

    private static Vector4 Axis(Vector3 scaled, Vector3 whenFlat) =>
        new(scaled == Vector3.Zero ? whenFlat : Vector3.Normalize(scaled), 0);
}
