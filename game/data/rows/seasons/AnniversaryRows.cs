namespace Tideward.Data;

/// <summary>What is said in a room on the anniversary.</summary>
public sealed class Anniversary1thChatData : BaseData
{
    [TextId] public string Chat = "";

    /// <summary>The figure of the player's history that the line names; empty for none.</summary>
    public string Guide = "";

    /// <summary>Who in the room says it, from 1.</summary>
    public int Parameter;

    [RefersTo(typeof(GirlSkinData))] public int TalkGirlSkinID;
    public string TalkGirlSpine = "";
}

/// <summary>A room through which the anniversary walks.</summary>
public sealed class Anniversary1thTaskData : BaseData
{
    public int RoomID;
    [Localized] public string RoomName = "";

    /// <summary>Its first and last line.</summary>
    [RefersTo(typeof(Anniversary1thChatData))] public int[] TaskChat1 = [];

    public string[,] TaskSpine = { };
}
