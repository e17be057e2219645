using ProtoBuf;

namespace Tideward.Data;

/// <summary>The answer of the chat service: new messages and the chat server's clock.</summary>
[ProtoContract]
public sealed class ChatResponse
{
    [ProtoMember(1)] public List<ProtoChatMessage> chats { get; set; } = [];
    [ProtoMember(2)] public long chatServerTime { get; set; }
}

/// <summary>One chat line, with the pilot or the piece that it shares, if any.</summary>
[ProtoContract]
public sealed class ProtoChatMessage
{
    [ProtoMember(1)] public string ChatMessageId { get; set; } = "";
    [ProtoMember(2)] public ChatChannels ChatType { get; set; }
    [ProtoMember(3)] public NoticeTypes NoticeType { get; set; }
    [ProtoMember(4)] public long FromId { get; set; }
    [ProtoMember(5)] public string FromName { get; set; } = "";
    [ProtoMember(6)] public int BountyPoint { get; set; }
    [ProtoMember(7)] public string UnionId { get; set; } = "";
    [ProtoMember(8)] public long ToId { get; set; }
    [ProtoMember(9)] public string ToName { get; set; } = "";
    [ProtoMember(10)] public int ToBountyPoint { get; set; }
    [ProtoMember(11)] public string Content { get; set; } = "";
    [ProtoMember(12)] public long SendTime { get; set; }
    [ProtoMember(13)] public ProtoWidget? Widget { get; set; }
    [ProtoMember(14)] public ProtoGirl? Girl { get; set; }
    [ProtoMember(15)] public string Param1 { get; set; } = "";
    [ProtoMember(16)] public string Param2 { get; set; } = "";
    [ProtoMember(17)] public string Param3 { get; set; } = "";
    [ProtoMember(18)] public int ItemId { get; set; }
    [ProtoMember(19)] public int IconID { get; set; }
}

/// <summary>Where a chat line is shown.</summary>
public enum ChatChannels : byte
{
    Notice = 0,
    World = 1,
    Union = 2,
    Private = 3,
}

/// <summary>What a system line in the chat announces.</summary>
public enum NoticeTypes
{
    None = 0,
    WidgetDevelop = 1,
    WidgetDrop = 2,
    GirlDevelop = 3,
    GirlStarLevelUp = 4,
}
