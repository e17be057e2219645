namespace Tideward.Media;

/// <summary>Slides the world behind a canvas by a share of the canvas, without moving the camera.</summary>
public sealed class CameraMatrixSetter : Component
{
    [Part] private Canvas canvas = null!;
    [Part] private Camera worldCamera = null!;

    /// <summary>It stays where the middle of the view meets the canvas.</summary>
    [Part(Optional = true)] private Node? convertTransform = null;

    public Vector2 Offset
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Refresh();
        }
    }

    public void Refresh()
    {
        var shift = -Offset * canvas.Box.Size * canvas.Node.WorldScale.XY();
        worldCamera.ShiftView(shift * worldCamera.Near / canvas.Distance);
        UpdateCanvas(shift);
    }

    public void UpdateCanvas(Vector2 shift) =>
        convertTransform?.Position = worldCamera.Node.Position + new Vector3(shift, canvas.Distance);

    protected override void OnEnable() => Refresh();

    protected override void OnDisable()
    {
        worldCamera.CustomFrustum = null;
        UpdateCanvas(Vector2.Zero);
    }
}
