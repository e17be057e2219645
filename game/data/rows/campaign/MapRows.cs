namespace Tideward.Data;

/// <summary>A map that a stage is played on.</summary>
public sealed class NavData : BaseData
{
    /// <summary>The template with the map's plan.</summary>
    [AssetName] public string prefabCheckerName = "";
    public MapType strategyMapType;

    /// <summary>Stories, 0 for none.</summary>
    public int beforeBattleDialog;
    public int beforeDeployDialog;
    public int afterDeployDialog;
    public int afterBattleDialog;
}

/// <summary>The one way to win and the one way to lose that belong to a kind of map, besides scripted ends.</summary>
public sealed class MapTypeData : BaseData
{
    public MapType MapType;
    public MapWinCondition WinCondition;
    public MapFailCondition FailCondition;

    /// <summary>What the player reads of the way to win, where the usual words of the condition would mislead her.</summary>
    [RefersTo(typeof(TextOfMapData))] public int WinText;
}

/// <summary>A piece that walks on maps by itself. Distances are in the cells of a plan.</summary>
public sealed class ChessData : BaseData
{
    /// <summary>The picture of a piece that brings no battle; others take their enemy's.</summary>
    [AssetName] public string Icon = "";
    public float BasicSpeed;
    public float LookRange;
    public float LookConeAngle;

    /// <summary>A share of <see cref="LookRange"/>.</summary>
    public float WarningRange;
    [AssetName] public string BehaviorTreePath = "";
    public int ShowArrow;
}

/// <summary>Ties a piece to a battle. Maps name their battles themselves.</summary>
public sealed class MapChessLinkBattleData : BaseData
{
    public int MapID;
    public string ChessName = "";
    public int ChessNumber;
    public string ChessBattleType = "";
    public int DifficultLevel;
    public int ChessType;
}

/// <summary>Something that affects a squad or a piece on a map.</summary>
public sealed class NavBuffData : BaseData
{
    public string Description = "";
    public SameBuffType SameBuffType;
    public NavBuffType NavBuffType;

    /// <summary>In seconds of map time; 0 lasts until it is taken away.</summary>
    public int ConsistTime;
    public float[] Params = [];
}

/// <summary>Help that a squad can call for on a map.</summary>
[LocalizedName]
public sealed class MapSkillData : BaseData
{
    /// <summary>The template that says what it does there.</summary>
    [AssetName] public string SkillName = "";
    [Localized] public string SkillDescribe = "";
    [AssetName] public string SkillIcon = "";

    /// <summary>Its cooldown, in seconds of walking.</summary>
    public int SkillCoolDown;
}
