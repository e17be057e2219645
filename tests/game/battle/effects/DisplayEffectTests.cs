/*
 * Checks how display effects are shown, ended, reused, ordered and tied to animations, along with
 * the clock's slow motion. Show creates an effect for the pilot, and the tests then let frames or
 * seconds pass and look at its node, particles or sorting order. Ended effects return to a pool
 * and come back as the same object, so several tests compare identity and check that nothing of
 * the earlier use remains.
 */
namespace Tideward.Tests.Battles;

public sealed class DisplayEffectTests : BattleTest
{
    public DisplayEffectTests() => StartEmpty();

    [Fact]
    public void A_look_that_plays_once_goes_back_to_the_pool_and_one_that_loops_stays()
    {
        var (spark, aura) = (Show("HitPhysical"), Show("AuraBuff"));
        var removals = 0;
        spark.eventDispatcher.AddListener(DisplayEffect.REMOVED, _ => removals++);
        Seconds(1);
        Assert.False(spark.Node.Active);
        Assert.False(aura.isDead);

        // The pool hands out the same object, and its particles have to start anew.
        Assert.Same(spark, Show("HitPhysical"));
        Frames(2);
        Assert.All(spark.Node.GetAllBelow<Particles>(), system => Assert.True(system.Count > 0));
        Seconds(1);
        // The listener belongs to the first use. Had it survived the return to the pool, the
        // second ending would have made this 2.
        Assert.Equal(1, removals);
    }

    /// <summary>
    /// The player camp runs at half speed, so 3 s of battle are 1.5 s for the smoke and 3.4 s are
    /// 1.7 s. On the full clock it would be gone before the first check.
    /// </summary>
    [Fact]
    public void An_ended_effect_waits_for_its_particles_on_its_units_clock()
    {
        var smoke = Show("Smoke");
        Battle.instance.time.SetTimeScale(Camp.Player, 0.5f);
        smoke.DestroySelf();
        Seconds(3);
        Assert.True(smoke.Node.Active);
        Seconds(0.4f);
        Assert.False(smoke.Node.Active);
    }

    [Fact]
    public void One_spark_too_many_ends_the_oldest()
    {
        // One more than the limit is created, and passing them to LimitEffect in order of creation
        // must end just the first.
        var sparks = Enumerable.Range(0, Battle.configData.displayEffectConfigData!.maxHitSparkNum + 1)
            .Select(_ => Show("HitEnergy")).ToList();
        sparks.ForEach(EffectManager.Instance.LimitEffect);
        Assert.Same(sparks[0], Assert.Single(sparks, spark => spark.isDead));
    }

    [Fact]
    public void A_paused_effect_shows_nothing_new_and_runs_again_in_its_next_use()
    {
        var spark = Show("HitPhysical");
        spark.Pause();
        Frames(3);
        Assert.All(spark.Node.GetAllBelow<Particles>(), system => Assert.True(system.Paused));

        // Ending it at once puts it back while still paused, so the next use shows whether the
        // pause is cleared.
        spark.DestroySelf(true);
        Assert.Same(spark, Show("HitPhysical"));
        Assert.DoesNotContain(spark.Node.GetAllBelow<Particles>(), system => system.Paused);
    }

    /// <summary>
    /// The sign starts with a roll of 30. Flip mirrors its X scale to -1, Rotate adds half a turn
    /// to reach 210, and Switch hides the child R and leaves scale and roll alone.
    /// </summary>
    [Theory]
    [InlineData("Flip", -1, 30, true)]
    [InlineData("Rotate", 1, 210, true)]
    [InlineData("Switch", 1, 30, false)]
    public void Each_mode_has_its_way_to_face_left(string mode, float scale, float roll, bool showsRight)
    {
        Assets.Add("sign.template", $"Sign\n  +DisplayEffect scaleMode={mode} lockDirection=Left\n  L\n  R");
        var sign = Show("Sign");
        sign.eulerAngles = new(0, 0, 30);

        Assert.Equal((scale, showsRight), (sign.Node.LocalScale.X, sign.Node.Find("R")!.Active));
        // The angle is brought into 0 to 360 first, because -150 and 210 are the same turn.
        Assert.Equal(roll, (sign.Node.Angles.Z + 360) % 360, 0.01f);
    }

    [Fact]
    public void An_unlocked_effect_follows_its_depth_within_bounds()
    {
        var aura = Show("AuraBuff");
        aura.SetUnLockSortingOrder(3);
        // Depth 1.234 gives -1230 and not -1234, so the order moves in steps of ten. Depth 40
        // would give -40000 and is held at -30000.
        foreach (var (depth, order) in new[] { (1.234f, -1230), (40, -30000) })
        {
            aura.Node.Position = Vector3.UnitZ * depth;
            Frames();
            Assert.Equal(order, aura.sortingOrder);
        }
    }

    [Fact]
    public void An_effect_at_a_bone_is_drawn_its_extra_order_above_the_figure()
    {
        var figure = Pilot.equipManager;
        var aura = new EffectCreation { path = PrefabData.Create("AuraBuff"), extraSortingOrder = 8 };
        var effect = figure.CreateEffectAtBone(new() { effect = aura })!;
        Assert.Equal(figure.highestSortingOrder + 8, effect.sortingOrder);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void The_looks_of_an_animation_end_with_it_and_the_newest_may_hide_the_older(bool monopoly, int shown)
    {
        var (figure, arm) = (Pilot.equipManager, Pilot.equipManager.weapon!);
        // Two looks are added for the same animation, and only the second may be exclusive.
        // Without that both auras show; with it the newer one shows alone.
        foreach (var hides in new[] { false, monopoly })
        {
            EffectsAtBone[] aura = [new() { resourceIDs = [PrefabData.Create("AuraBuff")] }];
            var looks = new AnimationEffectData { monopoly = hides, effectDatas = { ["fire"] = aura } };
            figure.animationEffectManager.AddAnimationEffectData(arm, looks);
        }

        // Auras that are already there are counted first, so only the change is judged.
        var before = Auras();
        arm.PlayAnimation("fire", loop: true);
        Assert.Equal(before + shown, Auras());
        arm.PlayAnimation("idle", loop: true);
        Assert.Equal(before, Auras());

        static int Auras() => EffectManager.Instance.Node.GetAllBelow<DisplayEffect>().Count(look => look.path == "AuraBuff");
    }

    [Fact]
    public void A_pilot_who_stands_up_again_shows_what_belongs_to_her_animations()
    {
        var arm = Pilot.equipManager.weapon!;
        EffectsAtBone[] aura = [new() { resourceIDs = [PrefabData.Create("AuraBuff")] }];
        Pilot.equipManager.animationEffectManager.AddAnimationEffectData(arm, new() { effectDatas = { ["fire"] = aura } });
        // The look is registered before the death and not again afterwards, so it has to outlast
        // dying and reviving.
        Pilot.DieCompel(null, isExplode: false, immediately: true);
        Pilot.HPData.Reset();
        Pilot.Revive();
        arm.PlayAnimation("fire", loop: true);
        Assert.Contains(EffectManager.Instance.Node.GetAllBelow<DisplayEffect>(), look => look.path == "AuraBuff");
    }

    [Fact]
    public void Overlapping_slow_motions_never_multiply_and_are_lifted_even_without_their_parent()
    {
        var parent = new Node("Page");
        var slowest = 1f;
        for (var frame = 0; frame < 120; frame++)
        {
            // The same slow motion is asked for again every 20 frames. Two that multiplied would
            // bring the clock down to 0.25.
            if (frame % 20 == 0)
                PostProcessTweens.TimeScale("RedDieEffect", 0.5f, 0.01f, 0.25f, 0.1f, parent);
            Frames();
            slowest = MathF.Min(slowest, Clock.Scale);
        }

        // The parent goes while a slow motion may still be running, and the clock must return to 1
        // all the same.
        parent.Destroy();
        Seconds(2);
        Assert.Equal((0.5f, 1f), (slowest, Clock.Scale));
    }

    private static DisplayEffect Show(string look)
    {
        // The effect arrives through the callback, which must run before CreateDisplayEffect
        // returns; otherwise the result is null.
        DisplayEffect? shown = null;
        Game.CreateDisplayEffect(
            new EffectCreation { path = PrefabData.Create(look), unit = Pilot, callBack = made => shown = made });
        return shown!;
    }
}
