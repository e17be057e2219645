/*
 * Casts main skills for the last pilot of the crew and checks whom they hit. A test puts up a bare
 * battlefield with StartEmpty, sets foes at fixed distances and hands Cast a callback that does
 * the asking: by best target, by an aim on the screen, or by a target set directly. Cast readies
 * the skill, runs the callback and lets time pass until the skill is over, and then the test
 * judges the hits or the lost HP. The first two tests try several casts in one battle and call
 * Clear between them.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>Every pilot's main skill strikes where it is meant to, in her own mecha's form and in that of her suit.</summary>
public sealed class MainSkillTests : BattleTest
{
    /// <summary>
    /// Seconds that Cast waits at most, from the asking on, for a skill that has begun.
    /// </summary>
    private const float Longest = 12;

    /// <summary>
    /// Pilots 12 to 35, as the second argument of Range is a count.
    /// </summary>
    public static TheoryData<int> Pilots => [.. Enumerable.Range(12, 24)];

    /// <summary>That of the pilot who is tried, who comes last.</summary>
    private static BattleGirlIconManage Disc =>
        Hud.changeButtonManage.GetByPlayerUnit(Units.players.OfType<PlayerUnit>().Last())!;

    [Theory]
    [MemberData(nameof(Pilots))]
    public void It_hits_alike_to_the_right_to_the_left_and_behind_her(int girl)
    {
        // One pilot throws as many rounds as luck will have it.
        var draws = DatasManager.Gets<SkillEffectData>().SelectMany(row => GameAction.GetActions<ProbabilitySuccess>(row.action));
        foreach (var chance in draws)
            chance.probability = 10_000;
        StartEmpty(Understudies.Send(girl));
        var field = Pilot.Position;
        // Pilot 12 has her row under 1201, which names both the skill of her own form and that of
        // her suit.
        var forms = DatasManager.DataUtils.GetSkillArrayData(100 * girl + 1, 1)!;
        foreach (var form in new[] { forms.SkillID, forms.ExclusiveSkillID })
        {
            foreach (var isSteered in new[] { true, false })
            {
                int[] hits = [HitsTo(1, facing: 1), HitsTo(-1, facing: -1), HitsTo(-1, facing: 1)];
                var about = $"form {form}, steered {isSteered}: {hits[0]} hits right, {hits[1]} left, {hits[2]} behind";
                // The three counts need not match: with 4 as the lowest, up to 8 will pass. A side
                // without a single hit fails.
                Assert.True(hits.Min() > 0 && hits.Max() <= 1.5f * hits.Min() + 2, about);

                // Starts from the same spot with a freshly built skill, so that no try inherits
                // the place or facing in which the last one ended.
                int HitsTo(int side, int facing)
                {
                    Pilot.skillManager.Clear();
                    Pilot.skillManager.CreateSkills([form]);
                    Pilot.moveManager.Position = field;
                    Pilot.faceDirectionManager.SetDirection(field.X + facing, true);
                    foreach (var distance in new[] { 12, 19, 26 })
                        Toughen(Spawn(Reefer, field.X + side * distance, field.Z));
                    var count = 0;
                    // Hits that carry another skill's ID, or no source at all, are left out.
                    Action<UnitEvent> note = hit => count += hit.hurtData!.SourceData?.skillID == form ? 1 : 0;
                    Pilot.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, note);
                    Pilot.IsAutobot = !isSteered;
                    Cast(() => Disc.CastAtBestTarget());
                    Pilot.IsAutobot = false;
                    Pilot.eventDispatcher.RemoveListener(UnitEvent.HURT_ENEMY, note);
                    Clear();
                    return count;
                }
            }
        }
    }

    [Theory]
    [MemberData(nameof(Pilots))]
    public void An_aim_at_any_height_of_the_screen_means_the_boss_there(int girl)
    {
        // The player leads another pilot in the last two tries, and aims for this one.
        StartEmpty(Mio, Understudies.Send(girl));
        var caster = Units.players.OfType<PlayerUnit>().Last();
        var field = Pilot.Position;
        (float, bool)[] aims = [(0.25f, true), (0.5f, true), (0.7f, true), (0.85f, true), (0.25f, false), (0.7f, false)];
        foreach (var (height, isLed) in aims)
        {
            // Switches only when the lead is in the wrong hands: before the first aim, and again
            // before the fifth.
            if (isLed != (Pilot == caster))
                Units.playerManager.ChangeToNextPlayer();
            caster.moveManager.Position = field;
            caster.faceDirectionManager.SetDirection(field.X + 1, true);
            var boss = Toughen(Spawn(Boss, field.X + 14, field.Z));
            Seconds(1);
            caster.skillManager.ActiveSkill!.CoolDownImmediately();
            var power = caster.skillManager.ActiveSkill.Power;
            var isBelow = false;
            var isCast = Cast(() =>
            {
                // Measured at the moment of the aim, since time has passed in Cast while it waited
                // for the disc.
                isBelow = height * Screen.Height < Battle.SceneCamera.WorldToScreen(boss.Position).Y;
                Disc.AimAt(new Vector2(boss.PointOnScreen.X, height * Screen.Height));
                Frames();
                Disc.CastAsAimed();
                return true;
            });

            var range = caster.skillManager.ActiveSkill.ActionSkill!.Info.AttackRangeData!;
            var needsUnit = range.attackType == RangeData.AttackType.LockedTarget;
            // Only a skill that needs a locked target may be refused, and only for an aim below
            // the boss's position or above 0.7 of the screen, which among these heights means
            // 0.85.
            var isMissed = needsUnit && (isBelow || height > 0.7f);
            Assert.True(isCast ? Lost(boss) > 0 : isMissed, $"height {height}, led {isLed}, cast {isCast}");
            // A refusal must not cost her any power.
            if (!isCast)
                Assert.Equal(power, caster.skillManager.ActiveSkill.Power);
            Clear();
        }
    }

    /// <summary>Twice, since the next cast is aimed anew. What is in the air as the first falls is lost.</summary>
    [Theory]
    [InlineData(13, 2130101, 3)]
    [InlineData(22, 2220101, 21)]
    [InlineData(25, 2250101, 7)]
    [InlineData(31, 1310101, 2)]
    [InlineData(31, 2310101, 4)]
    public void It_goes_on_with_the_next_once_its_target_has_fallen(int girl, int skill, int hits)
    {
        StartEmpty(Understudies.Send(girl));
        Pilot.skillManager.Clear();
        Pilot.skillManager.CreateSkills([skill]);
        var field = Pilot.Position;
        foreach (var distance in new[] { 26, 20 })
            Toughen(Spawn(Reefer, field.X + distance, field.Z)).canBeatBack = false;
        for (var cast = 0; cast < 2; cast++)
        {
            var count = 0;
            // Nearer than the two crabs and left with 1 HP, so that it falls early and the hits
            // that count have to land on the others.
            var first = Spawn(Hermit, field.X + 14, field.Z);
            first.HPData.SetCurrentHP(1);
            Action<UnitEvent> note = hit => count += hit.hurtData!.SourceData?.skillID == skill && hit.unit != first ? 1 : 0;
            Pilot.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, note);
            Cast(() =>
            {
                Pilot.aiManager.skillTarget = first;
                Pilot.CastActiveSkill();
                return true;
            });
            Pilot.eventDispatcher.RemoveListener(UnitEvent.HURT_ENEMY, note);
            Assert.True(first.isDead);
            Assert.InRange(count, hits, 40);
        }
    }

    /// <summary>Whether it was cast. Returns when it is over, and its last shots have fallen.</summary>
    private bool Cast(Func<bool> ask)
    {
        var caster = Disc.girl!;
        var (begun, ended) = (false, false);
        caster.skillManager.ActiveSkill!.CoolDownImmediately();
        // Kept in variables because the removal below needs the same delegates that were added.
        Action<SkillEvent> begin = _ => begun = true, end = _ => ended = true;
        caster.eventDispatcher.AddListener(SkillEvent.SKILL_START, begin);
        caster.eventDispatcher.AddListener(SkillEvent.SKILL_END, end);
        Until(() => Disc.canSkill, seconds: 5);
        Assert.True(ask());
        // The limit is read anew at each step: a skill that has not begun gets 4 seconds, and one
        // that begins within them gets up to 12 in all.
        for (var waited = 0f; waited < (begun ? Longest : 4) && !ended; waited += 0.1f)
            Seconds(0.1f);
        Seconds(begun ? 4 : 0);
        caster.eventDispatcher.RemoveListener(SkillEvent.SKILL_START, begin);
        caster.eventDispatcher.RemoveListener(SkillEvent.SKILL_END, end);
        return begun;
    }

    private void Clear()
    {
        // Walks a copy, as units that die may leave the list meanwhile.
        foreach (var unit in Units.enemys.ToList())
            unit.DieCompel(null, isExplode: false, immediately: true);
        Seconds(0.5f);
    }
}
