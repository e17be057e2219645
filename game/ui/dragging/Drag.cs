namespace Tideward.UI;

/// <summary>Pans and zooms the camera over a map, inside a box. Its page calls <see cref="Update"/> in every frame.</summary>
public sealed class Drag
{
    public bool muteOperation;

    private readonly DragTools gestures = new();
    private readonly Camera camera;
    private readonly float z;
    private readonly Bounds bounds;
    private readonly bool global;

    /// <param name="z">The distance of the ground from the camera.</param>
    /// <param name="global">A drag moves the camera over the ground whatever its tilt; else it only keeps its height.</param>
    public Drag(Camera camera, float z, Bounds bounds, bool allowScale, bool global)
    {
        this.camera = camera;
        this.z = z;
        this.bounds = bounds;
        this.global = global;
        gestures.onDragMove = (pre, cur) => MoveCameraByDrag(pre, cur);
        gestures.onDragScale = allowScale ? scale => ScaleCameraByDrag(Input.Pointer, scale) : null;
    }

    public void Update()
    {
        if (!muteOperation)
            gestures.Update();
    }

    public bool MoveCameraByDrag(Vector2 pre, Vector2 cur)
    {
        if (pre != cur)
            SetCameraPosition(camera.Node.Position + Under(pre) - Under(cur));
        return pre != cur;
    }

    /// <summary>An orthographic view keeps what is under the pointer in its place.</summary>
    public void ScaleCameraByDrag(Vector2 pointer, float scale)
    {
        if (!camera.Orthographic)
        {
            SetCameraLocalZ(scale);
            return;
        }

        var before = Under(pointer);
        SetCameraSize(camera.HalfHeight / scale);
        SetCameraPosition(camera.Node.Position + before - Under(pointer));
    }

    public void SetCameraSize(float size) => camera.HalfHeight = size;

    public void SetCameraPosition(Vector3 destination)
    {
        var position = camera.Node.Position;
        var step = camera.Node.DirectionToLocal(destination - position);
        MoveTo(global
            ? bounds.ClosestPoint(position + new Vector3(step.X, 0, step.Y))
            : bounds.ClosestPoint(destination) with { Y = position.Y });
    }

    /// <summary>Moves along the view axis, and stops where that leaves the box.</summary>
    public void SetCameraLocalZ(float scale)
    {
        var step = camera.Node.Forward * z * (scale - 1);
        var back = new Ray(camera.Node.Position + step, -step);
        if (bounds.Meets(back, out var beyond) && beyond <= step.Length())
            MoveTo(back.At(beyond));
    }

    private Vector3 Under(Vector2 point) => camera.ScreenToWorld(new Vector3(point, z));

    private void MoveTo(Vector3 position)
    {
        if (float.IsFinite(position.X))
            camera.Node.Position = position;
    }
}
