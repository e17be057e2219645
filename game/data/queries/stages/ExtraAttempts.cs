using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>
/// One more attempt for today. At a pilot's stories and in the dungeons each costs more diamonds than the last, up to a cap.
/// </summary>
public static class ExtraAttempts
{
    private const int StoryStep = 10;

    public static int StoriesPerDay => GetSystemId("每日角色列传次数");

    public static int DungeonsPerDay => GetSystemId("个人副本每日限制次数");

    private static int LowestPrice => GetSystemId("个人副本重置花费钻石数量min");

    public static bool IsStoryOffered(ProtoPlayer player) => StoriesBought(player) < GetSystemId("角色列传每日最大重置次数");

    /// <param name="player">Who wants to hear it.</param>
    /// <param name="tickets">Those that the player has are taken first.</param>
    public static Goods StoryPrice(ProtoPlayer player, int tickets) =>
        tickets > 0 ? new(ItemIds.StoryTicket, 1) : Price(StoryStep, StoriesBought(player));

    public static Goods DungeonPrice(ProtoPlayer player) =>
        Price(LowestPrice, player.MaxPersonalCopyDailyCount - DungeonsPerDay);

    /// <summary>On the supply days all cost the same.</summary>
    public static Goods WeekdayPrice(int count) => Goods.Diamonds(GetSystemId("曜日副本购买挑战次数价格") * count);

    private static int StoriesBought(ProtoPlayer player) => player.MaxPersonalStoryDailyCount - StoriesPerDay;

    private static Goods Price(int step, int bought) =>
        Goods.Diamonds(Math.Clamp(step * (bought + 1), LowestPrice, GetSystemId("个人副本重置花费钻石数量max")));
}
