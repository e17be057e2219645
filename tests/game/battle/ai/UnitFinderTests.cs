/*
 * Checks how units are looked up by distance, camp and blast area, and which assets a stage loads
 * ahead of play. The finder tests place a few units at known spots and compare the answers. The
 * preload tests feed data rows to a PreloadList, which follows references from row to row, and
 * then read the template names, spare counts and trees it has gathered.
 */
namespace Tideward.Tests.Battles;

public sealed class UnitFinderTests : BattleTest
{
    private static UnitFinder Finder => Units.unitFinder;

    [Fact]
    public void Queries_go_by_distance_and_spare_the_invincible()
    {
        StartEmpty();
        var far = Spawn(Hermit, x: 30);
        var near = Spawn(Hermit, x: 10);
        var centre = new Vector3(0, Battle.groundY, 0);
        // A range of 0 sets no limit, as the crab at 30 is found too. The farther one was spawned
        // first, so spawn order would give the wrong sequence.
        Assert.Equal([near, far], Finder.GetUnitsInRangeByDistance(centre, 0, [Camp.Evil]));
        Assert.Equal([near], Finder.GetOpponentUnitsInRange(centre, Camp.Player, 20));
        Assert.Same(far, Finder.GetClosestOpponentUnitInRange(centre, Camp.Player, excludeList: [near]));

        near.stateManager.AddStateFlag(UnitStates.Invincible, this);
        Assert.Same(near, Finder.GetClosestOpponentUnitInRange(centre, Camp.Player));
        // Invincible units are passed over just when the option asks for it. The other crab stands
        // at 30, beyond the range of 20, so nobody is left.
        Assert.Null(Finder.GetClosestOpponentUnitInRange(centre, Camp.Player, 20, UnitFinderOptions.ExcludeInvincible));
    }

    [Fact]
    public void She_aims_past_those_whom_she_protects()
    {
        StartEmpty();
        var stall = Spawn(Vendor, x: 12, camp: Camp.NeutralFriendly);
        var crab = Spawn(Hermit, x: 24);
        // The friendly stall at X 12 is in front of the crab at 24 and would win on distance
        // alone.
        Assert.Same(crab, Finder.GetClosestUnitOnZ(Pilot, 40, 0, 10, RangeData.SelectUnitType.Enemies));
        Assert.Empty(Finder.GetUnitsOnScreenPosition(stall.PointOnScreen, out _, Pilot, RangeData.SelectUnitType.Enemies));
    }

    [Fact]
    public void A_bomb_is_aimed_at_the_crowd_rather_than_at_the_nearest_and_aiming_allocates_nothing()
    {
        StartEmpty();
        Spawn(Hermit, x: 12, z: -12);
        BaseUnit[] crowd = [Spawn(Hermit, x: 22, z: 10), Spawn(Hermit, x: 24, z: 10), Spawn(Hermit, x: 23, z: 12)];
        var bomb = new RangeData { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 4 };
        // The three in the crowd lie within 2 units on both axes, so one blast of 4 by 4 can take
        // them together, while the lone crab gives a single hit.
        Assert.Contains(Finder.GetBestOpponentUnitsByRangeData(Pilot, bomb, checkRange: false), crowd);
        AssertNoAllocation(() => Finder.GetBestOpponentUnitsByRangeData(Pilot, bomb, checkRange: false));
    }

    [Fact]
    public void Preloading_ends_although_a_buff_gives_itself()
    {
        var buff = DatasManager.Gets<BuffData>().First(row => row.BuffArtEffectID != 0);
        var effect = DatasManager.Get<BuffEffectData>(buff.BuffArtEffectID)!;
        var own = effect.action;
        // Makes the row lead back to itself, so a walk that did not remember visited rows would
        // never return.
        effect.action = new CreateBuff { buffID = buff.ID };
        try
        {
            var list = new PreloadList();
            list.AddAllIn(buff);
            Assert.Empty(list.Templates);
        }
        finally
        {
            // The row belongs to the shared data tables and would otherwise stay circular for
            // later tests.
            effect.action = own;
        }
    }

    [Fact]
    public void A_stage_preloads_its_monsters_their_trees_and_their_bullets()
    {
        var list = new PreloadList();
        var vendor = DatasManager.Get<MonsterModelData>(2002)!;
        list.AddMonster(2002);
        Assert.Contains(vendor.prefab, list.Templates.Keys);
        Assert.Contains(vendor.ai, list.Trees);
        Assert.Contains(DatasManager.Get<BulletData>(2002)!.prefab!.asset, list.Templates.Keys);
    }

    [Fact]
    public void A_stage_preloads_the_scenery_of_its_stories()
    {
        // The name is reached in steps: script, plot, dialog 9001, its background 7, and so
        // dialog_bg_prefab7.
        Define(new DialogActionDatas { ID = 9001, preLoad = true, dataList = [new DialogSetBackground { BackgroundID = 7 }] });
        var script = new StagePartData();
        script.Nodes.Add(new StagePartData.Plots { PlotDatas = [new PlotData.PlotDialog { ID = 9001 }] });
        var list = new PreloadList();
        list.AddScript(script);
        Assert.Equal(["dialog_bg_prefab7"], list.Templates.Keys);
    }

    [Fact]
    public void A_stage_preloads_the_signs_over_a_leader_and_a_ward()
    {
        // One protected index calls for the ward's sign, and a leader in the wave for the other;
        // the wave's monsters come from the row defined below.
        var script = new StagePartData { ProtectIndexs = [1] };
        Define(new ChuguaiData { ID = 9001, MonstersList = [new ChuguaiData.Monsters { LeaderId = 1 }] });
        script.Nodes.Add(new StagePartData.Monsters { ChuguaiID = 9001 });
        var list = new PreloadList();
        list.AddScript(script);
        Assert.Equal(["LeaderSign", "ProtectTargetSign"], list.Templates.Keys);
    }

    [Fact]
    public void Shells_and_shields_get_spares_and_a_missing_row_is_named()
    {
        var list = new PreloadList();
        list.AddAllIn(new AttackComData { ShellData = new() { resourceIDs = [PrefabData.Create("Shell")] } });
        var dome = new ShieldEffectDisplayData { effectID = PrefabData.Create("Dome") };
        list.AddAllIn(new UnitAddShield { shieldEffectData = { effectDatas = [dome] } });
        list.AddAllIn(new CreateBuff { buffID = 404 });
        // The values are numbers of spares: one for the shell, two for the shield's effect. The
        // unknown buff adds no template but leaves one error naming its table and ID.
        Assert.Equal((1, 2), (list.Templates["Shell"], list.Templates["Dome"]));
        Assert.Equal("没有找到BuffData:404", Assert.Single(TakeErrors()));
    }
}
