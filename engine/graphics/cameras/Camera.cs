namespace Tideward.Engine.Graphics;

/// <summary>
/// Looks along its node's z axis and draws the layers in its mask. Screen points are pixels from the bottom left,
/// viewport points run from 0 to 1, and the z of both is the depth along the view axis.
/// </summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> running = [];

    private ScreenEffects? effects;

    /// <summary>Raised after the clear, when the target holds what earlier cameras drew and nothing of this one.</summary>
    public event Action<Camera>? BeforeDraw;

    /// <summary>Raised when the picture is finished, screen effects included.</summary>
    public event Action<Camera>? AfterDraw;

    /// <summary>The running camera marked <see cref="IsMain"/> that was switched on last.</summary>
    public static Camera? Main => running.FindLast(static camera => camera.IsMain);

    internal static List<Camera> Running => running;

    public bool IsMain { get; set; }
    public bool Orthographic { get; set; }

    /// <summary>Half the height of an orthographic view, in world units.</summary>
    public float HalfHeight { get; set; } = 5;

    /// <summary>Degrees from the bottom of a perspective view to its top.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Cameras draw from the lowest order to the highest.</summary>
    public int Order { get; set; }

    public LayerMask Mask { get; set; } = ~(1 << Layers.Hidden);

    /// <summary>Whether it first fills its picture with <see cref="Background"/> or draws over earlier cameras.</summary>
    public bool Clears { get; set; }

    public Color Background { get; set; } = Color.Black;

    /// <summary>Whether the live <see cref="ScreenVolume"/>s work on its picture.</summary>
    public bool ShowsEffects { get; set; }

    /// <summary>When set, the camera shows the world as a level mirror at that height would, without scenery and signs.</summary>
    public float? MirrorHeight { get; set; }

    /// <summary>Drawers of a lower order are left out.</summary>
    public int LowestOrder { get; set; } = int.MinValue;

    /// <summary>What it draws into; null for the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>The part of its target that it fills, in shares of the whole.</summary>
    public Rect ViewRect { get; set; } = new(0, 0, 1, 1);

    /// <summary>Replaces the view that the lens and the aspect give, for instance by an off-centre one.</summary>
    public Frustum? CustomFrustum { get; set; }

    /// <summary>Replaces the aspect of the target.</summary>
    public float? CustomAspect { get; set; }

    /// <summary>The pixels of its target that it fills.</summary>
    public PixelArea Area
    {
        get
        {
            var whole = PixelArea.Whole(Target);
            return new(
                (int)(ViewRect.X * whole.Width), (int)(ViewRect.Y * whole.Height),
                (int)(ViewRect.Width * whole.Width), (int)(ViewRect.Height * whole.Height));
        }
    }

    public int PixelWidth => Area.Width;
    public int PixelHeight => Area.Height;
    public float Aspect => CustomAspect ?? Area.Aspect;

    public Frustum Frustum
    {
        get
        {
            if (CustomFrustum is { } custom)
                return custom;

            var top = Orthographic ? HalfHeight : Near * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
            var right = top * Aspect;
            return new Frustum(-right, right, -top, top, Near, Far);
        }
    }

    /// <summary>World to camera space. The node's scale plays no part.</summary>
    public Matrix4x4 View =>
        (MirrorHeight is { } height ? Matrix4x4.CreateReflection(new Plane(Vector3.UnitY, -height)) : Matrix4x4.Identity) *
        Matrix4x4.CreateTranslation(-Node.Position) * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Node.Rotation));

    /// <summary>Camera space to clip space. This is the only place where z is turned round.</summary>
    public Matrix4x4 Projection
    {
        get
        {
            var (left, right, bottom, top, near, far) = Frustum;
            var lens = Orthographic
                ? Matrix4x4.CreateOrthographicOffCenter(left, right, bottom, top, near, far)
                : Matrix4x4.CreatePerspectiveOffCenter(left, right, bottom, top, near, far);
            var depthFromMinusOne = Matrix4x4.CreateScale(1, 1, 2) * Matrix4x4.CreateTranslation(0, 0, -1);
            return Matrix4x4.CreateScale(1, 1, -1) * lens * depthFromMinusOne;
        }
    }

    public Vector3 WorldToCamera(Vector3 point) => Vector3.Transform(point - Node.Position, Quaternion.Conjugate(Node.Rotation));

    public Vector3 CameraToWorld(Vector3 point) => Node.Position + Vector3.Transform(point, Node.Rotation);

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = WorldToCamera(point);
        var view = Frustum;
        var toNear = Orthographic || seen.Z == 0 ? 1 : view.Near / seen.Z;
        return new Vector3(
            (seen.X * toNear - view.Left) / (view.Right - view.Left),
            (seen.Y * toNear - view.Bottom) / (view.Top - view.Bottom),
            seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        var view = Frustum;
        var fromNear = Orthographic ? 1 : point.Z / view.Near;
        return CameraToWorld(new Vector3(
            float.Lerp(view.Left, view.Right, point.X) * fromNear,
            float.Lerp(view.Bottom, view.Top, point.Y) * fromNear,
            point.Z));
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var area = Area;
        return WorldToViewport(point) * new Vector3(area.Width, area.Height, 1) + new Vector3(area.X, area.Y, 0);
    }

    public Vector3 ScreenToWorld(Vector3 point)
    {
        var area = Area;
        return ViewportToWorld((point - new Vector3(area.X, area.Y, 0)) / new Vector3(area.Width, area.Height, 1));
    }

    /// <summary>The ray that starts on the near plane and goes through a viewport point.</summary>
    public Ray ViewportRay(Vector2 point)
    {
        var view = Frustum;
        var start = ViewportToWorld(new Vector3(point, view.Near));
        return new Ray(start, ViewportToWorld(new Vector3(point, view.Far)) - start);
    }

    public Ray ScreenRay(Vector2 point) => ViewportRay((point - new Vector2(Area.X, Area.Y)) / new Vector2(PixelWidth, PixelHeight));

    /// <summary>Where a screen point lies on the level plane at a height; null when it looks past the plane.</summary>
    public Vector3? ScreenToGround(Vector2 point, float height = 0) =>
        ScreenRay(point).MeetsLevel(height, out var ground) ? ground : null;

    /// <summary>Sees from now on what the other camera sees now, but for the layers.</summary>
    public void TakeLens(Camera other)
    {
        (Node.Position, Node.Rotation) = (other.Node.Position, other.Node.Rotation);
        (Near, Far, FieldOfView) = (other.Near, other.Far, other.FieldOfView);
        (Orthographic, HalfHeight) = (other.Orthographic, other.HalfHeight);
        (CustomFrustum, CustomAspect) = (other.CustomFrustum, other.Aspect);
    }

    /// <summary>Draws its picture into a texture at once, even while it is switched off.</summary>
    public void DrawInto(RenderTexture texture)
    {
        var (target, aspect) = (Target, CustomAspect);
        CustomAspect = Aspect;
        Target = texture;
        Batcher.Shared.Begin(texture, Matrix4x4.Identity);
        Batcher.Shared.Clear(Color.Clear);
        Draw();
        (Target, CustomAspect) = (target, aspect);
    }

    /// <summary>
    /// Copies the picture as it stands into a texture of any size. Call it from <see cref="BeforeDraw"/> or
    /// <see cref="AfterDraw"/>; each round of blur softens it by about four of the texture's pixels.
    /// </summary>
    public void CopyPicture(RenderTexture into, int blurRounds = 0)
    {
        PictureCopy.Take(Target, into);
        PictureCopy.Blur(into, blurRounds);
    }

    /// <summary>A routine that waits for the next draw and a copy of the picture, before or after this camera's part.</summary>
    public IEnumerator<Wait> Grab(RenderTexture into, int blurRounds = 0, bool beforeDraw = false)
    {
        var grab = new PictureGrab();
        grab.Begin(this, into, blurRounds, beforeDraw);
        try
        {
            do
            {
                yield return Wait.EndOfFrame;
            }
            while (grab.IsAwaited);
        }
        finally
        {
            grab.End();
        }
    }

    internal void Draw()
    {
        var batcher = Batcher.Shared;
        batcher.Begin(Target, View * Projection, Area);
        if (Clears)
            batcher.Clear(Background);

        Raise(BeforeDraw);
        if (Gpu.IsReady || Rendering.ListsWhenHeadless)
        {
            batcher.Begin(Target, View * Projection, Area);
            DrawList.Draw(this, batcher);
        }

        if (ShowsEffects && Gpu.IsReady)
            (effects ??= new ScreenEffects()).Apply(Target);

        Raise(AfterDraw);
    }

    protected override void OnEnable()
    {
        Rendering.Start();
        running.Add(this);
    }

    protected override void OnDisable()
    {
        running.Remove(this);
        effects?.ForgetLastPicture();
    }

    private void Raise(Action<Camera>? hooks)
    {
        foreach (var hook in Delegate.EnumerateInvocationList(hooks))
        {
            try
            {
                hook(this);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, this);
            }
        }

        Batcher.Shared.Flush();
    }
}
