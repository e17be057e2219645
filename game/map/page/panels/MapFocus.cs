namespace Tideward.Map;

/// <summary>
/// While a panel tells of something on the map, that alone is clear to see: the rest is blurred, and tinted by whose it is.
/// </summary>
public sealed class MapFocus : FrostedGlassPanel
{
    private const int Sides = 40;

    /// <summary>How far from its middle the picture is clear, and from where on it is wholly blurred.</summary>
    private const float Clear = 74, Blurred = 210;

    /// <summary>What stands on the ground rises above its place.</summary>
    private const float Above = 30;

    /// <summary>In heights of the window a second.</summary>
    private const float GlideSpeed = 2;

    private static readonly Color Theirs = Color.FromHex(0xFFC8C8), Ours = Color.FromHex(0xC8C8FF);

    private Node? thing;
    private Vector2 middle;
    private bool wasInSight;

    /// <summary>Whether the thing was in the picture and is no longer.</summary>
    public bool HasLostSight { get; private set; }

    /// <summary>The clear spot jumps to the first thing, and glides from one to the next.</summary>
    public void Turn(Node to, bool isFoe)
    {
        var isFirst = !Node.Active;
        (thing, wasInSight, HasLostSight) = (to, false, false);
        Color = isFoe ? Theirs : Ours;
        Node.Active = true;
        Follow(isFirst ? float.PositiveInfinity : 0);
    }

    protected override void OnStep()
    {
        base.OnStep();
        Follow(GlideSpeed * Box.Rect.Height * Clock.RealDelta);
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var beyond = rect.Size.Length();
        for (var side = 0; side < Sides; side++)
        {
            Vector2 from = Way(side), to = Way(side + 1);
            mesh.AddPolygon([At(from, Clear, 0), At(to, Clear, 0), At(to, Blurred, 1), At(from, Blurred, 1)]);
            mesh.AddPolygon([At(from, Blurred, 1), At(to, Blurred, 1), At(to, beyond, 1), At(from, beyond, 1)]);
        }

        UIVertex At(Vector2 way, float distance, float alpha)
        {
            var place = middle + way * distance;
            return new(place, Color.WithAlpha(alpha), Uv.Min + (place - rect.Min) / rect.Size * Uv.Size);
        }

        static Vector2 Way(int side)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * side / Sides);
            return new(cosine, sine);
        }
    }

    private void Follow(float step)
    {
        if (!thing.IsAlive() || NavController.instance?.navCameraController is not { } view)
            return;
        var place = Box.ScreenToLocal(view.Lens.WorldToScreen(thing.Position).XY());
        var isInSight = Box.Rect.Contains(place);
        HasLostSight = wasInSight && !isInSight;
        wasInSight |= isInSight;
        var way = place + Vector2.UnitY * Above - middle;
        if (way == Vector2.Zero)
            return;
        middle += way.Length() <= step ? way : way.Normalized() * step;
        MarkDirty();
    }
}
