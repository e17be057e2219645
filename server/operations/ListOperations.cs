/*
 * Answers the client's list requests by sending the player's records of one type, or what Offers
 * and Guests make of them. No public method takes the request, so there is no argument to check.
 * Where records may be missing or out of date, a method first creates or renews them and then
 * sends, and that order decides what the client sees. Method names must match OperationCode
 * exactly, odd spellings included, because Operations parses them when it builds its table.
 */
namespace Tideward.Server;

/// <summary>
/// The lists that the client fetches once. They must never be refused: the page that asked would wait for ever.
/// </summary>
[Operations]
internal static class ListOperations
{
    public static void GetAllMail(Player player) => player.SendAll<ProtoMail>();

    public static void GetCollectList(Player player) => player.SendAll<ProtoCollect>();

    public static void GetShopList(Player player) => player.SendAll<ProtoShopItem>();

    /// <summary>The client lists only products with a record, so there is one for each product, bought or not.</summary>
    public static void GetChargeList(Player player)
    {
        // RecordOf is called for the record it leaves behind, not for its result. After SendAll, a
        // new record would miss this answer.
        foreach (var product in DatasManager.Gets<RechargeData>())
            FerryCounter.RecordOf(player, product);
        player.SendAll<ProtoCharge>();
    }

    public static void GetRecruitList(Player player) => player.SendAll<ProtoRecruit>();

    public static void GetBuildList(Player player) => player.SendAll<ProtoBuild>();

    public static void GetAchivementList(Player player)
    {
        // Renewed first, so that the list shows the states as they are now.
        Achievements.Renew(player);
        player.SendAll<ProtoAchievement>();
    }

    public static void GetRookieTaskList(Player player)
    {
        // The page is turned before the renewal, so Renew works on the page that is sent.
        Handbook.TurnPage(player);
        Handbook.Renew(player);
        player.SendAll<ProtoRookieTask>();
    }

    public static void GetAreaDailyMissonList(Player player) => player.SendAll<ProtoAreaDailyMission>();

    public static void GetWeeklyMissonList(Player player) => player.SendAll<ProtoWeeklyMission>();

    public static void GetTaskInfoByFunction(Player player) => player.SendAll<ProtoTask>();

    public static void GetActivityList(Player player) => player.SendAll<ProtoActivity>();

    public static void GetWeeklyStageList(Player player)
    {
        // Opened before sending, so the answer includes what Open sets up.
        WeeklyStage.Open(player);
        player.SendAll<ProtoWeeklyStage>();
    }

    public static void GetAnniversaryLoginDatas(Player player) => player.SendAll<ProtoAccumulateLogin>();

    public static void GetGhostMissionList(Player player) => player.SendAll<ProtoGhostMission>();

    public static void GetTechTreeInfo(Player player)
    {
        GuestTalents.Open(player);
        player.SendAll<ProtoTechTree>();
    }

    public static void SuitDevelopGetData(Player player) => player.SendAll<ProtoSuitDevelop>();

    public static void GetCurTenRecruitId(Player player) => Offers.Send(player);

    /// <summary>
    /// Same answer as GetCurTenRecruitId: both codes lead to one message from Offers.
    /// </summary>
    public static void GetCurLimitBuildId(Player player) => Offers.Send(player);

    public static void GetFriendList(Player player) => SendFriends(player, FriendTypes.Friend);

    public static void GetFriendRequestList(Player player) => SendFriends(player, FriendTypes.ByRequest);

    public static void GetFriendShieldList(Player player) => SendFriends(player, FriendTypes.Shield);

    /// <summary>The home page asks every second until it has this record.</summary>
    public static void GetSignInfo(Player player) => player.Send(player.Only<ProtoSignInMonth>());

    /// <summary>
    /// Sends two messages: the relation records, then a card for each. A friend without guest data
    /// has a record but no card, so the second list can be shorter.
    /// </summary>
    private static void SendFriends(Player player, FriendTypes relation)
    {
        // Made a list because both messages go through it.
        var friends = player.All<ProtoFriend>().Where(friend => friend.FriendType == relation).ToList();
        player.Send(friends);
        player.Send(
            friends.Select(friend => Guests.Find(friend.Id)).OfType<GuestData>().Select(guest => Guests.Card(player, guest)));
    }
}
