/*
 * Runs small behaviour trees, written as indented text, on a live monster or pilot and checks what
 * they decide or do. Most tests call Meet to place a quiet monster, then Succeeds, which wraps the
 * tasks in a Sequence and watches a counter on the unit's AI that moves when all of them have
 * passed. Targets, positions and settings left by one call carry over to the next, so the order of
 * rows in some tables matters. Tests of longer behaviour hand a tree to Think or to a team and
 * poll with Until.
 */
namespace Tideward.Tests.Battles;

/// <summary>Small trees on a monster at (20, 0) that faces a pilot at (0, 0).</summary>
public sealed class TreeTaskTests : BattleTest
{
    /// <summary>
    /// Null until Meet has run, so a test must call Meet before it uses the Succeeds overload that
    /// takes no unit.
    /// </summary>
    private MonsterUnit monster = null!;

    public TreeTaskTests()
    {
        StartEmpty();
        Pilot.moveManager.Position = new Vector3(0, Battle.groundY, 0);
    }

    /// <summary>
    /// The paired arguments lie on either side of the scene's real values. Pilot and monster stand
    /// 20 apart on X and level on Z, so a view range of 25 finds the target and 15 does not. The
    /// monster at X 20 is 80 from the right edge, which is under 90, but 120 from the left one.
    /// </summary>
    [Fact]
    public void Questions_are_answered_by_what_is_there()
    {
        Meet(Reefer);
        // The damage is chosen to leave 300 HP, so that thresholds of 299 and 300 get different
        // answers.
        Hurt(monster, monster.HPData.HP - 300);
        (string Task, string Yes, string No)[] questions =
        [
            ("HPConditional", "HP=299", "HP=300"),
            ("ZDistanceConditional", "compareType=Less distance=1", "distance=1"),
            ("PositionConditional compareZ=false", "distanceX=19", "useScenePosition=true targetPosition=50,0,0"),
            ("HasTargetInView", "range=25", "range=15"),
            ("DistanceToSceneEdge xCompareType=Less distance=90", "edgeType=Right", "edgeType=Left"),
            ("GameTimeConditional", "time=0", "time=300"),
            ("AITypeConditional", $"type={BattleUI.groupMode}", "type=3"),
            ("IsWeaponEnableToFire", "equipType=Body", "equipType=Bag"),
            ("IfVar", "name=isInControl", "name=IsDead"),
            ("IfComVar comName=AIUnitAction varName=IsDead", "invert=true", "invert=false"),
            ("GetTargetByHP runWhenHasTarget=true", "血量范围=Highest", "血量范围=Lowest"),
            ("GetEnemyByWeaponRange runWhenHasTarget=true", "目标位置类型组=[Front Middle Back]", "目标位置类型组=[]"),
        ];
        foreach (var (task, yes, no) in questions)
        {
            Assert.True(Succeeds($"{task} {yes}"), $"{task} {yes}");
            Assert.False(Succeeds($"{task} {no}"), $"{task} {no}");
        }

        Assert.True(Succeeds("ShowVar name=IsDead"));
        // Passes although nothing here alters HP in between: the first reading counts as a change.
        Assert.True(Succeeds("VarChanged name=HP"));
    }

    /// <summary>
    /// Covers names that don't exist, a member of the wrong type and settings left out. Such a task
    /// has to fail and also log its complaint; the closing line break in many of the texts pins the
    /// end of the message's line.
    /// </summary>
    [Theory]
    [InlineData("IfVar name=HP", "HP 不是 bool\n")]
    [InlineData("IfVar", "未设置 name\n")]
    [InlineData("ShowVar target=Nothing name=HP", "未设置 target\n")]
    [InlineData("VarChanged name=Burst", "找不到 Burst 字段\n")]
    [InlineData("InvokeMethod name=Destroy", "找不到 Destroy 方法\n")]
    [InlineData("IfComVar comName=Nothing varName=IsDead", "找不到组件：Nothing")]
    [InlineData("State state=None", "木有方法：None")]
    [InlineData("SpinePlay", "未设置 state\n")]
    [InlineData("GetTargetByHP 血量范围=InRange runWhenHasTarget=true", "血量区间为[0,0]啦!")]
    public void A_task_that_is_set_up_wrongly_says_so_and_fails(string task, string complaint)
    {
        Meet(Hermit);
        Assert.False(Succeeds(task, seconds: 0.2f));
        Assert.Contains(TakeErrors(), error => $"{error}".Contains(complaint));
    }

    [Fact]
    public void A_watched_answer_counts_as_changed_the_first_time_and_then_only_when_it_is()
    {
        Meet(Hermit);
        // The counter moves once for each pass through UntilChanged. It stands at 1 after the
        // first answer, must still be 1 after a second of unchanged answers, and reaches 2 once
        // the Berserk flag turns the answer round.
        Think(monster, "Sequence\n    UntilChanged\n      IsUnitFurious\n    UnitSequenceSelectSkill skillIndexs=[0 0 0 0]");
        Seconds(1);
        Assert.Equal(1, monster.aiManager.unitAction.unitSequenceSelectSkillIndex);
        monster.stateManager.AddStateFlag(UnitStates.Berserk, this);
        Seconds(1);
        Assert.Equal(2, monster.aiManager.unitAction.unitSequenceSelectSkillIndex);
    }

    [Fact]
    public void A_weapon_is_fired_for_a_time_by_its_units_tree_or_for_good_by_a_tree_of_its_own()
    {
        Meet(Vendor);
        var weapon = Pilot.shootFSM!;
        Assert.True(Succeeds(Pilot, "UnitAttack seconds=0.6"));
        Seconds(0.5f);
        // The attack lasts 0.6 seconds and success is reported within one; after another half
        // second the magazine must be short of bullets and the attack over.
        Assert.Equal((true, false), (weapon.BulletNumber < weapon.MaxBulletNumber, Pilot.equipManager.IsAttacking));

        var arm = Pilot.equipManager.weapon!.Node;
        arm.Add(new FireArea { equipType = EquipPartType.Arm, aiAttackbounds = new(new(15, 0, 0), new(20, 20, 12)) });
        // This runner sits on the weapon's node and works apart from the pilot's own tree.
        // RestartWhenComplete makes it ask again after a failed range check, and abort=self lets
        // that check break off EquipAttack while it is running.
        var own = arm.Add(new TreeRunner { RestartWhenComplete = true });
        own.Tree = ReadTree("Sequence abort=self\n    HasTargetInEquipShootRange\n    EquipAttack");
        own.Start();
        Until(() => Pilot.equipManager.IsAttacking, seconds: 2);
        // At X 90 the monster is far outside the fire area, so the running attack has to be
        // aborted.
        monster.moveManager.Position = monster.Position with { X = 90 };
        Until(() => !Pilot.equipManager.IsAttacking, seconds: 2);
    }

    /// <summary>
    /// Seen from the pilot at the origin, near is about 18 away, level 30 and far about 91. Their
    /// HP ratios come to roughly 0.9, 1 and 0.75, yet far still has the most HP in absolute terms,
    /// so the HP rules and the ratio rules choose differently. Of two preferences, the first listed
    /// wins.
    /// </summary>
    [Fact]
    public void Each_rule_picks_the_unit_that_it_names()
    {
        var near = Spawn(Hermit, x: 10, z: 15);
        var level = Spawn(Vendor, x: 30);
        var far = Spawn(Reefer, x: 90, z: -15);
        Hurt(far, far.HPData.HP / 4);
        near.HPData.SetCurrentHP(near.HPData.HP * 9 / 10);
        far.marks.SetAsProtectTarget();
        // Makes level count as already chosen. Without strict the exclusion gives way when nobody
        // else fits; with strict=true the result is null.
        near.aiManager.target = level;
        (string Rules, BaseUnit? Chosen)[] cases =
        [
            ("[PreferNearest PreferFarthest]", near),
            ("[PreferFarthest]", far),
            ("[PreferHighestHP]", far),
            ("[PreferLowestHPRatio]", far),
            ("[PreferHighestHPRatio]", level),
            ("[PreferSameBattleLine]", level),
            ("[PreferGuardStageTarget]", far),
            ("[PreferSameBattleLine ExcludeAlreadyChosen]", level),
            ("[PreferSameBattleLine ExcludeAlreadyChosen] strict=true", null),
            ("[PreferSniper] strict=true", null),
            ("[ExcludeMelee PreferNearest] strict=true", near),
            ("[PreferFarthest] radius=40", level),
        ];
        foreach (var (rules, chosen) in cases)
        {
            // The returned success is ignored because a strict rule may rightly find nobody; what
            // counts is the target left behind, which must be null in that case and not the unit
            // of the row before.
            Succeeds(Pilot, $"GetTargetByRule runWhenHasTarget=true rules={rules}", seconds: 0.3f);
            Assert.True(chosen == Pilot.aiManager.target, rules);
        }
    }

    [Fact]
    public void A_stroll_leads_around_the_place_of_its_birth()
    {
        Meet(Hermit);
        var home = monster.Position;
        // Starting 12 units off rules out passing by standing still. The limit of 2.5 is
        // maxDistance 2 plus half a unit of slack.
        monster.moveManager.Position = home + new Vector3(12, 0, 0);
        Think(monster, "UnitRandomMove minDistance=1 maxDistance=2");
        Until(() => Vector3.Distance(monster.Position, home) < 2.5f, seconds: 5);
    }

    /// <summary>
    /// Each task must fail before its change and pass after it; Inverter serves for answers that go
    /// from yes to no. The order of rows matters: the third leaves the pilot 8 units from the boss,
    /// which is what the fourth needs to start in range, and the last one empties the boss's
    /// skills.
    /// </summary>
    [Fact]
    public void Questions_follow_a_change()
    {
        Meet(Boss);
        var far = Pilot.Position with { X = -90 };
        (string Task, Action Change)[] questions =
        [
            ("BuffConditional buffId=310105", () => SceneBuffs.Give(monster, 310105)),
            ("IsUnitFurious", () => monster.stateManager.AddStateFlag(UnitStates.Berserk, this)),
            ("IsSkillInRange skillIndex=3", () => Pilot.moveManager.Position = monster.Position - Vector3.UnitX * 8),
            ("Inverter\n      HasTargetInSkillFireRange skillIndex=3", () => Pilot.moveManager.Position = far),
            ("Inverter\n      IsSkillEnableToCast skillIndex=3", () => monster.skillManager.Clear()),
        ];
        Pilot.moveManager.Position = far;
        foreach (var (task, change) in questions)
        {
            Assert.False(Succeeds(task), task);
            change();
            Frames(2);
            Assert.True(Succeeds(task), task);
        }
    }

    /// <summary>
    /// Expected ends follow from a monster at (20, 0) facing left towards a pilot at (0, 12). The
    /// distance 5,0,-8 is added along the world axes, giving (25, -8), while Forward goes left: 20
    /// minus 9 to 10 is about 10. With scene edges at -100 and 100, the share 0.75 means -100 +
    /// 0.75 * 200 = 50.
    /// </summary>
    [Theory]
    [InlineData("UnitMoveTo destination=30,0,10 moveSpeed=20", 30, 10)]
    [InlineData("UnitMoveForward distance=5,0,-8", 25, -8)]
    [InlineData("UnitMoveInBattleArea destination=0.75,0.7 moveSpeed=40", 50, 10)]
    [InlineData("UnitMoveToEdge moveSpeed=60", -100, 0)]
    [InlineData("UnitFollowTarget followX=false", 20, 12)]
    [InlineData("UnitStartFollowTarget followX=false", 20, 12)]
    [InlineData("UnitFollowPlayer minDistanceX=30 untilInFireRange=false", 30, 12)]
    [InlineData("UnitAutoMove moveType=AwayFromTarget moveDistance=10", 30, 0)]
    [InlineData("UnitAutoMove moveType=ToRight randomMove=true range=14,15", 35, 0)]
    [InlineData("UnitAutoMove moveType=Forward randomMove=true range={min=9 max=10}", 10, 0)]
    [InlineData("InvokeMethod name=FollowTarget\n    Wait seconds=3", 0, 12)]
    [InlineData("UnitStartFollowTarget\n    UnitStopMove", 20, 0)]
    public void A_walk_ends_where_it_was_meant_to(string task, float x, float z)
    {
        Pilot.moveManager.Position = Pilot.Position with { Z = 12 };
        Meet(Vendor);
        Assert.True(Succeeds(task, seconds: 6));
        // Tasks that merely start a walk succeed at once, so the walk gets time to finish before
        // the position is read.
        Seconds(3);
        Assert.InRange(Battle.GetGroundDistance(monster.Position, new Vector3(x, 0, z)), 0, 2.5f);
        // A moveSpeed given to a task must not outlast its walk.
        Assert.Equal(monster.moveManager.DefaultMoveSpeed, monster.moveManager.Speed);
    }

    /// <summary>
    /// Rows build on each other: the speed of 33 is set and then removed, and the attack is started
    /// and then stopped. Succeeds sets the pilot as target before each row, so the null target in
    /// the camp row shows that the task itself dropped her.
    /// </summary>
    [Fact]
    public void Settings_take_hold()
    {
        Meet(Vendor);
        (string Task, Func<bool> Holds)[] settings =
        [
            ("UnitSetFaceDirection direction=Right", () => monster.Direction == FaceDirectionType.Right),
            ("UnitSetFaceToSceneEdge rightEdge=90 invent=true", () => monster.Direction == FaceDirectionType.Left),
            ("UnitSetMoveSpeed moveSpeed=33", () => monster.moveManager.Speed == 33),
            ("UnitRemoveSetMoveSpeed", () => monster.moveManager.Speed != 33),
            ("UnitSetTargetCamp camps=[Player]", () => monster.aiManager is { target: null, targetCamps: [Camp.Player] }),
            ("State state=Attack", () => Fires(monster)),
            ("UnitStopAttack\n    UnitIdle seconds=0.2", () => !Fires(monster)),
            ("SpinePlay state=hit", () => monster.Node.GetBelow<Skeleton>()!.Current()!.Motion.Name == "hit"),
        ];
        foreach (var (task, holds) in settings)
        {
            Assert.True(Succeeds(task), task);
            Assert.True(holds(), task);
        }
    }

    /// <summary>
    /// The variable starts at 0, which is none of the expected indexes, so a choice that writes
    /// nothing is caught. In the random case a weight of 0 keeps index 2 out of the draw, leaving
    /// 1.
    /// </summary>
    [Theory]
    [InlineData("UnitSequenceSelectSkill skillIndexs=[3 1] result=$skill", 3)]
    [InlineData("UnitAutoSelectSkill inventPriority=true result=$skill", 3)]
    [InlineData("UnitAutoSelectSkill random=true skills=[{index=2 weight=0} {index=1 weight=5}] result=$skill", 1)]
    [InlineData("UnitSetInt key=skill value=2", 2)]
    public void The_chosen_skill_is_cast_and_can_be_stopped(string choice, int index)
    {
        Meet(Boss);
        // The closing wait of 99 seconds keeps the tree from coming round and casting again while
        // the end of the skill is awaited.
        Think(monster, $"Sequence\n    {choice}\n    UnitCastSkill skillIndex=$skill\n    Wait seconds=0.3\n"
            + "    UnitStopSkill skillIndex=$skill\n    Wait seconds=99", variables: "skill=0");
        Until(() => monster.skillManager.IsSkillCasting(index), seconds: 0.3f);
        Until(() => !monster.skillManager.IsSkillCasting(index), seconds: 0.5f);
    }

    [Fact]
    public void A_pilot_finds_her_target_by_its_kind_and_asks_her_weapon_about_it()
    {
        Meet(Vendor);
        var boss = Spawn(Boss, x: 90);
        Pilot.Node.Add(new FireArea { equipType = EquipPartType.Arm, aiAttackbounds = new(new(15, 0, 0), new(20, 20, 12)) });
        Pilot.aiManager.OnUnitStart();
        Assert.True(Succeeds(Pilot, "HasTargetInEquipFireRange equipType=Arm"));
        // The vendor at X 20 is much nearer than the boss at 90, so the kind and not the distance
        // must decide. The chosen boss remains the target for the questions below, because the
        // overload that takes a unit does not set one.
        Assert.True(Succeeds(Pilot, "GetEnemyByMonsterType 怪物类型组=[BOSS] runWhenHasTarget=true"));
        Assert.Same(boss, Pilot.aiManager.target);
        Assert.True(Succeeds(Pilot, "HasTarget\n    HasTargetInShootRange"));
        Assert.False(Succeeds(Pilot, "IsSkillInRange equipType=Arm"));
        Assert.True(Succeeds(Pilot, "UnitFollowInWeaponFireArea equipType=Arm\n    IsTargetInFireRange", seconds: 15));
        Assert.True(Succeeds(monster, $"GetEnemyByWeapon 目标武器类型组=[{Pilot.equipManager.weapon!.equipInfo.EquipSubType}]"));
    }

    /// <summary>
    /// The selector falls through to the patrol as long as the invincible pilot is not seen. Once
    /// she is, the first branch attacks for two seconds, gives the members another AI and stops the
    /// team's, after which their own AI must be enabled again.
    /// </summary>
    [Fact]
    public void A_team_patrols_until_it_sees_somebody_and_then_attacks_and_is_handed_on()
    {
        Pilot.stateManager.AddStateFlag(UnitStates.Invincible, this);
        MonsterUnit[] members = [Spawn(Vendor, 20, 2, thinks: true), Spawn(Vendor, 20, -2, thinks: true)];
        var team = new Node("Team", Level.Node).Add<AITeamManager>();
        team.SetBehaviorData(ReadTree("""
            Selector
                Sequence
                  HasTargetInTeamView
                  HasTargetInTeamShootRange
                  TeamSetTargetCamp camps=[Player]
                  TeamAttack duration=2
                  TeamStopAttack
                  TeamSetAI ai=AI_hermit
                  TeamStopAI
                TeamPatrol row=2 separation=4,0 startCenter=20,0,0 pointsDistance=[0,0,0 15,0,0]
            """));
        Array.ForEach(members, member => team.AddMember(member, isLeader: false));
        team.StartAI();

        // The second patrol point lies at 20 + 15 = 35, so passing 33 shows that both have walked
        // the route.
        Until(() => members.All(member => member.Position.X > 33));
        Pilot.stateManager.RemoveStateFlag(UnitStates.Invincible, this);
        Until(() => members.All(Fires));
        Until(() => members.All(member => member.aiManager is { currentAIName: "AI_hermit", isAIEnabled: true }));
    }

    private static bool Fires(MonsterUnit unit) => unit.equipManager.GetFSMByEquipType(EquipPartType.Body)!.IsFiring;

    /// <summary>
    /// Leaves a monster that does nothing of its own accord. Its tree is replaced first, the wait
    /// lets a boss's warning pass, and the position is set last so that movement in the meantime
    /// cannot spoil the distances the tests rely on.
    /// </summary>
    private void Meet(int monsterID)
    {
        monster = Spawn(monsterID, thinks: true);
        Think(monster, "ReleaseAction");
        Until(() => !Battle.instance.battleUI.bossWarning);
        monster.moveManager.Position = new Vector3(20, Battle.groundY, 0);
    }

    /// <summary>
    /// Clears what the last tree left running and makes the pilot the target again, so that a row
    /// in a table is not judged by its predecessor's target.
    /// </summary>
    private bool Succeeds(string tasks, float seconds = 1)
    {
        Think(monster, "ReleaseAction");
        monster.aiManager.unitAction.target = Pilot;
        return Succeeds(monster, tasks, seconds);
    }

    // The counter of the skill sequence serves as the mark that the tasks before it have succeeded.
    private static bool Succeeds(BaseUnit unit, string tasks, float seconds = 1)
    {
        var mind = unit.aiManager.unitAction;
        mind.unitSequenceSelectSkillIndex = 0;
        // A failing task ends the Sequence before the counter is reached. After a success the long
        // wait holds the tree there, so the counter stays at 1. Tasks are inserted at an indent of
        // four spaces, so further siblings in the text need four and children six.
        Think(unit, $"Sequence\n    {tasks}\n    UnitSequenceSelectSkill skillIndexs=[0 0]\n    Wait seconds=99");
        // Success returns as soon as the counter moves, whereas a failure uses up the whole time
        // allowed.
        for (var left = seconds; left > 0 && mind.unitSequenceSelectSkillIndex == 0; left -= FrameTime)
            Frames();
        return mind.unitSequenceSelectSkillIndex == 1;
    }
}
