using ProtoBuf;

namespace Tideward.Data;

/// <summary>A running stage map as it is saved on this machine. An empty one stands for no saved state.</summary>
[ProtoContract]
public sealed class ProtoNavSceneData
{
    [ProtoMember(1)] public NavMapProtoBufData navMapData { get; set; }
    [ProtoMember(2)] public NavCameraProtoBufData navCameraProtoBufData { get; set; }
    [ProtoMember(3)] public List<NavStatisticsProtoBufData> navStatisticsDatas { get; set; } = [];
    [ProtoMember(4)] public List<MapBattleData> mapBattleDatas { get; set; } = [];
    [ProtoMember(10)] public List<NavPlayerProtoBufData> navPlayerDatas { get; set; } = [];
    [ProtoMember(11)] public List<NavAIProtoBufData> navAIDatas { get; set; } = [];
    [ProtoMember(12)] public List<NavTriggerData> navTriggerDatas { get; set; } = [];
    [ProtoMember(13)] public List<NavEventData> navEventDatas { get; set; } = [];
    [ProtoMember(14)] public List<NavTriggerOnceData> navTriggerOnceDatas { get; set; } = [];
    [ProtoMember(20)] public List<NavBombAreaData> navBombAreaDatas { get; set; } = [];

    /// <summary>What is left of every pilot, also of the harm that no battle did; the story's by their negated rows.</summary>
    [ProtoMember(21)] public Dictionary<int, ProtoGirlBattleStatus> girlsStatus { get; set; } = [];

    /// <summary>Where squads met enemies, as pairs of x and z.</summary>
    [ProtoMember(23)] public List<float> meetings { get; set; } = [];

    /// <summary>The skills that the player has taken along, their cooldowns, and those under way.</summary>
    [ProtoMember(24)] public List<int> skills { get; set; } = [];
    [ProtoMember(25)] public List<float> skillsReadyAt { get; set; } = [];
    [ProtoMember(26)] public List<NavSkillProtoBufData> navSkillDatas { get; set; } = [];

    /// <summary>Of each squad, also of those that have left the map.</summary>
    [ProtoMember(27)] public List<NavWalkedWay> walkedWays { get; set; } = [];
}

/// <summary>The way that a squad has walked, as pairs of x and z.</summary>
[ProtoContract]
public sealed class NavWalkedWay
{
    [ProtoMember(1)] public int squad { get; set; }
    [ProtoMember(2)] public List<float> places { get; set; } = [];
}

/// <summary>
/// The route that a squad was given before the start of a stage, which is offered again the next time: three numbers for each
/// stop, and the piece that is followed there or -1.
/// </summary>
[Serializable]
public sealed class NavTargetData
{
    public int uniqueIndex;
    public float[] points = [];
    public int[] lockedAIUniqueIndexs = [];
}

/// <summary>
/// Whose map it is, and its clock. A save is resumed only when user, stage and <c>Ticks</c> (the run's code) all match.
/// </summary>
[ProtoContract]
public struct NavMapProtoBufData
{
    [ProtoMember(1)] public long userIndex { get; set; }
    [ProtoMember(2)] public int stageIndex { get; set; }
    [ProtoMember(3)] public float navTimeScale { get; set; }
    [ProtoMember(4)] public float navTime { get; set; }
    [ProtoMember(5)] public int maxUniqueIndex { get; set; }
    [ProtoMember(6)] public int playerIndex { get; set; }
    [ProtoMember(7)] public int selectedNavPlayerIndex { get; set; }
    [ProtoMember(8)] public string? Ticks { get; set; }

    /// <summary>Whether the player had stopped the map.</summary>
    [ProtoMember(9)] public bool isStopped { get; set; }
}

/// <summary>
/// The map camera: orthographic size, position (x and z in a list of two floats), obstacle edge and scale, the overview flag
/// and the area shown.
/// </summary>
[ProtoContract]
public struct NavCameraProtoBufData
{
    [ProtoMember(1)] public float cameraSize { get; set; }
    [ProtoMember(2)] public List<float>? cameraPosition { get; set; }
    [ProtoMember(3)] public int obstacleEdge { get; set; }
    [ProtoMember(4)] public float obstacleScale { get; set; }
    [ProtoMember(5)] public bool overall { get; set; }
    [ProtoMember(6)] public int areaIndex { get; set; }
}

/// <summary>
/// Statistics of one finished battle on the map (time, enemies killed, highest damage, skills cast, scene, rewards shown, and whether
/// a squad has lost it by itself, or she at the helm).
/// </summary>
[ProtoContract]
public struct NavStatisticsProtoBufData
{
    [ProtoMember(1)] public float time { get; set; }
    [ProtoMember(2)] public int enemyKilledNum { get; set; }
    [ProtoMember(3)] public int maximumDamage { get; set; }
    [ProtoMember(4)] public int skillCastTimes { get; set; }
    [ProtoMember(5)] public float sceneIndex { get; set; }
    [ProtoMember(6)] public List<ProtoViewItem>? protoViewItems { get; set; }
    [ProtoMember(7)] public bool isLostAlone { get; set; }
    [ProtoMember(8)] public bool isLostAtHelm { get; set; }
}

/// <summary>
/// One battle started from the map. <c>isBattleWin</c> is <see cref="Unfought"/> until it has a result, and says then how it ended.
/// </summary>
[ProtoContract]
public sealed class MapBattleData
{
    public const int Unfought = 0, Won = 1, Lost = 2;

    /// <summary>The player has left it.</summary>
    public const int BrokenOff = 3;

    [ProtoMember(1)] public int battleIndex { get; set; }
    [ProtoMember(2)] public int isBattleWin { get; set; }
    [ProtoMember(3)] public string sceneName { get; set; } = "";
    [ProtoMember(4)] public int sceneMusic { get; set; }
    [ProtoMember(5)] public float enemyBuffvalues { get; set; }
    [ProtoMember(6)] public float playerBuffvalues { get; set; }
    [ProtoMember(7)] public int enemyIndex { get; set; }
}

/// <summary>A player team on the map.</summary>
[ProtoContract]
public struct NavPlayerProtoBufData
{
    [ProtoMember(1)] public int uniqueIndex { get; set; }
    [ProtoMember(2)] public List<float>? position { get; set; }
    [ProtoMember(3)] public float eyeRotation { get; set; }
    [ProtoMember(4)] public List<NavBuffProtoBufData>? buffs { get; set; }
    [ProtoMember(5)] public int curBulletNumber { get; set; }
    [ProtoMember(6)] public float skillCurCD { get; set; }
    [ProtoMember(7)] public List<float>? points { get; set; }
    [ProtoMember(8)] public List<int>? lockedAIUniqueIndexs { get; set; }
    [ProtoMember(9)] public bool beChased { get; set; }
    [ProtoMember(10)] public bool procedureMove { get; set; }

    /// <summary>The stops that lie behind it, as <see cref="points"/> and the pieces among them.</summary>
    [ProtoMember(11)] public List<float>? passedPoints { get; set; }
    [ProtoMember(12)] public List<int>? passedPieces { get; set; }

    /// <summary>Its only stop is where the player has tapped, and the next tap replaces that.</summary>
    [ProtoMember(13)] public bool isSentByTap { get; set; }

    /// <summary>The moment of map time until which it waits for help.</summary>
    [ProtoMember(14)] public float leavesAt { get; set; }
}

/// <summary>An enemy on the map. Its behaviour variables lie in five parallel lists, one entry each per variable.</summary>
[ProtoContract]
public struct NavAIProtoBufData
{
    [ProtoMember(1)] public int navAgentType { get; set; }
    [ProtoMember(2)] public string? agentName { get; set; }
    [ProtoMember(3)] public int uniqueIndex { get; set; }
    [ProtoMember(4)] public List<float>? position { get; set; }
    [ProtoMember(5)] public float eyeRotation { get; set; }
    [ProtoMember(6)] public int index { get; set; }
    [ProtoMember(7)] public int customIndex { get; set; }
    [ProtoMember(8)] public int navOutcomeType { get; set; }
    [ProtoMember(9)] public List<NavBuffProtoBufData>? buffs { get; set; }
    [ProtoMember(10)] public int nextWayPoint { get; set; }
    [ProtoMember(11)] public int targetIndex { get; set; }
    [ProtoMember(12)] public List<string>? sharedVariablesName { get; set; }
    [ProtoMember(13)] public List<string>? sharedVariablesType { get; set; }
    [ProtoMember(14)] public List<int>? sharedVariablesInt { get; set; }
    [ProtoMember(15)] public List<float>? sharedVariablesFloat { get; set; }
    [ProtoMember(16)] public List<string>? sharedVariablesString { get; set; }
    [ProtoMember(17)] public float curHP { get; set; }

    /// <summary>The moments of map time until which it waits where it is, and at which it begins to act.</summary>
    [ProtoMember(18)] public float leavesAt { get; set; }
    [ProtoMember(19)] public float startsAt { get; set; }

    /// <summary>How fast its eye was turning, and where to.</summary>
    [ProtoMember(20)] public float scanSpeed { get; set; }
    [ProtoMember(21)] public float scanGoal { get; set; }

    /// <summary>Whether it has noticed a squad.</summary>
    [ProtoMember(22)] public bool exclamatoryed { get; set; }
}

/// <summary>A buff on a team or agent: its index and the map time at which it started.</summary>
[ProtoContract]
public struct NavBuffProtoBufData
{
    [ProtoMember(1)] public int index { get; set; }
    [ProtoMember(2)] public float startTime { get; set; }
}

/// <summary>The state of one map trigger, in the order of the map's triggers.</summary>
[ProtoContract]
public struct NavTriggerData
{
    [ProtoMember(1)] public bool occupied { get; set; }
    [ProtoMember(2)] public float curLatency { get; set; }
    [ProtoMember(3)] public float floatRegister { get; set; }
    [ProtoMember(4)] public int intRegister { get; set; }
}

/// <summary>The state of one map event, in the order of the map's events.</summary>
[ProtoContract]
public struct NavEventData
{
    [ProtoMember(1)] public bool on { get; set; }
    [ProtoMember(2)] public float workingTime { get; set; }
    [ProtoMember(3)] public bool mute { get; set; }
}

/// <summary>Whether a one-shot trigger has fired, in the order of the map's one-shot triggers.</summary>
[ProtoContract]
public struct NavTriggerOnceData
{
    [ProtoMember(1)] public bool worked { get; set; }
}

/// <summary>A spot on which something falls: the time since it was marked, and its place (x, z).</summary>
[ProtoContract]
public struct NavBombAreaData
{
    [ProtoMember(1)] public float timer { get; set; }
    [ProtoMember(2)] public List<float>? position { get; set; }
}

/// <summary>A skill that was called for: its row, the time since then, and its place (x, z).</summary>
[ProtoContract]
public struct NavSkillProtoBufData
{
    [ProtoMember(1)] public int index { get; set; }
    [ProtoMember(2)] public float timer { get; set; }
    [ProtoMember(3)] public List<float>? position { get; set; }
}
