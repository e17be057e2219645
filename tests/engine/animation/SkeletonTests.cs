/*
 * Checks the poses, blending and events of a skeleton against rigs written as text. For each test
 * case xUnit builds a new instance, whose constructor registers the walker rig before it spawns
 * the skeleton. Two handlers write events and ends of motions into one list, so tests can compare
 * their common order.
 */
namespace Tideward.Engine.Tests.Animation;

public class SkeletonTests : WorldTest
{
    /// <summary>
    /// No bone is called tail, so the event elsewhere must stay silent. The aim target rests level
    /// with the arm, so aiming alone leaves that at 0 degrees.
    /// </summary>
    private const string Rigs = """
        walker unit=1
          bone root
          bone aimTarget root 10,5
          bone step root 0,0
          bone hip root 0,5
          bone knee hip 1,-2
          bone foot knee -1,-3 turnsWith=step
          bone arm root 0,5 aim=aimTarget
          bone muzzle arm 2,0
          reach hip knee foot step
          motion fire length=0.1 cycle=true
            event 0 first
            event 0.1 last
            event 0.05 elsewhere bone=tail
          motion crouch length=1
            move hip 0=0,0 1=1,-2
          motion raise length=1
            turn arm 0=90
          motion lower like=raise
            turn arm 0=0
        """;

    private readonly Skeleton skeleton;
    private readonly List<string> heard = [];

    public SkeletonTests()
    {
        Assets.Add("tests.rig", Rigs);
        skeleton = Spawn(null);
        skeleton.EventRaised += (_, _, raised) => heard.Add(raised.Name);
        // Without a following motion the name after the sign is empty, as at each pass of a loop.
        skeleton.Completed += (_, motion, next) => heard.Add($"{motion.Name}>{next?.Name}");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(300)]
    public void No_event_is_lost_or_doubled_at_any_frame_rate(int frames)
    {
        skeleton.Play("fire", loop: true);
        for (var i = 0; i < frames; i++)
        {
            // A step of no length must not raise an event again.
            skeleton.Advance(0);
            skeleton.Advance(1.05f / frames);
        }

        string[] pass = ["first", "last", "fire>"];
        // 1.05 seconds make ten passes of 0.1 and half of another, which adds only its first
        // event. With one frame, a single step must raise them all.
        Assert.Equal([.. Enumerable.Repeat(pass, 10).SelectMany(names => names), "first"], heard);
    }

    [Fact]
    public void A_queued_motion_follows_with_the_time_left_over_and_an_end_is_told_once()
    {
        skeleton.Play("fire");
        skeleton.Queue("crouch");
        // An unknown name must disturb neither fire nor the queue, or the 0.25 seconds left for
        // crouch would be wrong.
        Assert.Null(skeleton.Play("missing"));
        skeleton.Advance(0.35f);
        Assert.Equal(0.25f, skeleton.Current()!.Time, 0.001f);

        Seconds(3);
        Assert.Equal(["first", "last", "fire>crouch", "crouch>"], heard);
    }

    [Fact]
    public void Blends_from_the_motion_before_and_lets_higher_tracks_win()
    {
        skeleton.Play("raise");
        skeleton.Play("crouch", mix: 0.5f);
        skeleton.Advance(0.25f);
        // Crouch doesn't turn the arm, so halfway through the mix it stands between 90 and 0.
        Assert.Equal(45, skeleton.FindBone("arm")!.Rotation, 0.01f);

        skeleton.Play("lower", track: 2);
        Assert.Equal(0, skeleton.FindBone("arm")!.Rotation, 0.01f);
    }

    [Fact]
    public void The_arm_aims_and_the_foot_stays_planted()
    {
        skeleton.Play("crouch");
        skeleton.Advance(1);
        skeleton.FindBone("aimTarget")!.LocalPosition = new Vector2(0, 20);
        AssertNear(new Vector3(0, 7, 0), skeleton.FindBone("muzzle")!.WorldPosition);
        AssertNear(Vector3.Zero, skeleton.FindBone("foot")!.WorldPosition);
        Assert.Equal(0, skeleton.FindBone("foot")!.Rotation);
        // The hip has sunk from 0,5 to 1,3 above a fixed foot, so the knee has to bend outwards.
        Assert.True(skeleton.FindBone("knee")!.Position.X > 1);
    }

    [Fact]
    public void A_chain_of_followers_is_true_in_the_same_frame_when_facing_left_and_allocates_nothing()
    {
        var unit = new Node("unit") { LocalScale = new Vector3(-1, 1, 1) };
        skeleton.Node.SetParent(unit, false);
        var rider = Spawn(unit);
        // This follower is added before the one it depends on, so updating in order of creation
        // would leave it a frame behind.
        var last = new Node("last", unit).Add(new BoneFollower { Skeleton = rider, BoneName = "muzzle" });
        rider.Node.Add(new BoneFollower { Skeleton = skeleton, BoneName = "muzzle" });
        skeleton.Play("raise", loop: true);
        Frames();
        // The rider sits at 0,7, turned by 90 degrees, which takes its muzzle from 2,5 to -5,2.
        // Together that is -5,9, and the unit mirrors it to 5,9.
        AssertNear(new Vector3(5, 9, 0), last.Node.Position);

        AssertNoAllocation(() =>
        {
            rider.Play("fire", loop: true, mix: 0.1f);
            Seconds(0.3f);
        });
    }

    [Fact]
    public void Parts_of_a_figure_play_the_same_motion_without_disturbing_each_other()
    {
        Assets.Add("legs.motions", """
            motion stride
              turn leg 0=30
              event 0.5 step bone=leg
            motion blow like=stride
            """);
        Assets.Add("arms.motions", """
            motion stride
              turn arm 0=-40
            motion blow
              turn arm 0=90
              event 0.5 shot bone=arm
            """);
        Assets.Add("whole.rig", """
            whole parts=[legs arms]
              bone root
              bone leg root 0,0
              bone arm root 0,5
              track 1 arm
              motion stride length=1
              motion blow length=1
            """);
        skeleton.Rig = Assets.Load<Rig>("whole");
        float[] Turns() => [skeleton.FindBone("leg")!.Rotation, skeleton.FindBone("arm")!.Rotation];

        skeleton.Play("stride", loop: true);
        skeleton.Play("blow", track: 1);
        Assert.Equal([30, 90], Turns(), (a, b) => MathF.Abs(a - b) < 0.01f);
        skeleton.Play("blow");
        skeleton.Advance(0.6f);
        // Both tracks pass 0.5 of blow, yet each event may be heard only once.
        Assert.Equal(["step", "shot"], heard);
    }

    private static Skeleton Spawn(Node? parent) =>
        new Node("walker", parent).Add(new Skeleton { Rig = Assets.Load<Rig>("walker") });
}
