/*
 * Runs voyages on the posts of the player's board, from offer to reward. Accepting checks the
 * crew, marks the post Accepted and settles on it the end time, the success roll and the mecha
 * that left. Completing and cancelling both take such a post: once its time is over either one
 * pays through Finish, while a cancel under way only frees the crew and reopens the post.
 * IsExpedition is set on each mecha at departure and cleared in Return.
 */
namespace Tideward.Server;

/// <summary>Sending crews out for the posts of the deck, and collecting what they bring.</summary>
[Operations]
internal static class VoyageOperations
{
    public static void GetExpeditionMissionList(Player player)
    {
        Board.Fill(player);
        player.SendAll<ProtoExpeditionMission>();
    }

    /// <summary>"Again" names an earlier voyage, which stays as it is. The same post may be on offer once more.</summary>
    public static void AccetpExpeditionMission(Player player, RequestOperation request)
    {
        var post = Board.Find(player, request.I32_1) ?? throw new Refusal(ErrorCode.NotExists);
        var row = Refusal.UnlessRow<ExpeditionMissionData>(post.MissionId);
        var isAgain = post.MissionType == ExpeditionMissionTypes.HistoryMission;
        // A history post skips the status check below, so this search by mission id is what stops
        // the same voyage from running twice.
        var isAnswered = player.All<ProtoExpeditionMission>().Any(other =>
            other.MissionId == row.ID && other.MissionStatus == ExpeditionMissionStatus.Accepted);
        Refusal.If(
            isAnswered || (!isAgain && post.MissionStatus != ExpeditionMissionStatus.NoAccept),
            ErrorCode.ExpeditionMissionAlreadyAccept);
        Refusal.If(Board.Out(player) >= Board.Boats(player), ErrorCode.ExpeditionMissionLimit);

        // Distinct keeps a mecha named twice from filling two places: three names with one
        // repeated give a crew of two. The crew keeps this order, which the Zip calls below rely
        // on.
        var mecha = (request.Str_Array ?? []).Distinct().Select(player.All<ProtoWidgetGroup>().Require).ToList();
        var crew = mecha.ConvertAll(each => player.All<ProtoGirl>().Require(each.GirlId));
        Refusal.If(crew.Count != row.NeedRoleNum, ErrorCode.ExpeditionRoleNumNotEnough);
        var professions = crew.ConvertAll(VoyageOdds.ProfessionOf);
        // Remove takes one match out of the list per demand, so a pilot answers for one place
        // only. A limit of A, A, B against a crew of A, B, C fails at the second A.
        Refusal.If(!row.ProfessionLimit.All(professions.Remove), ErrorCode.ExpeditionProfessionError);
        // One pilot at the limit is enough: with a limit of 30, levels 12, 30 and 5 may go.
        Refusal.If(crew.TrueForAll(pilot => pilot.Level < row.LevelLimit), ErrorCode.NotMorePlayerLevel);
        foreach (var (each, pilot) in mecha.Zip(crew))
        {
            Teams.RefuseIfAway(pilot, each);
            Refusal.If(each.BattleGroupId > 0, ErrorCode.InBattleGroup);
        }

        if (isAgain)
            post = Board.Find(player, row.ID) ?? Board.Add(player, row, ExpeditionMissionTypes.RefreshMission);
        var tech = player.Only<ProtoTechTree>();
        post.MissionStatus = ExpeditionMissionStatus.Accepted;
        post.StartTime = player.Now.Milliseconds;
        post.EndTime = (player.Now + TimeSpan.FromSeconds(VoyageOdds.Seconds(row, crew, tech))).Milliseconds;
        // Drawn at departure and kept on the post. Next gives 0 to 99, so a chance of 25 wins on 0
        // to 24.
        post.IsBigSuccess = player.Dice.Next(100) < VoyageOdds.Chance(row, crew, tech);
        post.WidgetGroups = mecha.Zip(crew).ToDictionary(
            pair => pair.First.Id, pair => new ProtoGirlLevelInfo { Level = pair.Second.Level, Exp = pair.Second.Exp });
        mecha.ForEach(each => each.IsExpedition = true);
    }

    public static void CompleteExpeditionMission(Player player, RequestOperation request)
    {
        var post = player.All<ProtoExpeditionMission>().Require(request.I32_1);
        Refusal.If(post.MissionStatus != ExpeditionMissionStatus.Accepted, ErrorCode.ExpeditionMissionNotAccept);
        Refusal.If(Board.IsUnderWay(player, post), ErrorCode.ExpeditionMissionNotComplete);
        Finish(player, post);
    }

    /// <summary>
    /// The crew comes back with nothing, and another may answer. One whose voyage is over is paid, whatever called it back.
    /// </summary>
    public static void CancelExpeditionMission(Player player, RequestOperation request)
    {
        var post = Board.Find(player, request.I32_1) ?? throw new Refusal(ErrorCode.NotExists);
        Refusal.If(post.MissionStatus != ExpeditionMissionStatus.Accepted, ErrorCode.ExpeditionMissionNotAccept);
        if (!Board.IsUnderWay(player, post))
        {
            Finish(player, post);
            return;
        }

        // Must come before WidgetGroups is emptied, because Return finds the mecha by its keys.
        Return(player, post);
        post.MissionStatus = ExpeditionMissionStatus.NoAccept;
        post.WidgetGroups = [];
        post.StartTime = post.EndTime = 0;
    }

    private static void Finish(Player player, ProtoExpeditionMission post)
    {
        var row = Refusal.UnlessRow<ExpeditionMissionData>(post.MissionId);
        player.Send<ProtoViewItem>();
        foreach (var pilot in Return(player, post))
        {
            player.Train(pilot, row.GirlEXP);
            Bubbles.CountVoyage(player, pilot);
            foreach (var nature in Goods.In(row.GirlNatureEXP))
                Natures.Grow(pilot, nature.Id, nature.Count);
        }

        // Both rewards may name the same goods. Summed by id, 5 and 3 become one Receive of 8, so
        // an item is shown once.
        var goods = Goods.In(row.BasicReward).Concat(post.IsBigSuccess ? Goods.In(row.BigReward) : []);
        foreach (var kind in goods.GroupBy(each => each.Id))
            player.Receive(new(kind.Key, kind.Sum(each => each.Count)));
        player.Count(Deed.VoyageFinished, what: row.ID);
        if (post.IsBigSuccess)
            player.Count(Deed.VoyageGreatlySucceeded, what: row.ID);
        Board.Shelve(player, post);
    }

    /// <summary>
    /// Gives the pilots now assigned to those mecha. A mecha that is no longer found is skipped, so
    /// Finish trains nobody for it.
    /// </summary>
    private static List<ProtoGirl> Return(Player player, ProtoExpeditionMission post)
    {
        List<ProtoGirl> crew = [];
        foreach (var mecha in post.WidgetGroups.Keys.Select(player.All<ProtoWidgetGroup>().Find).OfType<ProtoWidgetGroup>())
        {
            mecha.IsExpedition = false;
            crew.Add(player.All<ProtoGirl>().Require(mecha.GirlId));
        }

        return crew;
    }
}
