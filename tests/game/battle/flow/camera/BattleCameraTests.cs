/*
 * Checks where the battle camera stands, how far back it goes and what moves with it. The
 * constructor starts a battle with one pilot and lets two seconds pass, so that a test begins with
 * the camera at rest. Tests then set the follower, a command or a shake, let frames run, and read
 * the camera's node or the corners of its view.
 */
namespace Tideward.Tests.Battles;

public sealed class BattleCameraTests : BattleTest
{
    public BattleCameraTests()
    {
        StartEmpty(Mio);
        Seconds(2);
    }

    private static CameraManager Cameras => Battle.instance.cameraManager;
    private static float CameraX => Battle.SceneCamera.Node.Position.X;

    /// <summary>
    /// The left limit is -100 here. A cutinDistance of 10 moves it out to -110, and a negative one
    /// lifts it, so the camera reaches the requested -300 itself.
    /// </summary>
    [Theory]
    [InlineData(0, -100)]
    [InlineData(10, -110)]
    [InlineData(-1, null)]
    public void The_view_ends_at_the_limit_unless_a_close_up_widens_or_lifts_that(float cutinDistance, int? edge)
    {
        Follower.cutinDistance = cutinDistance;
        Follower.SetTempFollowVector3(new Vector3(-300, 0, 0), 0);
        Frames(2);
        var corners = Follower.GetCameraCorners(new(CameraX), -Battle.SceneCamera.Node.Position.Z);
        if (edge is null)
            Assert.Equal(-300, CameraX);
        else
            Assert.Equal(edge.Value + FightFraming.Margins.X, corners.X, 0.1f);
    }

    /// <summary>
    /// Limits 20 apart cannot hold the view, so one end must give way, and it is the left.
    /// </summary>
    [Fact]
    public void A_view_wider_than_the_area_keeps_to_its_right_end()
    {
        Follower.SetLimitCamera(0, 20);
        Frames(2);
        var corners = Follower.GetCameraCorners(new(CameraX), -Battle.SceneCamera.Node.Position.Z);
        Assert.Equal(20 + FightFraming.Margins.Y, corners.Y, 0.1f);
    }

    /// <summary>While a boss is at a long blow, the camera steps back to keep the player's pilot in the picture.</summary>
    [Fact]
    public void A_fight_that_goes_on_by_itself_is_seen_from_as_near_as_ever()
    {
        Follower.SetTempFollowVector3(Pilot.Position + 60 * Vector3.UnitX, 0);
        Frames(2);
        var usual = Battle.SceneCamera.Node.Position.Z;
        Follower.includeCurrentPlayer = true;
        Frames(2);
        // Z is negative, so a smaller value is farther from the field.
        Assert.True(Battle.SceneCamera.Node.Position.Z < usual - 20);

        Battle.IsAutoFight = true;
        Frames(2);
        Assert.Equal(usual, Battle.SceneCamera.Node.Position.Z, 1f);
    }

    [Fact]
    public void A_move_finishes_when_the_camera_is_there_or_another_takes_its_place()
    {
        var home = CameraX;
        List<string> finished = [];
        // The way back starts at 0.5 seconds, before the one-second move out has ended. At 0.45
        // neither is done; by 1.15 both are, the replaced one first.
        var away = Level.Node.Add(new CameraMoveCommand { destination = new(40, 0, 0), moveTime = 1 });
        var back = Level.Node.Add(new CameraMoveCommand { isReturn = true, delayTime = 0.5f });
        away.onComplete += () => finished.Add("away");
        back.onComplete += () => finished.Add("back");
        away.Excute();
        back.Excute();
        Seconds(0.45f);
        Assert.InRange(CameraX, home + 5, 35);
        Assert.Empty(finished);
        Seconds(0.7f);
        Assert.Equal(["away", "back"], finished);
        Assert.Equal(home, CameraX, 0.1f);
    }

    [Fact]
    public void A_shake_counts_once_a_frame_dies_down_and_needs_an_interval()
    {
        var shaker = Battle.SceneCamera.Node.Get<CameraShake>()!;
        shaker.cameraRatio = 1;
        var shake = new ShakeStruct { type = ShakeType.x, strength = 10, duration = 1, interval = 4 * FrameTime };
        Cameras.CameraShake(shake, Pilot);
        Cameras.CameraShake(shake, Pilot);
        Cameras.CameraShake(shake with { interval = 0 }, Pilot);
        Frames(1);
        // A one-second shake loses FrameTime of its strength in the first frame; repeated requests
        // in that frame add nothing.
        AssertNear(new(2 * (1 - FrameTime), 0, 0), shaker.offsetPosition);
        Seconds(1.1f);
        Assert.Null(Battle.SceneCamera.CustomFrustum);
    }

    /// <summary>
    /// The node starts at X 0 and gets 3 of its own before the camera goes 30: kept, that makes 33,
    /// otherwise 30.
    /// </summary>
    [Theory]
    [InlineData(true, 33)]
    [InlineData(false, 30)]
    public void A_follower_goes_with_the_camera_and_may_keep_a_motion_of_its_own(bool localTrans, float way)
    {
        var follower = new Node("haze").Add(new FollowScreenCamera { localTrans = localTrans }).Node;
        Frames(2);
        follower.Position += Vector3.UnitX * 3;
        Cameras.SetCameraPos(CameraX + 30);
        Seconds(2);
        Assert.Equal(way, follower.Position.X, 0.1f);
    }
}
