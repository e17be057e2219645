/*
 * Pans and zooms the battle camera through two offsets and a distance factor on the shared camera
 * follower. OnStep updates dragTools, which calls OnDrag and OnDragScale as bound in OnCreate;
 * both do nothing outside the automatic fight. SetCameraType follows each change of those values.
 * Pressing the reset button eases them back to 0, 0 and 1.
 */
namespace Tideward.Battles.Hud;

/// <summary>While the fight is automatic, a drag pans the camera and the wheel zooms it; a button brings it back.</summary>
public sealed class TouchCamera : Component
{
    /// <summary>World units per pixel of drag.</summary>
    private const float TouchRate = 0.05f;

    private const float TouchTweenTime = 0.8f;
    private const float LowestPan = -4, HighestPan = 5;
    private const float NearestZoom = 0.25f, FarthestZoom = 2;

    private readonly DragTools dragTools = new();
    [Part] private Button btn_camreset = null!;
    private Tween? touchTween;

    private static CameraEditFollow Follower => Battle.instance.cameraManager.cameraFollower;

    public void OnDrag(Vector2 previous, Vector2 current)
    {
        if (Battle.IsAutoFight && BattleGirlIconManage.dragSkillUI is null && ChangeTouchPos(current - previous))
            btn_camreset.Node.Active = true;
    }

    public void OnDragScale(float ratio)
    {
        if (!Battle.IsAutoFight)
            return;
        // The ratio multiplies the factor already reached, so gestures add up: 1.5 times 1.5 would
        // be 2.25 and is held at 2.
        Follower.DragFollowScaleNearDistance =
            Math.Clamp(Follower.DragFollowScaleNearDistance * ratio, NearestZoom, FarthestZoom);
        Follower.SetCameraType();
        btn_camreset.Node.Active = true;
    }

    public void TouchCamReset(Button? button = null)
    {
        // Copied before the tween starts, since it overwrites these very values and has to scale
        // them from a fixed beginning.
        var x = Follower.DragFollowOffestX;
        var y = Follower.DragFollowOffestY;
        var zoom = Follower.DragFollowScaleNearDistance;
        btn_camreset.Node.Active = false;
        touchTween?.Stop();
        touchTween = Tween.To(1f, 0f, TouchTweenTime, share =>
        {
            Follower.DragFollowOffestX = x * share;
            Follower.DragFollowOffestY = y * share;
            // Zoom rests at 1, so its distance from 1 is what shrinks: from 2, a share of 0.5
            // gives 1.5.
            Follower.DragFollowScaleNearDistance = 1 + (zoom - 1) * share;
            Follower.SetCameraType();
        }).Eased(Ease.OutCubic).On(this);
    }

    protected override void OnCreate()
    {
        btn_camreset.OnClick = TouchCamReset;
        dragTools.onDragMove = OnDrag;
        dragTools.onDragScale = OnDragScale;
    }

    protected override void OnStep() => dragTools.Update();

    /// <summary>False when the edge of the scene kept the camera from moving sideways.</summary>
    private static bool ChangeTouchPos(Vector2 step)
    {
        var followed = Follower.GetFollowPosition();
        var scene = Follower.GetSceneCorners();
        var view = Follower.GetCameraCorners(followed, followed.Z - Follower.Node.Position.Z);
        // A step with negative X skips the first test and one with positive X the second; a purely
        // vertical step must pass both.
        var hasRoom = (step.X < 0 || scene.X < view.X) && (step.X > 0 || scene.Y >= view.Y);
        if (hasRoom)
            Follower.DragFollowOffestX += step.X * TouchRate;
        Follower.DragFollowOffestY = Math.Clamp(Follower.DragFollowOffestY + step.Y * TouchRate, LowestPan, HighestPan);
        Follower.SetCameraType();
        return hasRoom;
    }
}
