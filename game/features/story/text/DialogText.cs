namespace Tideward.Features.Story;

/// <summary>Moves the letters of its label whose colour has a marker for its alpha: 01 jitters, 02 waves.</summary>
public sealed class DialogText : Component, IMeshModifier
{
    private const int Jitter = 1;
    private const int Wave = 2;
    private const int Corners = 4;

    public float shackScale = 1;

    /// <summary>Radians a second.</summary>
    public float shackSpeed = 8;

    [Part(".")] private Label label = null!;
    private bool isMoving;

    public void Modify(UIMesh mesh)
    {
        isMoving = false;
        for (var first = 0; first < mesh.Vertices.Length; first += Corners)
        {
            var marker = (int)MathF.Round(mesh.Vertices[first].Color.A * byte.MaxValue);
            if (marker is not (Jitter or Wave))
                continue;
            isMoving = true;
            var offset = marker == Jitter
                ? TextShake.Tremble(shackScale)
                : Vector2.UnitY * MathF.Sin(Clock.RealTimeWithin(MathF.Tau / shackSpeed) * shackSpeed - first / Corners) * shackScale * 2;
            foreach (ref var corner in mesh.Vertices.Slice(first, Corners))
                corner = corner with { Position = corner.Position + offset, Color = corner.Color.WithAlpha(1) };
        }
    }

    protected override void OnStep()
    {
        if (isMoving)
            label.MarkDirty();
    }
}
