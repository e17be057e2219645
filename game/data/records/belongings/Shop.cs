using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The player's state of one shop item: purchases so far, when the purchase count resets, likes, and when a gift pack ends.
/// <c>Id</c> is the shop item's row id, <c>ShopId</c> the shop's.
/// </summary>
[ProtoContract]
public sealed class ProtoShopItem : ProtoBase, IStoredRecord
{
    public static string TableName => "shopitem";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int ShopId { get; set; }
    [ProtoMember(3)] public int BuyCount { get; set; }
    [ProtoMember(4)] public long RefreshTime { get; set; }
    [ProtoMember(5)] public int LikeCount { get; set; }
    [ProtoMember(6)] public ObjState State { get; set; }
    [ProtoMember(7)] public long GiftEndTime { get; set; }
}

/// <summary>The like count of a shop item (skin shop).</summary>
[ProtoContract]
public sealed class ProtoShopItemLikeInfo : ProtoBase
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int LikeCount { get; set; }
}

/// <summary>
/// The weekly shop: its current goods list (text, read by the weekly page), when it was last refreshed, the refreshes this
/// period and in total.
/// </summary>
[ProtoContract]
public sealed class ProtoWeeklyShop : ProtoBase, IStoredRecord
{
    public static string TableName => "weeklyShop";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public string WeeklyShopList { get; set; } = "";
    [ProtoMember(3)] public long LastRefreshTime { get; set; }
    [ProtoMember(4)] public int RefreshCount { get; set; }
    [ProtoMember(5)] public int TotalRefreshCount { get; set; }
    [ProtoMember(6)] public ObjState State { get; set; }
}

/// <summary>A recharge pack: purchases in total and since the last reset, and when the count resets.</summary>
[ProtoContract]
public sealed class ProtoCharge : ProtoBase, IStoredRecord
{
    public static string TableName => "charge";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int TotalTimes { get; set; }
    [ProtoMember(3)] public long ResetTime { get; set; }
    [ProtoMember(4)] public int Times { get; set; }
}
