using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class CutInTests : BattleTest
{
    private static IEnumerable<GirlSkinData> Outfits =>
        DatasManager.Gets<GirlSkinData>().Where(skin => DatasManager.Get<GirlData>(skin.GirlId) is { IsVisitor: false });

    [Fact]
    public void A_team_s_great_moments_wait_for_their_first_skill()
    {
        StartEmpty(Mio, Sable);
        Until(() => Units.players.TrueForAll(IsReady));
        Assert.Null(Game.instance.resourcePool.GetPrefabPool("stance_wren"));
    }

    [Fact]
    public void So_do_those_of_rivals()
    {
        Start(new DuelSortie([Mio], [Oda, Yun], relay: false));
        Until(() => Units.enemys.Count == 2 && Units.enemys.Cast<PlayerUnit>().All(IsReady));
    }

    private static bool IsReady(PlayerUnit pilot) =>
        Game.instance.resourcePool.GetPrefabPool(pilot.girlCreation.girlSkinData.Stance) is { FreeCount: > 0 };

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
            foreach (var skill in new[] { row.SkillID, row.ExclusiveSkillID }.Where(id => id > 0))
            {
                closeup.Play(skin, "洋澪", DatasManager.Get<TrunkSkillData>(skill)!.TrunkSkillName, facesRight);
                Seconds(0.3f);
                var figure = closeup.Node.GetAllBelow<Skeleton>().Single(figure => figure.Rig!.Name == skin.Stance);
                Assert.Equal("strike", figure.Motion);
                Assert.Equal(0, closeup.Node.GetAllBelow<Box>().First(box => box.Node.Name == "stage").ScreenRect.Y, 0.5f);
                var name = closeup.Node.GetBelow<BattleSkillName>()!.Node.Get<Box>()!.ScreenRect;
                Assert.True(name.Min.X >= 0 && name.Max.X <= width, $"{skin.Figure}: {name}");
                Assert.True(name.Width > 80, $"{skin.Figure}: {name}");
            }
        }
    }
}
