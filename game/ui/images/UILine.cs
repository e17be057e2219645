namespace Tideward.UI;

/// <summary>A straight band between two points of its box; a texture runs across it in u and along it in v.</summary>
public sealed class UILine : RawImage
{
    public float Thickness { get; set => Change(ref field, value); } = 1;
    public Vector2 Source { get; set => Change(ref field, value); }
    public Vector2 Target { get; set => Change(ref field, value); }

    /// <summary>Ends the line where a camera sees a point of the world.</summary>
    public void SetWorldPosition(Vector3 position, Camera fromCamera) =>
        Target = Box.ScreenToLocal(fromCamera.WorldToScreen(position).XY());

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var along = (Target - Source).Normalized() * Thickness / 2;
        var side = new Vector2(-along.Y, along.X);
        mesh.AddPolygon(
        [
            new(Source - side, Color, Vector2.Zero),
            new(Source + side, Color, Vector2.UnitX),
            new(Target + side, Color, Vector2.One),
            new(Target - side, Color, Vector2.UnitY),
        ]);
    }
}
