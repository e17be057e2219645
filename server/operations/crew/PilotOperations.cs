/*
 * Serves requests that develop a single pilot: training, stars, skills, goodwill, the vow,
 * birthday gifts, skins, forms of address and talents. A method looks the pilot up among the
 * player's own, tests the request with Refusal and then changes the pilot in place. In the paid
 * upgrades the order is check, pay, change, so an upgrade that is refused by a check has cost
 * nothing. Where a change bears on strength, Power.Update follows it, and Player.Count records the
 * deed last.
 */
namespace Tideward.Server;

/// <summary>How pilots grow, and what they and the player give each other.</summary>
[Operations]
internal static class PilotOperations
{
    /// <summary>
    /// Limits the number of one item in a request, for training and for gifts alike: 9999 passes
    /// and 10000 is refused. Gifts are tested kind by kind, so their sum may be higher.
    /// </summary>
    private const int MostAtOnce = 9999;

    public static void GirlLevelUp(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var count = request.I32_3;
        Refusal.If(count is < 1 or > MostAtOnce, ErrorCode.ParamError);
        // The item must be on the configured list, because UsedGetPara[0] is read below as
        // training points. For other items the same field holds something else, such as the
        // pilot's id for a recruited pilot.
        Refusal.If(!DataTools.GetSystemDatas<int>("机师升级道具ID").Contains(request.I32_2), ErrorCode.ItemTypeError);
        Refusal.If(player.MechaOf(pilot).IsExpedition, ErrorCode.Expeditioning);
        Refusal.If(player.IsTrained(pilot), ErrorCode.GirlLevelLimit);

        player.Pay(new Goods(request.I32_2, count));
        // Points are the item's first parameter times the count: an item worth 100, used 5 times,
        // trains the pilot by 500.
        player.Train(pilot, Refusal.UnlessRow<ItemData>(request.I32_2).UsedGetPara[0] * count);
        player.Count(Deed.PilotTrained, what: pilot.Id);
    }

    public static void GirlStarUp(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var price = Prices.Star(pilot).ToList();
        // The star limit is not stored here. An empty price list means that there is no further
        // star to buy.
        Refusal.If(price.Count == 0, ErrorCode.StarLevelLimit);
        player.Pay(price);
        // The star is raised before the skills and the power are worked out, since both calls
        // receive the pilot and not the new star level.
        pilot.StarLevel++;
        Crew.LearnSkills(pilot);
        Power.Update(player, pilot);
        player.Count(Deed.PilotStarred, what: pilot.Id);
    }

    public static void GirlSkillLevelUp(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        // A skill that the pilot does not have is refused here. For one she has, the level read
        // now sets the price and is the base for the new level.
        Refusal.If(!pilot.SkillLeveList.TryGetValue(request.I32_2, out var level), ErrorCode.NotExists);
        var price = Prices.Skill(request.I32_2, level).ToList();
        Refusal.If(price.Count == 0, ErrorCode.GirlSkillLevelLimit);
        player.Pay(price);
        pilot.SkillLeveList[request.I32_2] = level + 1;
        Power.Update(player, pilot);
        player.Count(Deed.SkillRaised, what: pilot.Id);
    }

    public static void GoodwillLevelUp(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        // Entries of zero are dropped before the check: 0 of one gift and 3 of another pass as 3,
        // while a lone zero leaves an empty list and is refused, as does a missing dictionary.
        var gifts = Goods.In(request.Int32_Dic ?? []).Where(gift => gift.Count != 0).ToList();
        Refusal.If(gifts.Count == 0 || gifts.Exists(gift => gift.Count is < 0 or > MostAtOnce), ErrorCode.ParamError);
        Refusal.If(pilot.GoodwillLevel >= DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id), ErrorCode.OverTheLimit);
        // Worth depends on the pilot as well as the gift, so the points are added up gift by gift
        // for her.
        var points = gifts.Sum(gift => Goodwill.PointsOf(pilot, gift));
        player.Pay(gifts);
        Goodwill.Gain(player, pilot, points);
        // The gifts are counted twice over: 3 of one kind and 2 of another give 5 for the pilot
        // here, then 3 and 2 under their own ids in the loop.
        player.Count(Deed.GiftGiven, gifts.Sum(gift => gift.Count), pilot.Id);
        foreach (var gift in gifts)
            player.Count(Deed.GoodsGiven, gift.Count, gift.Id);
    }

    /// <summary>A pilot who is asked again has already said yes.</summary>
    public static void GirlWedding(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        if (pilot.Wedding)
            return;

        // The vow needs the same highest goodwill level at which GoodwillLevelUp stops taking
        // gifts. The early return above keeps a married pilot from being paid for again.
        Refusal.If(pilot.GoodwillLevel < DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id), ErrorCode.GoodWillNotEnough);
        player.Pay(Settings.Vow);
        pilot.Wedding = true;
        // The pattern both tests and names the dress. With 0 there is no dress to give, and
        // GetWeddingDress is left as it was.
        if (Refusal.UnlessRow<GirlData>(pilot.Id).WeddingDress is not 0 and var dress)
        {
            player.Receive(new(dress, 1));
            pilot.GetWeddingDress = true;
        }

        Power.Update(player, pilot);
    }

    /// <summary>On the player's birthday, once a year, from pilots who have promised.</summary>
    public static void GetBirthdayPresent(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        // The clock is read once, so the day and the year below come from the same moment.
        var today = player.Now.WallClock;
        Refusal.If(!pilot.ActiveBirth, ErrorCode.BirthdayNotActive);
        Refusal.If(!Birthdays.IsToday(player.Profile.BirthDay, today), ErrorCode.BirthdayNotTime);
        // The year of the last present is kept on the pilot, so each pilot gives her own. A stored
        // year equal to this one is refused, and an earlier one passes.
        Refusal.If(pilot.BirthdayPresentGetYear >= today.Year, ErrorCode.RewardGeted);
        pilot.BirthdayPresentGetYear = today.Year;
        foreach (var gift in Goods.In(Refusal.UnlessRow<GirlData>(pilot.Id).BirthdayGift))
            player.Receive(gift);
    }

    public static void SetGirlSKin(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        Refusal.If(!pilot.Skins.Contains(request.I32_2), ErrorCode.NotSkin);
        pilot.CurrentSKinId = request.I32_2;
    }

    /// <summary>The name by which the pilot calls the player.</summary>
    public static void SetTouchSound(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var unlocks = DatasManager.DataUtils.GetNameUnlockLevel(pilot.Id);
        // The request holds an index into the list of goodwill levels needed. With levels 1, 3 and
        // 5 and a pilot at 3, indexes 0 and 1 are accepted, 2 is still locked and 3 is out of
        // range.
        Refusal.If(request.I32_2 < 0 || request.I32_2 >= unlocks.Length, ErrorCode.ParamError);
        Refusal.If(pilot.GoodwillLevel < unlocks[request.I32_2], ErrorCode.NotSkin);
        pilot.TouchSoundID = request.I32_2;
    }

    /// <summary>
    /// As many of those asked for as conditions and purse allow, one after the other. It is refused only when that is none.
    /// </summary>
    public static void TalentActivate(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var asked = request.Int32_Array ?? [];
        // The length is tested before duplicates are dropped, so repeated ids count towards the
        // limit.
        Refusal.If(asked.Length is 0 or > TalentRewardData.PerLayer, ErrorCode.ParamError);
        Refusal.If(player.Profile.Level < Settings.TalentsFromLevel, ErrorCode.PlayerLevelLimit);
        // Count is used for its effect as well as its result: it calls TryGain for each distinct
        // talent in the order asked. A test that stopped at the first success would leave the rest
        // untried.
        var gained = asked.Distinct().Count(talent => Talents.TryGain(player, pilot, talent));
        Refusal.If(gained == 0, ErrorCode.GirlTalentUnlockNoCondition);
        Power.Update(player, pilot);
        player.Count(Deed.TalentOpened, gained, pilot.Id);
    }
}
