using ProtoBuf;

namespace Tideward.Data;

/// <summary>A pilot's bubble state in the base. <c>Id</c> is the pilot's id.</summary>
[ProtoContract]
public sealed class ProtoGirlBubble : ProtoBase, IStoredRecord
{
    public static string TableName => "girlbubblestep";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Step { get; set; }
    [ProtoMember(3)] public BubbleProcessStatus Status { get; set; }
    [ProtoMember(4)] public int RefreshNum { get; set; }
    [ProtoMember(5)] public Dictionary<int, int> RandomBubbleDic { get; set; } = [];
    [ProtoMember(6)] public BubbleInfo? BubbleInfo { get; set; }
    [ProtoMember(7)] public int TodayEnergyCost { get; set; }
    [ProtoMember(8)] public int TodayExpedition { get; set; }
    [ProtoMember(9)] public long TimeFlag { get; set; }
    [ProtoMember(10)] public List<int> UnlockSlots { get; set; } = [];
}

/// <summary>How far a pilot's bubble has come.</summary>
public enum BubbleProcessStatus : byte
{
    Normal = 0,
    Bubble = 1,
    AlreadyRandom = 2,
    Selected = 3,
    Received = 4,
}

/// <summary>A bubble: its id, the moment from which its reward can be taken, whether it was taken, and its step.</summary>
[ProtoContract]
public sealed class BubbleInfo
{
    [ProtoMember(1)] public int BubbleId { get; set; }
    [ProtoMember(2)] public long CanRecieveTS { get; set; }
    [ProtoMember(3)] public bool IsReceived { get; set; }
    [ProtoMember(4)] public int StepId { get; set; }
}

/// <summary>The answer of collecting all bubbles at once: pilot id to the bubble ids collected.</summary>
[ProtoContract]
public sealed class ProtoQuickCollectBubble : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, List<int>> GirlID2BubbleDic { get; set; } = [];
}
