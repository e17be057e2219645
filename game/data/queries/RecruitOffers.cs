namespace Tideward.Data;

/// <summary>The recruits of ten that are on offer for a time, and what a recruit has brought.</summary>
public static class RecruitOffers
{
    private const int FirstRoundText = 10010643;
    private const int NamedRounds = 8;

    extension(DataTools)
    {
        /// <summary>The server tells of an offer before the player comes to it, and it may have ended since.</summary>
        public static IEnumerable<ProtoTenRecruitConfig> OffersOf(RecruitActivityType type) =>
            DataCenter.Data.ProtoTenRecruitConfig.Values.Where(
                offer => offer.RecruitActivityType == type && DataTools.JudgeProtoTenRecruitConfigIsOpen(offer));

        public static ProtoTenRecruitConfig? GetProtoTenRecruitConfig(RecruitActivityType type) =>
            DataTools.OffersOf(type).FirstOrDefault();

        /// <param name="tenRecruitID">As the rounds of the offer name it.</param>
        public static ProtoTenRecruitConfig? GetProtoTenRecruitConfig(int tenRecruitID) =>
            DataCenter.Data.ProtoTenRecruitConfig.Values.FirstOrDefault(offer => offer.LibraryID == tenRecruitID);

        /// <summary>The round after a number of rounds. The last row stands for all later ones.</summary>
        public static TenRecruitData? GetTenRecruitData(ProtoTenRecruitConfig config, int times)
        {
            var round = Math.Min(DataTools.GetSystemId("十连招募奖励最大回数"), times);
            return Array.Find(
                DatasManager.Gets<TenRecruitData>(), row => row.TenRecruitTime == round && row.TenRecruitID == config.LibraryID);
        }

        public static bool JudgeProtoTenRecruitConfigIsOpen(ProtoTenRecruitConfig config) =>
            Timestamps.IsOnOffer(DataCenter.Data.UTCServerTime, config.AndOpenTime, config.AndCloseTime);

        public static bool JudgeAnniversaryActivityOpen() => OpenOffer(RecruitActivityType.FreeTenRecruit) is not null;

        /// <summary>Whether one pilot could be called by letter.</summary>
        public static bool HasLetter() => OpenOffer(RecruitActivityType.TenRecruit) is { } offer
            && DatasManager.Gets<TenRecruitData>().FirstOrDefault(round => round.TenRecruitID == offer.LibraryID)
                is { OnceCost: [var letter, var count, ..] }
            && DataTools.GetItemNum(letter) >= count;

        public static bool JudgeAnniversaryCanRecruit() =>
            DataTools.JudgeAnniversaryActivityOpen() && DataCenter.Data.protoDailyFlag is { FreeTenRecruitTimes: 0 };

        /// <summary>How many prizes a capsule machine holds.</summary>
        public static int GetTotalGachaNum(int randomID) =>
            DatasManager.Gets<GacyaLibraryData>().Where(prize => prize.GacyaLibraryID == randomID).Sum(prize => prize.ItemAmount);

        /// <summary>"The first round" for 0, and so on; from the ninth on they share one text.</summary>
        public static string GetLimitRecruitTimesChinaStr(int times) =>
            DataTools.GetLanguageString(FirstRoundText + (times is >= 0 and < NamedRounds ? times : NamedRounds));

        /// <summary>Whether the last answer brought a pilot who was already aboard.</summary>
        public static bool JudgetIsHaveGirl(int girlId) =>
            DataCenter.Data.protoView.Any(award => award.Num == 0 && DataTools.PilotOf(award.Id)?.ID == girlId);

        /// <summary>The pilot whom an item brings; null for any other item.</summary>
        public static GirlData? PilotOf(int itemId) =>
            DatasManager.TryGet1<ItemData>(itemId) is { UsedGetType: UsedGetType.GetPilot, UsedGetPara: [var pilot, ..] }
                ? DatasManager.Get<GirlData>(pilot)
                : null;
    }

    /// <summary>From the tables, as the server lists its offers only to a player who is at the ports.</summary>
    private static TenRecruitTimeData? OpenOffer(RecruitActivityType type) => Array.Find(
        DatasManager.Gets<TenRecruitTimeData>(),
        offer => offer.RecruitActivityType == type
            && Timestamps.IsOnOffer(DataCenter.Data.UTCServerTime, offer.AndOpenTime, offer.AndCloseTime));
}
