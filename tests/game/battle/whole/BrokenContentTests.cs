/*
 * Breaks one piece of the loaded data at a time and fights the battle regardless. Faults pairs
 * each kind of damage with the name that the log has to mention; the main test applies one, starts
 * the stage script, and expects a victory, a fitting error and a short log. Two more tests cover a
 * behaviour tree that throws and the script names in the shipped rows.
 */
namespace Tideward.Tests.Battles;

/// <summary>
/// Whatever is wrong with a row, a tree or a template, the log names it and the battle is still fought to its end.
/// </summary>
public sealed class BrokenContentTests : BattleTest
{
    private const int NoRow = 987654;
    private const string NoAsset = "NoSuchThing";

    private readonly StagePartData script;

    public BrokenContentTests() => script = Script(Wave(Vendor, Hermit));

    /// <summary>
    /// Model is found through Monster.ModelID and Attack through Model, so once the model row's id
    /// is broken neither leads to its row any more.
    /// </summary>
    private static MonsterData Monster => DatasManager.Get<MonsterData>(Vendor)!;
    private static MonsterModelData Model => DatasManager.Get<MonsterModelData>(Monster.ModelID)!;
    private static AttackComData Attack => (AttackComData)Model.components[EquipPartType.Body];
    private static WidgetData Weapon => DatasManager.Get<WidgetData>(DatasManager.Get<StoryGirlData>(2)!.BaseEquip1[0])!;

    /// <summary>
    /// Building the table breaks nothing, since each change waits in its Action until that is
    /// called. Name is a row number or an asset name, hence object.
    /// </summary>
    private Dictionary<string, (object Name, Action Break)> Faults => new()
    {
        ["monster's model row"] = (NoRow, () => Monster.ModelID = NoRow),
        ["monster's template"] = (NoAsset, () => Model.prefab = NoAsset),
        ["monster's template without a skeleton"] = ("Smoke", () => Model.prefab = "Smoke"),
        ["monster's tree"] = (NoAsset, () => Model.ai = NoAsset),
        ["monster's skill"] = (NoRow, () => Model.skills = [NoRow]),
        ["monster's buff"] = (NoRow, () => Model.passiveSkillIDs = [NoRow]),
        ["monster's bullet"] = (NoRow, () => Attack.fireData.bulletDatas[0].ID = NoRow),
        ["monster's explosion"] = (NoAsset, () => Model.deadEffects[0].resourceIDs = [PrefabData.Create(NoAsset)]),
        ["passive with too few numbers"] = (NoRow, () => GivePassive(new() { EffectTriggerEvent = EffectTriggerEvent.HpChange })),
        ["pilot's weapon row"] = (NoRow, () => Weapon.Model = NoRow),
        ["pilot's weapon template"] = (NoAsset, () => DatasManager.Get<EquipData>(Weapon.Model)!.prefab = NoAsset),
        ["scene"] = (NoAsset, () => script.scene = NoAsset),
        ["scene buff"] = (NoRow, () => script.EnemyBuffs = script.PlayerBuffs = [NoRow]),
        ["plan"] = (NoRow, () => script.Nodes.Add(new StagePartData.Monsters { ChuguaiID = NoRow })),
        ["team's tree"] = (NoAsset, () => DatasManager.Get<ChuguaiData>(Plan)!.MonstersList[0].TeamAI = NoAsset),
        ["music"] = (NoRow, () => script.Nodes.Add(new StagePartData.Music { MusicId = NoRow })),
        ["dialog"] = (NoRow, () => script.Nodes.AddRange(
            new StagePartData.Delay { Sec = 1 },
            new StagePartData.Plots { PlotDatas = [new PlotData.PlotDialog { ID = NoRow }] })),
        ["area"] = (NoAsset, () => script.Nodes.Insert(
            3, new StagePartData.Targets { target = new() { prefab = NoAsset, pos = new() { X = 20 } } })),
    };

    /// <summary>
    /// These texts are the keys of Faults. A fault without a line here is not tried, and a line
    /// without a fault throws at the lookup.
    /// </summary>
    [Theory]
    [InlineData("monster's model row")]
    [InlineData("monster's template")]
    [InlineData("monster's template without a skeleton")]
    [InlineData("monster's tree")]
    [InlineData("monster's skill")]
    [InlineData("monster's buff")]
    [InlineData("monster's bullet")]
    [InlineData("monster's explosion")]
    [InlineData("passive with too few numbers")]
    [InlineData("pilot's weapon row")]
    [InlineData("pilot's weapon template")]
    [InlineData("scene")]
    [InlineData("scene buff")]
    [InlineData("plan")]
    [InlineData("team's tree")]
    [InlineData("music")]
    [InlineData("dialog")]
    [InlineData("area")]
    public void It_is_named_and_the_battle_is_won(string broken)
    {
        var (name, @break) = Faults[broken];
        // This has to come before Start, so that the battle is built from the broken data.
        @break();
        Start(script, 1, 2);

        FightItOut(seconds: 90);
        Until(() => OLUIPage.allPages.OfType<BattleEndPage>().Any(), seconds: 30);

        var errors = TakeErrors();
        Assert.True(Result!.IsWon);
        Assert.Contains(errors, error => error.Contains($"{name}"));
        // The message is put together even when the check passes, and errors[^1] would throw on an
        // empty array. The Contains above has made sure that there is at least one error.
        Assert.True(errors.Length < 40, $"The log is flooded with {errors.Length} lines like: {errors[^1]}");
    }

    [Fact]
    public void A_tree_that_throws_leaves_only_its_own_unit_standing()
    {
        StartEmpty();
        var broken = Spawn(Hermit, 25, 10, thinks: true);
        var sound = Spawn(Hermit, 25, -10, thinks: true);
        // Only this unit gets the failing tree; the other keeps its own and serves as the control.
        Think(broken, "GetTargetByHP 血量范围=InRange");
        // The pilot loses health only if somebody still attacks, which shows that the other
        // monster goes on thinking.
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 20);
        Assert.Same(Pilot, sound.aiManager.target);
        // Single also demands that the tree has failed just once, instead of logging the same
        // error at each thought.
        Assert.Contains(TestTree, Assert.Single(TakeErrors()));
    }

    [Fact]
    public void No_shipped_row_asks_for_what_the_battle_cannot_do_yet()
    {
        var scripts = DatasManager.Gets<SkillSpecialEffectData>().Select(row => row.Scripts)
            .Concat(DatasManager.Gets<TrunkSkillData>().Select(row => row.Scripts))
            .Concat(DatasManager.Gets<BuffData>().Select(row => row.Scripts));
        // Rows without a script hold an empty name and are passed over.
        Assert.All(scripts.Where(name => name.Length > 0), name => Assert.NotNull(SkillScriptManager.CreateScript(name)));
    }

    /// <summary>
    /// Hangs the effect on the monster through a passive skill. The effect takes NoRow as its id,
    /// which is the number that the log is searched for, and it comes with a trigger but no values,
    /// which is the fault itself.
    /// </summary>
    private static void GivePassive(SkillSpecialEffectData effect)
    {
        effect.ID = NoRow;
        effect.EffectTargetType = EffectTargetType.Self;
        Define(effect);
        Define(new TrunkSkillData { ID = 1, TrunkSkillType = TrunkSkillType.Passive, SkillSpecialEffectID = [NoRow] });
        Monster.MonsterSkillID = [1];
    }
}
