using ProtoBuf;

namespace Tideward.Data;

/// <summary>A mail with its attachment.</summary>
[ProtoContract]
public sealed class ProtoMail : ProtoBase, IStoredRecord
{
    public static string TableName => "mail";

    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public string Title { get; set; } = "";
    [ProtoMember(3)] public string Content { get; set; } = "";

    /// <summary>"id,count;id,count", for <see cref="Goods.In(ProtoMail)"/>. A piece may add its level and quality.</summary>
    [ProtoMember(4)] public string Attachment { get; set; } = "";

    [ProtoMember(5)] public long CreateTime { get; set; }
    [ProtoMember(6)] public long ExpirationTime { get; set; }
    [ProtoMember(7)] public string SysMailId { get; set; } = "";
    [ProtoMember(8)] public int MailTemplateId { get; set; }

    /// <summary>Who has signed it.</summary>
    [ProtoMember(9)] public string MailTemplateParam1 { get; set; } = "";
    [ProtoMember(10)] public string MailTemplateParam2 { get; set; } = "";
    [ProtoMember(11)] public string MailTemplateParam3 { get; set; } = "";
    [ProtoMember(12)] public bool IsDeleted { get; set; }
    [ProtoMember(13)] public bool IsCharge { get; set; }
    [ProtoMember(220)] public TKMailType MailType { get; set; }
}

/// <summary>Where a mail came from.</summary>
public enum TKMailType
{
    None = 0,
    ShopPurchase = 1,
    System = 2,
    SignInReward = 3,
    NoviceSignInReward = 4,
    AchievementReward = 5,
    CustomerService = 6,
}

/// <summary>A notice (announcement) entry.</summary>
[ProtoContract]
public sealed class ProtoNotice : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public string NoticeName { get; set; } = "";
    [ProtoMember(3)] public string NoticeContent { get; set; } = "";
    [ProtoMember(4)] public int Array { get; set; }
}

/// <summary>A message between players or from the operator: a gift, a charge, a friend request, an award.</summary>
[ProtoContract]
public sealed class ProtoXMessage
{
    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public long CreateAt { get; set; }
    [ProtoMember(3)] public XMessageType MessageType { get; set; }
    [ProtoMember(4)] public string Message { get; set; } = "";
}

/// <summary>What a message between players is about.</summary>
public enum XMessageType
{
    GmGift = 0,
    Charge = 1,
    ChargeReturn = 2,
    RequestAddFriend = 3,
    AgreeRequest = 4,
    RefuseRequest = 5,
    Shield = 6,
    DeleteFriend = 7,
    GiveFriendGift = 8,
    SendATRankAward = 9,
    SendATKillAward = 10,
    SendUpdateOthersInviteMeLst = 11,
}
