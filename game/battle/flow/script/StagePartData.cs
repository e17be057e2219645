namespace Tideward.Battles.Flow;

/// <summary>A stage script: where a battle is fought, what happens in it in which order, and how it is won and lost.</summary>
public sealed partial class StagePartData : BaseData
{
    /// <summary>Shows the tester's panel.</summary>
    public bool isTest;

    /// <summary>On a stage map, the map's scene takes the place of <see cref="scene"/>.</summary>
    public bool useMapScene;

    [AssetName] public string scene = "";
    public string icon = "";
    public string backGroundIcon = "";
    public string titleIcon = "";
    public float sceneWidth = 50;
    public bool playWinAction = true;
    public bool killAllMonstersWhenWin = true;
    public bool isShowLevelState;
    public List<int> unitOnLevelBarIndexs = [];
    public WinCond winCond = WinCond.KillCount;
    public FailedCond failedCond = FailedCond.LeaderDead | FailedCond.TimeUp;
    public int beforeBattleDialog;
    public bool beforeBattleDialogOnlyOnece;
    public int afterBattleDialog;
    public bool afterBattleDialogOnlyOnece;

    /// <summary><see cref="KillNum"/> kills are enough; otherwise every monster of the script must fall.</summary>
    public bool UseKillNum;

    public int KillNum;

    /// <summary>Monsters are named by their born point, counted from 0 through all plans of the script.</summary>
    public int KillIndex;

    /// <summary>Who must reach <see cref="arriveTarget"/>: 0 the pilot under control, else a born point plus one.</summary>
    public int targetRoleId;

    public Target arriveTarget = new();
    public int defendMonsterNum;
    public List<Target> defendTargets = [];
    public List<int> ProtectIndexs = [];

    /// <summary>Seconds; 0 for none.</summary>
    public float timeLimit;

    /// <summary>
    /// The order to the team that clearly wins this fight more often, as <c>./balance orders</c> finds it. A player who sets
    /// out or has lost under another one is told so. None where it hardly matters.
    /// </summary>
    public GroupActionMode bestOrder;

    /// <summary>What this fight teaches, for a player who has lost it.</summary>
    public string lesson = "";

    public bool timePassOnPaused;
    public float playerBuffDelayTime;
    [RefersTo(typeof(BuffData))] public List<int> PlayerBuffs = [];

    /// <summary>How many of the buffs are drawn; 0 gives them all.</summary>
    public int randomPlayerBuffNum;

    public float enemyBuffDelayTime;
    [RefersTo(typeof(BuffData))] public List<int> EnemyBuffs = [];
    public int randomEnemyBuffNum;
    public List<FallNode> FallNodes = [];
    [RefersTo(typeof(MonsterData))] public List<int> PreviewMonsterIDs = [];
    public List<Node> Nodes = [new PlayerBorn(), new CameraLimit(), new Start()];

    [Flags]
    public enum WinCond
    {
        None = 0,
        KillCount = 1,
        KillTarget = 2,
        TimeUp = 4,
        ReachDestination = 8,
        ReachDestination2 = 16,
    }

    [Flags]
    public enum FailedCond
    {
        None = 0,
        LeaderDead = 1,
        TimeUp = 2,
        EnemiesReachDestination = 4,
        ProtectedDead = 8,
    }

    /// <summary>The size of its marker on the map: 0 fodder, 1 normal, 2 special, 3 boss.</summary>
    public int GetStageType() => icon switch
    {
        "" => 1,
        _ when IsBoss() => 3,
        _ when icon.Contains("炮灰") => 0,
        _ when icon.Contains("特殊") && !icon.Contains("普通") => 2,
        _ => 1,
    };

    public bool IsBoss() => titleIcon.Contains("Boss") || titleIcon.Contains("头目");

    /// <summary>A place on the ground, marked by a template with a <see cref="TargetArea"/>.</summary>
    public sealed class Target
    {
        [AssetName] public string prefab = "";
        public Pos pos = new();

        public override string ToString() => $"{prefab} {pos}";
    }

    /// <summary>A designer's note on which born point should drop how much.</summary>
    public sealed class FallNode
    {
        public int Index;
        public int Priority;
        public int itemNum = 1;
    }
}
