namespace Tideward.Server;

/// <summary>Stages with a map: placing teams, entering, and the end of the run.</summary>
[Operations]
internal static class StageOperations
{
    private const int LongestRunCode = 64;

    public static void DeployBattleGroup(Player player, RequestOperation request)
    {
        var team = player.All<ProtoBattleGroup>().Require(request.I32_1);
        var position = (BattleGroupFightingStatus)request.I32_2;
        Refusal.If(StageRun.Current(player) is { HasMap: true }, ErrorCode.StageFighting);
        Refusal.If(!Enum.IsDefined(position) || team.Id > DataCenter.FightingTeams, ErrorCode.ParamError);
        Refusal.If(position != BattleGroupFightingStatus.None && !player.MechaOf(team).Any(), ErrorCode.NotGirl);

        Withdraw(player.All<ProtoBattleGroup>().Where(other => other.FightingStatus == position));
        team.FightingStatus = position;
    }

    /// <summary>Teams that have a mecha and stand nowhere take the free positions, both in their order.</summary>
    public static void QuickDeployBattleGroup(Player player, RequestOperation request)
    {
        Refusal.If(request.I32_1 is < 0 or > DataCenter.FightingTeams, ErrorCode.ParamError);
        var teams = player.All<ProtoBattleGroup>().Take(DataCenter.FightingTeams).ToList();
        var idle = teams.Where(team => team.FightingStatus == BattleGroupFightingStatus.None && player.MechaOf(team).Any());
        var free = Enum.GetValues<BattleGroupFightingStatus>().Skip(1).Except(teams.Select(team => team.FightingStatus));
        foreach (var (team, position) in idle.Zip(free).Take(request.I32_1).ToList())
            team.FightingStatus = position;
    }

    public static void EnterStage(Player player, RequestOperation request)
    {
        Refusal.If(request.Str_1?.Length > LongestRunCode, ErrorCode.ParamError);
        var run = StageRun.Begin(player, Refusal.UnlessRow<StageData>(request.I32_1));
        run.Record.AuthCode = request.Str_1 ?? "";
        KeepTeams(run, request);
    }

    /// <summary>
    /// It also succeeds when nothing is running: the client closes what it believes to be open, and waits for this.
    /// </summary>
    public static void StageComplete(Player player, RequestOperation request)
    {
        player.Send<ProtoViewItem>();
        if (StageRun.Current(player) is not { HasMap: true } run)
        {
            ExitStage(player);
            return;
        }

        if (request.Bool_1)
        {
            Drops.Grant(player, Drops.OfStage(player, run.Stage));
            player.Ledger.RecordBest(DisplayType.HighestDamageInCampaign, request.I32_4);
            run.Win(request.I32_2);
        }
        else
        {
            run.Lose();
        }

        ExitStage(player);
    }

    public static void ExitStage(Player player)
    {
        StageRun.Current(player)?.Close();
        Withdraw(player.All<ProtoBattleGroup>());

        // Also when new content no longer has the stage that the player was on.
        player.Profile.Battle_StageId = 0;
    }

    public static void RefreshChapterMission(Player player, RequestOperation request)
    {
        var area = player.All<ProtoArea>().Require(request.I32_1);
        player.Pay(Settings.MissionRefreshCost);
        player.Count(Deed.BountiesRenewed, what: area.Id);
        Missions.Redraw(player, area.Id);
    }

    /// <summary>Ids of story pilots may stand in these teams; only the player's own earn anything.</summary>
    internal static void KeepTeams(StageRun run, RequestOperation request)
    {
        var teams = request.PersonalStoryBattleGroup;
        Refusal.If(teams.Count > Crew.Teams, ErrorCode.ParamError);
        Refusal.If(teams.Values.Any(team => team.Girls.Count > DataCenter.TeamPlaces), ErrorCode.ParamError);
        run.Record.PersonalStoryBattleGroup = teams;
    }

    private static void Withdraw(IEnumerable<ProtoBattleGroup> teams)
    {
        foreach (var team in teams)
            team.FightingStatus = BattleGroupFightingStatus.None;
    }
}
