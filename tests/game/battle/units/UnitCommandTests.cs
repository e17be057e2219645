/*
 * Tests unit commands along their three routes: in a CommandGroup, through a unit's
 * commandManager, and as components that are fetched with GetInstance and started with Excute.
 * Noted hooks a name onto a command's completion, and the shared list done then shows which
 * commands finished and in what order. AddCommand lines an order up behind the others, while
 * SetCommand breaks off what is running. The last test follows a support skill from the call,
 * through the choice of a spot, to the return of the friend's AI.
 */
using Tideward.Battles.Units.Commands;
using CastFirstSkill = Tideward.Battles.Units.Commands.UnitCastSkillCommand;

namespace Tideward.Tests.Battles;

/// <summary>The orders that scripts give to a unit: in its queue, or as components.</summary>
public sealed class UnitCommandTests : BattleTest
{
    /// <summary>
    /// Starts empty for each test, because xUnit builds a new instance of the class every time.
    /// </summary>
    private readonly List<string> done = [];

    public UnitCommandTests() => StartEmpty(1, 2);

    [Fact]
    public void A_queue_carries_out_its_orders_in_turn_and_empties_itself()
    {
        var queue = new CommandGroup(UnitCommandLayer.Attack);
        queue.OnEmptied += () => done.Add("all");
        foreach (var side in new[] { FaceDirectionType.Left, FaceDirectionType.Right, FaceDirectionType.Left })
            queue.Add(Noted(new UnitSetFaceDirectionCommand(Pilot, side), $"{side}"));
        queue.Excute();
        // Turning takes no battle time, so the whole queue has run when Excute returns; the
        // emptied event comes after the last completion.
        Assert.Equal(["Left", "Right", "Left", "all"], done);
        Assert.Equal((0, FaceDirectionType.Left), (queue.Count, Pilot.Direction));
    }

    [Fact]
    public void A_cast_holds_the_queue_and_a_new_order_breaks_it_off()
    {
        Spawn(Hermit, Pilot.Position.X + 12);
        Lend(Pilot, new Sequence { childActions = [new WaitAction { time = 3 }] });
        // The lent skill is the last in the list, and the command casts the first, so it is moved
        // to the front.
        var skill = Pilot.skillManager.activeSkills[^1];
        Pilot.skillManager.activeSkills.Remove(skill);
        Pilot.skillManager.activeSkills.Insert(0, skill);
        Pilot.commandManager.AddCommand(Noted(new CastFirstSkill(Pilot), "cast"));
        Pilot.commandManager.AddCommand(Noted(new UnitKeepAttackingCommand(Pilot), "fire"));
        Pilot.commandManager.Excute();
        Seconds(1);
        // One second into a wait of three, the cast still holds the queue and the order to fire
        // has not had its turn.
        Assert.True(skill.IsCasting);
        Assert.Empty(done);

        Pilot.commandManager.SetCommand(Noted(new UnitSetFaceDirectionCommand(Pilot, FaceDirectionType.Left), "turn"));
        Assert.False(skill.IsCasting);
        // The cast that was broken off never reports, while the waiting order to fire does so
        // before the new one.
        Assert.Equal(["fire", "turn"], done);
    }

    [Fact]
    public void Whoever_is_to_keep_firing_lets_go_at_the_next_order()
    {
        var friend = Units.players.Find(pilot => pilot != Pilot)!;
        // Without her AI, any firing can come only from the command.
        friend.aiManager.DisableAI(this);
        friend.commandManager.SetCommand(new UnitKeepAttackingCommand(friend));
        Seconds(0.5f);
        Assert.True(friend.shootFSM!.IsFiring);
        friend.commandManager.SetCommand(new UnitSetFaceDirectionCommand(friend, FaceDirectionType.Left));
        Until(() => !friend.shootFSM.IsFiring, seconds: 3);
    }

    [Fact]
    public void A_component_waits_acts_reports_and_gives_the_unit_back()
    {
        var start = Pilot.Position.X;
        var walk = Noted(UnitMoveCommand.GetInstance(Pilot, Pilot.Position + Vector3.UnitX * 10, "", moveSpeed: 20), "there");
        // The walk of 10 at speed 20 takes half a second, but only after this delay of 1, so at
        // 0.9 seconds she has not moved.
        walk.delayTime = 1;
        walk.Excute();
        Seconds(0.9f);
        Assert.Equal(start, Pilot.Position.X, 0.1f);
        Until(() => done.Count > 0, seconds: 3);
        Assert.Equal(start + 10, Pilot.Position.X, 0.5f);
        // A finished walk must release the lock on movement, or the unit could not be steered any
        // more.
        Assert.False(Pilot.moveManager.IsLocked);

        var stay = UnitStayInAnimationCommand.GetInstance(Pilot, "skill_1", loop: true);
        stay.Excute();
        Assert.True(Pilot.equipManager.LockAnimation);
        // The looped animation does not end by itself; the lock it holds on the animation goes
        // only with this cancel.
        UnitCancelAnimationCommand.GetInstance(Pilot).Excute();
        Frames(1);
        Assert.False(Pilot.equipManager.LockAnimation);
    }

    [Fact]
    public void One_that_is_called_off_before_its_time_does_nothing_and_says_nothing()
    {
        var wait = Noted(UnitWait.GetInstance(Pilot, 0.1f), "waited");
        wait.delayTime = 1.5f;
        wait.Excute();
        Seconds(1);
        // Destroyed at 1 second, before the delay of 1.5 is over. Left alone it would have
        // reported at about 1.6, well within the two seconds below.
        wait.Destroy();
        Seconds(2);
        Assert.Empty(done);
    }

    [Fact]
    public void A_friend_comes_to_the_spot_where_the_pointer_is_let_go_and_casts_there()
    {
        var friend = Units.players.Find(pilot => pilot != Pilot)!;
        var foe = Spawn(Hermit, Pilot.Position.X + 20);
        friend.skillManager.ActiveSkill!.CoolDownImmediately();
        friend.aiManager.skillTarget = foe;
        friend.aiManager.targetPosition = foe.Position;
        var support = new PlayerSkillControl(Units.players);
        support.Call(friend.GirlID, support.CastSupportSkillOnMousePos);
        var spot = Pilot.Position + new Vector3(8, 0, 5);
        // Moves the pointer first and lets frames pass, so that the sign on the ground is being
        // dragged before the tap sets it down.
        InputFeed.MovePointer(Battle.SceneCamera.WorldToScreen(spot).XY());
        Frames(3);
        Assert.True(Everywhere<DragOnGroundObject>().Single(sign => sign.IsRunning).IsDrag);

        InputFeed.Tap(Battle.SceneCamera.WorldToScreen(spot).XY());
        Until(() => (friend.Position - spot).Length() < 2, seconds: 2);
        Assert.True(support.IsCastingSupportSkill(friend.GirlID));
        // Her AI stays off while she casts, so that it cannot pull her from the spot, and has to
        // be on again at the end.
        Assert.False(friend.aiManager.isAIEnabled);
        Until(() => !support.IsCastingSupportSkill(friend.GirlID), seconds: 10);
        Assert.True(friend.aiManager.isAIEnabled);
    }

    /// <summary>
    /// Returns the command with its own type, so it can be wrapped in place and still have members
    /// such as delayTime set.
    /// </summary>
    private T Noted<T>(T command, string name) where T : ICommand
    {
        command.onComplete += () => done.Add(name);
        return command;
    }
}
