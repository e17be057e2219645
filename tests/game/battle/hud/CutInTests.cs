/*
 * Checks the close-up shown for a skill and the warning shown for a boss, from loading ahead to
 * what is left afterwards. Close-ups come from the resource pool and are used again, so several
 * tests play them repeatedly and compare place, visibility and layout. The warning slows the
 * clock, and both clock and input must be free again whether it runs out, has waited for a pause
 * or is cut off by leaving.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>The close-up of a skill and the warning of a boss, which hold the fight up.</summary>
public sealed class CutInTests : BattleTest
{
    /// <summary>
    /// The pattern also drops skins whose girl has no row, as null does not match it.
    /// </summary>
    private static IEnumerable<GirlSkinData> Outfits =>
        DatasManager.Gets<GirlSkinData>().Where(skin => DatasManager.Get<GirlData>(skin.GirlId) is { IsVisitor: false });

    [Fact]
    public void A_team_s_great_moments_wait_for_their_first_skill()
    {
        StartEmpty(Mio, Sable);
        Until(() => Units.players.TrueForAll(IsReady));
        // This stance must have no pool, so loading ahead may not simply take in every stance.
        Assert.Null(Game.instance.resourcePool.GetPrefabPool("stance_wren"));
    }

    [Fact]
    public void So_do_those_of_rivals()
    {
        Start(new DuelSortie([Mio], [Oda, Yun], relay: false));
        // The count is asked first, since All is true for an empty list.
        Until(() => Units.enemys.Count == 2 && Units.enemys.Cast<PlayerUnit>().All(IsReady));
    }

    /// <summary>
    /// A missing pool and one without a free copy both mean not ready yet.
    /// </summary>
    private static bool IsReady(PlayerUnit pilot) =>
        Game.instance.resourcePool.GetPrefabPool(pilot.girlCreation.girlSkinData.Stance) is { FreeCount: > 0 };

    /// <summary>
    /// At 0.9 seconds the next close-up starts 0.4 after the checks, at 2 it starts 1.5 after. The
    /// pilots come twice running as well as by turns, so a reused figure must be back in its place
    /// and visible again.
    /// </summary>
    [Theory]
    [InlineData(2)]
    [InlineData(0.9f)]
    public void Each_skill_shows_its_pilot_however_often_she_has_cast_it(float secondsBetween)
    {
        StartEmpty(Mio, Sable);
        foreach (var index in new[] { 0, 0, 1, 1, 0, 1 })
        {
            var pilot = Units.players[index];
            Hud.closeupManage.ShowCloseup(pilot, pilot.skillManager.ActiveSkill!, null);
            Seconds(0.5f);
            var figures = Hud.closeupManage.Node.GetAllBelow<Skeleton>();
            var stance = figures.Single(figure => figure.Rig!.Name == pilot.girlCreation.girlSkinData.Stance);
            Assert.All(figures, figure => Assert.Equal(figure.Node.Parent!.Position, figure.Node.Position));
            Assert.True(stance.Node.ActiveInTree);
            Seconds(secondsBetween - 0.5f);
        }
    }

    [Theory]
    [InlineData(1136, 640, true)]
    [InlineData(1720, 720, false)]
    [InlineData(1024, 768, true)]
    public void Every_outfit_has_a_stance_that_leaves_room_for_the_skill_s_name(int width, int height, bool facesRight)
    {
        Screen.Resize(width, height);
        StartEmpty();
        var closeup = Game.instance.resourcePool.Spawn("CutIn")!.Get<BattleCutInUI>()!;
        closeup.Node.SetParent(Hud.closeupManage.Node, keepWorld: false);
        foreach (var skin in Outfits)
        {
            var row = DatasManager.DataUtils.GetSkillArrayData(skin.SkillArray[0, 0], 1)!;
            // IDs of 0 or less are left out, for the lookup below relies on a row being there.
            foreach (var skill in new[] { row.SkillID, row.ExclusiveSkillID }.Where(id => id > 0))
            {
                closeup.Play(skin, "洋澪", DatasManager.Get<TrunkSkillData>(skill)!.TrunkSkillName, facesRight);
                Seconds(0.3f);
                var figure = closeup.Node.GetAllBelow<Skeleton>().Single(figure => figure.Rig!.Name == skin.Stance);
                Assert.Equal("strike", figure.Motion);
                Assert.Equal(0, closeup.Node.GetAllBelow<Box>().First(box => box.Node.Name == "stage").ScreenRect.Y, 0.5f);
                var name = closeup.Node.GetBelow<BattleSkillName>()!.Node.Get<Box>()!.ScreenRect;
                // The name must lie within the screen's width and still be wider than 80; the
                // message names the outfit that fails.
                Assert.True(name.Min.X >= 0 && name.Max.X <= width, $"{skin.Figure}: {name}");
                Assert.True(name.Width > 80, $"{skin.Figure}: {name}");
            }
        }
    }

    [Fact]
    public void A_cut_in_that_is_used_again_looks_as_it_did_the_first_time()
    {
        StartEmpty();
        var first = Film();
        var second = Film();

        Assert.Same(first.CutIn, second.CutIn);
        Assert.Equal(first.Corners, second.Corners, (a, b) => Vector2.Distance(a, b) < 0.5f);

        (BattleCutInUI CutIn, Vector2[] Corners) Film()
        {
            // Both films are taken 0.4 seconds in, so their corners can be compared. Waiting for
            // the end frees the cut-in for the second one.
            Hud.closeupManage.ShowCloseup(Pilot, Pilot.skillManager.ActiveSkill!, null);
            Seconds(0.4f);
            var cutIn = Hud.closeupManage.Node.GetBelow<BattleCutInUI>()!;
            Assert.Equal(1, cutIn.Node.Get<Group>()!.Alpha);
            Vector2[] corners = [.. cutIn.Node.GetAllBelow<Box>().Select(box => box.ScreenRect.Min)];
            Until(() => !cutIn.IsRunning);
            return (cutIn, corners);
        }
    }

    [Fact]
    public void A_battle_that_ends_during_the_boss_warning_leaves_nothing_held()
    {
        StartEmpty();
        Spawn(Boss);
        Until(() => Hud.bossWarning && Clock.Scale < 1);
        Leave();

        // OLUIPage.waitForAnim belongs to the type, not to a page, so a wait left over would
        // outlast the battle.
        Assert.Equal((1f, 0, true), (Clock.Scale, OLUIPage.waitForAnim, OLUIRoot.IsEventSventSystemEnabled()));
    }

    [Fact]
    public void A_boss_who_comes_as_the_player_stops_the_fight_waits_and_locks_nothing()
    {
        StartEmpty();
        var pause = new BattlePause();
        Spawn(Boss);
        Seconds(1);
        Assert.Equal((false, true), (Hud.bossWarning, OLUIRoot.IsEventSventSystemEnabled()));

        pause.End();
        Until(() => Hud.bossWarning, seconds: 1);
        Until(() => !Hud.bossWarning && Hud.GetMainPanelVisible());
    }

    [Fact]
    public void A_boss_who_has_waited_for_a_pause_is_not_announced_after_a_retreat()
    {
        StartEmpty();
        var pause = new BattlePause();
        Spawn(Boss);
        // No frame passes between the end of the pause and the retreat, so the warning is still
        // waiting when the battle is given up.
        pause.End();
        Hud.GiveUp(isFallBack: true);
        Frames(3);
        Assert.False(Hud.bossWarning);
        Until(() => Result is not null);
    }

    [Fact]
    public void A_cut_ins_background_turns_with_its_target_each_time()
    {
        var figure = new Node("Figure");
        var background = new Node("Background") { LocalScale = new(2) };
        background.Add(new CutinBackgroundFlip { target = figure });
        // -1 comes twice running, so a background that merely turned over at each step would fail:
        // facing -1 must give (-2, 2, 2) both times.
        foreach (var facing in (int[])[1, -1, -1, 1])
        {
            figure.LocalScale = new(facing, 1, 1);
            Frames(2);
            Assert.Equal(new(2 * facing, 2, 2), background.LocalScale);
        }
    }
}
