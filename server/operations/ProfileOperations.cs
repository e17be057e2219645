/*
 * Keeps the player's profile: name, birthday, guide progress, background, title and redeemed
 * codes, along with the ping and some read-only views. The setters validate first and then write
 * to player.Profile without sending anything themselves, as changed records travel with the
 * answer. Titles that ItemOperations adds to the profile are the ones SetPlayerTitle accepts here.
 * The views build fresh messages from the tables, Career and Rankings.
 */
namespace Tideward.Server;

/// <summary>The keep-alive, and what the player says about herself.</summary>
[Operations]
internal static class ProfileOperations
{
    private const int PingSeconds = 10;
    /// <summary>
    /// The group comes from the client and becomes a key of Guides, so this bound limits the record
    /// to 1000 entries.
    /// </summary>
    private const int HighestGuideGroup = 999;

    /// <summary>
    /// This is also how the client learns what time has changed, since every answer carries all changed records.
    /// </summary>
    public static void Ping(Player player) =>
        player.Send(
            new ProtoPang { ServerTime = player.Now.Milliseconds, Timezone = player.Now.Zone, DelaySeconds = PingSeconds });

    /// <summary>The first name and the first change of it are free.</summary>
    public static void SetPlayerNickName(Player player, RequestOperation request)
    {
        var (profile, name) = (player.Profile, request.Str_1 ?? "");
        Refusal.If(name.Length is 0 or > Nicknames.LongestName, ErrorCode.IllegalLength);
        Refusal.If(name.Any(Nicknames.IsForbidden), ErrorCode.IllegalCharacter);
        // Checked before the payment, so that an unchanged name costs nothing.
        Refusal.If(name == profile.Name, ErrorCode.NickNameExists);

        // Despite its name, the flag is true once the free change is used up.
        if (profile.IsFreeChangedName)
            player.Pay(Settings.RenameCost, ErrorCode.ChangeNameItemNotEnough);
        // Must run before the next line. With both flags false, the first naming leaves this one
        // false, the second sets it, and the third pays. In the other order the second would
        // already cost.
        profile.IsFreeChangedName = profile.IsPlayerInfoComplete;
        profile.IsPlayerInfoComplete = true;
        profile.Name = name;
    }

    public static void SetPlayerBirthday(Player player, RequestOperation request)
    {
        // ActiveBirth is set below with the date, so a birthday can be given only once.
        Refusal.If(player.Profile.ActiveBirth, ErrorCode.BirthdayNotModify);
        Refusal.If(!DateTime.TryParse(request.Str_1, out var birthday), ErrorCode.BirthdayError);
        player.Profile.BirthDay = birthday.Date;
        player.Profile.ActiveBirth = true;
    }

    public static void SaveGuide(Player player, RequestOperation request)
    {
        var guides = player.Profile.Guides;
        var group = request.I32_1;
        var step = request.I32_2;
        Refusal.If(group is < 0 or > HighestGuideGroup || step < 0, ErrorCode.ParamError);
        // Progress never goes back: with step 5 stored, a late report of 3 leaves 5. A group not
        // seen before counts as 0.
        guides[group] = Math.Max(guides.GetValueOrDefault(group), step);
    }

    public static void SetBgGirl(Player player, RequestOperation request) =>
        player.Profile.BgGirlId = player.All<ProtoGirl>().Require(request.I32_1).Id;

    /// <summary>0 is the background that everybody starts with.</summary>
    public static void ChangeCG(Player player, RequestOperation request) =>
        player.Profile.BgId = request.I32_1 == 0 ? 0 : player.All<ProtoCG>().Require(request.I32_1).Id;

    public static void SetPlayerTitle(Player player, RequestOperation request)
    {
        var title = Refusal.UnlessRow<BountyLevelData>(request.I32_1);
        // A bounty title is earned by the bounty the player has when she puts it on. Other titles
        // must be in Profile.Titles.
        var isEarned = title.TitleType == TitleType.BountyTitle && player.CountOf(ItemIds.Bounty) >= title.Bouty;
        Refusal.If(!isEarned && !player.Profile.Titles.Contains(title.ID), ErrorCode.NotTitle);
        player.Profile.PlayerTitle = title.ID;
    }

    public static void GetPlayerInfo(Player player) => player.Send(DatasManager.Gets<PlayerInfoData>().Select(row =>
        new ProtoPlayerInfo { Id = row.DisplayType, ConfigId = row.ID, Count = Career.Figure(player, row.DisplayType) }));

    public static void GetHistoryView(Player player) =>
        player.Send(new ProtoHistoryView { HistoricalRecordDatas = Career.History(player) });

    public static void GetGiftByCode(Player player, RequestOperation request)
    {
        // Narrow shifts a wide sign by a fixed distance, so 'Ａ' (U+FF21) becomes 'A' (U+0041).
        // Trim then also removes wide spaces at the ends, which Narrow leaves alone. The
        // comparison that follows is case-sensitive.
        var written = string.Concat((request.Str_1 ?? "").Select(Narrow)).Trim();
        var gift = DatasManager.Gets<GiftCodeData>().FirstOrDefault(row => row.Code == written)
            ?? throw new Refusal(ErrorCode.CodeInvalid);
        // Add tests and records in one step: it returns false when the gift was already taken.
        Refusal.If(!player.Ledger.GiftCodes.Add(gift.ID), ErrorCode.CodeAgainGet);
        foreach (var goods in Goods.In(gift.Goods))
            player.Receive(goods);
    }

    public static void GetRanking(Player player, RequestOperation request)
    {
        var rows = Rankings.Of(player, request.I32_1, request.I32_2);
        // Only the ranking by might is also passed to Notice, and before the rows are sent.
        if (request.I32_1 == Rankings.Might)
            Rankings.Notice(player, rows);
        player.Send(rows);
    }

    /// <summary>A Chinese input method may write letters and digits as wide as its own signs.</summary>
    private static char Narrow(char sign) => sign is >= '！' and <= '～' ? (char)(sign - '！' + '!') : sign;
}
