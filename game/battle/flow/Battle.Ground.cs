namespace Tideward.Battles.Flow;

// The field: x runs along the battle line towards the enemy, z is depth, y is height.
public sealed partial class Battle
{
    private const float HalfLaneDepth = 8.5f;
    private const float GroundRayLength = 200;

    private static readonly int GroundMask = Layers.Mask(Ground.LayerName);

    /// <summary>The least and the greatest x of the scene, at the depth that the camera follows.</summary>
    public static Vector2 GetSceneLimit() => instance.cameraManager.cameraFollower.GetSceneCorners();

    public static Vector2 GetSceneLimit(float z) => instance.cameraManager.cameraFollower.GetSceneCorners(z);

    public static Vector2 GetCameraViewX() => GetSceneLimit();

    public static Vector3 LimitPositionInScene(Vector3 targetPos)
    {
        var limit = GetSceneLimit();
        return targetPos with { X = MathF.Min(MathF.Max(targetPos.X, limit.X), limit.Y) };
    }

    public static bool IsInSceneLimit(float x) => GetSceneLimit() is var limit && x >= limit.X && x <= limit.Y;

    public static bool IsSameBattleLine(Vector3 p1, Vector3 p2) => LaneOf(p1.Z) == LaneOf(p2.Z);

    public static float GetGroundDistance(Vector3 p1, Vector3 p2) => GameTools.GetGroundDistance(p1, p2);

    /// <summary>Zero where the screen shows no ground.</summary>
    public static Vector3 GetGroundPositionByScreenPosition(Vector2 screenPos) =>
        HitShapes.Raycast(SceneCamera.ScreenRay(screenPos), GroundRayLength, GroundMask)?.Point ?? Vector3.Zero;

    public static Vector3 GetWorldPositionByScreenPositionOnCurrentPlayerZ(Camera camera, Vector2 screenPos) =>
        camera.ScreenToWorld(new Vector3(screenPos, SceneCamera.WorldToScreen(CurrentPlayerPosition).Z));

    /// <summary>The x at the picture's right edge, measured at <paramref name="x"/> on the world's x axis.</summary>
    internal static float GetRightEdgeAt(float x) => GameTools.GetCameraEdgeX(SceneCamera, new Vector3(x, 0, 0)).Y;

    private static int LaneOf(float z) => MathF.Abs(z) <= HalfLaneDepth ? 0 : MathF.Sign(z);
}
