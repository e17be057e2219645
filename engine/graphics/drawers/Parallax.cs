namespace Tideward.Engine.Graphics;

/// <summary>How a layer of scenery fills whatever the camera sees of its plane.</summary>
public enum SceneryFill
{
    /// <summary>Repeats to the left and right.</summary>
    Band,

    /// <summary>Repeats sideways and also below itself, as a ground does towards the viewer.</summary>
    Floor,

    /// <summary>A band that stands on the lower edge of the view.</summary>
    Foreground,

    /// <summary>Shown once, and grown about its pivot until it reaches the sides and the top of the view.</summary>
    Sky,
}

/// <summary>
/// An endless layer of scenery in its node's x-y plane, which slides by at its own share of the camera's travel.
/// Every second copy is mirrored, so that any picture repeats without a seam.
/// </summary>
public sealed class Parallax : Drawer
{
    // A view that grazes the plane sees nearly all of it.
    private const int MostCopies = 8;

    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public SceneryFill Fill { get; set; }

    /// <summary>0 stays with the camera, 1 stays with the world, more passes faster than the world.</summary>
    public float Travel { get; set; } = 1;

    protected internal override void Draw(Batcher batcher)
    {
        if (Sprite is not { } sprite || batcher.Camera is not { } camera)
            return;

        var world = Node.WorldMatrix;
        world.M41 += camera.Node.Position.X * (1 - Travel);
        if (!Matrix4x4.Invert(world, out var toPlane))
            return;

        var view = ViewOnPlane(camera, toPlane);
        batcher.Use(sprite.Texture, Material, Values);
        if (Fill == SceneryFill.Sky)
            DrawGrown(batcher, sprite, world, view);
        else
            DrawRepeated(batcher, sprite, world, view);
    }

    private static Rect ViewOnPlane(Camera camera, in Matrix4x4 toPlane)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = camera.ViewportRay(new Vector2(corner % 2, corner / 2));
            var start = Vector3.Transform(ray.Origin, toPlane);
            var heading = Vector3.TransformNormal(ray.Direction, toPlane);
            var distance = -start.Z / heading.Z;
            var point = (start + heading * (distance >= 0 && distance < camera.Far ? distance : camera.Far)).XY();
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }

        return Rect.Between(min, max);
    }

    private void DrawGrown(Batcher batcher, Sprite sprite, in Matrix4x4 world, Rect view)
    {
        var area = sprite.Area;
        var growth = MathF.Max(MathF.Max(view.X / area.X, view.XMax / area.XMax), view.YMax / area.YMax);
        batcher.Sprite(sprite, Matrix4x4.CreateScale(MathF.Max(growth, 1)) * world, Color);
    }

    private void DrawRepeated(Batcher batcher, Sprite sprite, in Matrix4x4 world, Rect view)
    {
        var area = Fill == SceneryFill.Foreground ? sprite.Area with { Y = view.Y } : sprite.Area;
        var middle = (int)MathF.Floor((view.Center.X - area.X) / area.Width);
        var first = Math.Max((int)MathF.Floor((view.X - area.X) / area.Width), middle - MostCopies);
        var last = Math.Min((int)MathF.Floor((view.XMax - area.X) / area.Width), middle + MostCopies);
        var rows = Fill == SceneryFill.Floor ? Math.Min((int)MathF.Ceiling((area.YMax - view.Y) / area.Height), MostCopies) : 1;
        var across = world.X.AsVector3() * area.Width;
        var up = world.Y.AsVector3() * area.Height;
        var origin = Vector3.Transform(new Vector3(area.Min, 0), world);

        // The outermost pixels are soft where the picture was cut; they would show as a line between two copies.
        var rim = new Vector2(1f / sprite.Texture.Width, 1f / sprite.Texture.Height);
        var inner = Rect.Between(sprite.Uv.Min + rim, sprite.Uv.Max - rim);
        for (var row = 0; row < rows; row++)
        {
            for (var column = first; column <= last; column++)
            {
                var uv = column % 2 == 0 ? inner : inner with { X = inner.XMax, Width = -inner.Width };
                uv = row % 2 == 0 ? uv : uv with { Y = uv.YMax, Height = -uv.Height };
                batcher.Quad(origin + across * column - up * row, across, up, uv, Color);
            }
        }
    }
}
