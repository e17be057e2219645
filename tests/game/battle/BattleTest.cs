using System.Text;
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>A test inside a headless battle of story pilots.</summary>
public abstract class BattleTest : GameTest
{
    protected const int FirstStage = 1001;
    protected const int BossStage = 1002;
    protected const int Mio = 1, Sable = 2, Wren = 3, Oda = 4, Tamsin = 5, Yun = 6, Ruby = 7;
    protected const int Hermit = 2001, Vendor = 2002, Reefer = 2010, Boss = 2101;
    protected const int Plan = 1;
    protected const string TestTree = "AI_test";

    protected BattleTest() => TestContent.LoadTables();

    protected static LevelController Level => Battle.instance.levelController;
    protected static UnitManager Units => Battle.instance.unitManager;
    protected static PlayerUnit Pilot => Battle.CurrentPlayer!;
    protected static BattleUI Hud => Battle.instance.battleUI;
    protected static Outcome? Result => OLUIPage.GetUIPage<BattleEndPage>()?.Outcome;
    protected static CameraEditFollow Follower => Battle.instance.cameraManager.cameraFollower;

    protected static StageData Stage(int id) => DatasManager.Get<StageData>(id)!;

    protected static TrialSortie Trial(int stage, params int[] pilots) => new(Stage(stage), Squads.OfStory(pilots));

    protected static ChuguaiData.Monsters Wave(params int[] monsters) =>
        new() { BornPoints = [.. monsters.Select(id => new ChuguaiData.Monsters.BornPoint { monsterID = id, X = 30 })] };

    /// <summary>The usual opening, and then these waves as the plan <see cref="Plan"/>.</summary>
    protected static StagePartData Script(params ChuguaiData.Monsters[] waves)
    {
        Define(new ChuguaiData { ID = Plan, MonstersList = [.. waves] });
        var script = new StagePartData();
        script.Nodes.AddRange(new StagePartData.Delay { Sec = 0.1f }, new StagePartData.Monsters { ChuguaiID = Plan });
        return script;
    }

    /// <summary>The text starts with the root task, whose children are indented by four.</summary>
    protected static BehaviourTree ReadTree(string tasks, string variables = "") =>
        (BehaviourTree)AssetSource.In("test.tree", _ => Encoding.UTF8.GetBytes($"{TestTree} {variables}\n  {tasks}"))[0].Load();

    /// <summary>Makes the unit follow a tree of the test's own.</summary>
    protected static void Think(BaseUnit unit, string tasks, string variables = "")
    {
        (unit as PlayerUnit)?.IsAutobot = true;
        unit.aiManager.ClearAI();
        unit.moveManager.StopMove();
        unit.Node.Get<TreeRunner>()!.Tree = ReadTree(tasks, variables);
        unit.aiManager.SetAIBehavior(unit.Node.Get<TreeRunner>()!.Tree!);
        unit.aiManager.StartAI();
    }

    protected static StagePartData Endless()
    {
        var script = new StagePartData { winCond = StagePartData.WinCond.None };
        script.Nodes.Add(new StagePartData.Delay { Sec = float.MaxValue });
        return script;
    }

    /// <summary>Launches a stage and returns when the player has control.</summary>
    protected void Start(int stage = FirstStage, params int[] pilots)
    {
        Launch(Trial(stage, pilots.Length > 0 ? pilots : [1, 2, 3, 4]));
    }

    /// <summary>Launches a script of the test's own, whose steps follow the usual opening.</summary>
    protected void Start(StagePartData script, params int[] pilots)
    {
        var sortie = Trial(FirstStage, pilots.Length > 0 ? pilots : [1]);
        sortie.Script = script;
        Start(sortie);
    }

    /// <summary>Launches a sortie of the test's own. No server hears of its start.</summary>
    protected void Start(Sortie sortie)
    {
        sortie.Script.scene = sortie.Script.scene.Length > 0 ? sortie.Script.scene : "FieldWasteland";
        Launch(sortie);
    }

    /// <summary>A field without enemies that is never won; fill it with <see cref="Spawn"/>.</summary>
    protected void StartEmpty(params int[] pilots)
    {
        Start(Endless(), pilots);
    }

    /// <summary>Puts a monster on the field. One that does not think stands still.</summary>
    protected MonsterUnit Spawn(int monsterID, float x = 20, float z = 0, bool thinks = false, Camp camp = Camp.Evil)
    {
        MonsterUnit? monster = null;
        var point = new ChuguaiData.Monsters.BornPoint { monsterID = monsterID, camp = camp };
        var entrance = new StartMovieData { BornAction = StartMovieType.None };
        var properties = Level.GetMonsterGongshi(monsterID)!;
        Units.LoadMonster(point, "", new(x, Battle.groundY, z), properties, entrance, made => monster = made, camp);
        Until(() => monster is not null);
        monster!.isCreating = false;
        monster.isActive = true;
        monster.Show();
        if (!thinks)
            monster.aiManager.DisableAI(this, false);
        Until(() => !monster.isInvincible);
        return monster;
    }

    /// <summary>Takes exactly this much HP, by a hit of the controlled pilot unless another is named.</summary>
    protected static void Hurt(BaseUnit victim, int damage, BaseUnit? by = null) => Strike(by ?? Pilot, victim, damage);

    /// <param name="certain">A chance that the attacker, or <paramref name="of"/>, has for good. The hit then goes by the formula.</param>
    protected static void Strike(BaseUnit attacker, BaseUnit victim, int damage = 1, string? certain = null, BaseUnit? of = null)
    {
        if (certain is not null)
            (of ?? attacker).propertys.AddProperty(certain, 100);
        var hit = new DamageEffect.DamageEffectData { sourceUnit = attacker, sourceData = new SourceData() };
        hit.directDamage = certain is null;
        hit.SetPower(attacker.propertys, new InjuryData { extraAttack = damage });
        DamageEffect.Deal(hit, victim);
    }

    /// <summary>Gives a unit more life than any fight of the tests takes.</summary>
    protected static T Toughen<T>(T unit) where T : BaseUnit
    {
        unit.HPData.AddMaxHp(10_000_000);
        unit.HPData.Reset();
        return unit;
    }

    protected static IEnumerable<T> Everywhere<T>() where T : Component => World.Roots.SelectMany(root => root.GetAllBelow<T>());

    protected static bool IsHeard(string cue) => Game.instance.criManager.Node.GetAllBelow<SoundSource>()
        .Any(source => source.Status == SoundStatus.Playing && source.CueName.StartsWith(cue, StringComparison.Ordinal));

    protected static int Lost(BaseUnit unit) => unit.HPData.MaxHP - unit.HPData.HP;

    /// <summary>Gives the unit a free main skill of the test's own, which hits with its whole attack.</summary>
    protected static Skill Lend(BaseUnit unit, GameAction? action, SkillEffectData? row = null)
    {
        const int Id = 9900, ActionId = 9901;
        row ??= new();
        (row.ID, row.action) = (ActionId, action);
        Define(row);
        Define(new TrunkSkillData
        {
            ID = Id,
            TrunkSkillType = TrunkSkillType.Active,
            SkillActionEffect = action is null ? 0 : ActionId,
            SkillAggRatio = [1],
        });
        unit.skillManager.RemoveSkillByID(Id);
        unit.skillManager.CreateSkills([Id]);
        return (Skill)unit.skillManager.GetSkillByID(Id)!;
    }

    /// <summary>Lets the pilots fight by themselves until the battle is decided.</summary>
    protected LevelStatus FightItOut(float seconds = 300)
    {
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Until(() => Level.IsOver, seconds);
        return Level.levelStatus;
    }

    protected void Leave()
    {
        var ending = Game.instance.Run(Battle.EndBattle());
        Until(() => ending.IsDone);
    }

    private void Launch(Sortie sortie)
    {
        var launch = Game.instance.Run(Battle.Open(sortie));
        Until(() => launch.IsDone && Level.levelStatus != LevelStatus.Preparing);
    }
}
