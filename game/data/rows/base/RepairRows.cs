namespace Tideward.Data;

/// <summary>A room that has to be repaired before the base opens, in the order of the rows.</summary>
public sealed class MCVPreTaskData : BaseData
{
    [RefersTo(typeof(MCVRoomData))] public int UnlockRoom;
    [Localized] public string RoomName = "";
    [Localized] public string RoomDesc = "";

    /// <summary>The one that comes before it; -1 for the first.</summary>
    public int UnlockCond;

    /// <summary>Always three rows.</summary>
    [Cost] public int[,] ItemCost = { };

    /// <summary>The stage where each of them drops.</summary>
    [RefersTo(typeof(StageData))] public int[] Stage = [];

    [Goods] public int[,] Award = { };
    [RefersTo(typeof(NormalChatData))] public int[] TaskChat1 = [];
    [RefersTo(typeof(NormalChatData))] public int[] TaskChat2 = [];

    /// <summary>For each of the people there, at most four: her outfit, or -1, and what she does.</summary>
    public string[,] TaskSpine = { };

    public float[,] TaskSpinePos = { };

    /// <summary>The line at which each of them comes in; 0 for those who are there from the start.</summary>
    public int[] TaskSpineJump = [];

    public string[] GirlStand = [];
    public float[] GirlStandPos = [];

    /// <summary>What the pilot says while something is missing, after the repair, and when everything is there.</summary>
    [RefersTo(typeof(NormalChatData))] public int[] GirlStandTalk1 = [];
    [RefersTo(typeof(NormalChatData))] public int[] GirlStandTalk2 = [];
    [RefersTo(typeof(NormalChatData))] public int[] GirlStandTalk3 = [];

    /// <summary>How the room looks afterwards.</summary>
    [Localized] public string After = "";
}
