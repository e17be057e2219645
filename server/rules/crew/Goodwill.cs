namespace Tideward.Server;

/// <summary>How fond a pilot is of the player, and what the pilot gives in return. Points are counted within the level.</summary>
internal static class Goodwill
{
    public static int PointsOf(ProtoGirl pilot, Goods gift)
    {
        var item = Refusal.UnlessRow<ItemData>(gift.Id);
        Refusal.If(item is not { ItemType: ItemType.GoodwillGift, UsedGetPara: [> 0, ..] }, ErrorCode.ItemTypeError);
        var isLiked = Refusal.UnlessRow<GirlData>(pilot.Id).Likes(item.Gift);
        return (int)MathF.Round(item.UsedGetPara[0] * gift.Count * (isLiked ? 1 + Settings.LikedGiftBonus : 1));
    }

    public static void Gain(Player player, ProtoGirl pilot, int points)
    {
        var levels = DatasManager.DataUtils.GetGoodwillData(pilot.Id);
        pilot.GoodwillExp += points;
        while (levels[pilot.GoodwillLevel].GoodwillPoints is > 0 and var needed && pilot.GoodwillExp >= needed)
        {
            pilot.GoodwillExp -= needed;
            Reward(player, pilot, levels[++pilot.GoodwillLevel]);
        }

        if (levels[pilot.GoodwillLevel].GoodwillPoints == 0)
            pilot.GoodwillExp = 0;
    }

    /// <summary>The page shows each reward as the pilot's bar passes its level, so the answer does not show them again.</summary>
    private static void Reward(Player player, ProtoGirl pilot, GoodwillData level)
    {
        pilot.ActiveBirth |= level.GoodwillRewardType == GoodwillRewardType.BirthdayWish;
        var goods = (level.GoodwillRewardType, level.GoodwillRewardPara) switch
        {
            (GoodwillRewardType.RewardItem, var pairs) => Goods.In(pairs),
            (GoodwillRewardType.UnlockVoice or GoodwillRewardType.BirthdayWish, [var item, ..]) => [new(item, 1)],
            _ => [],
        };
        foreach (var gift in goods)
            player.Stow(gift);
    }
}
