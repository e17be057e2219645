using ProtoBuf;

namespace Tideward.Server;

/// <summary>
/// A battle from its request to its report. Its drops are rolled at the start, so that the battle can show them, and given out
/// with its pay when it is won. The battles of a mode need no more than <see cref="Begin"/> and <see cref="End"/>: they belong to
/// no run on a stage.
/// </summary>
internal static class Fight
{
    /// <param name="pilots">Who fights, and earns experience.</param>
    public static void Begin(Player player, StageData stage, int battleId, IEnumerable<ProtoGirl> pilots)
    {
        StageRun.GiveUp(player);
        Refusal.If(!stage.BattleID.Contains(battleId), ErrorCode.StageAndBattleNotMatch);
        player.Ledger.Fight = new() { StageId = stage.ID, Pilots = [.. pilots.Select(pilot => pilot.Id).Distinct()] };
        Refusal.If(player.Ledger.Fight.Pilots.Count == 0, ErrorCode.NotGirl);
        Prepare(player, stage, battleId, endsStage: true);
    }

    /// <summary>Answers whether it was won. Refuses the report of a battle that was never started.</summary>
    /// <param name="isWon">For battles whose report does not say it.</param>
    public static bool End(Player player, RequestOperation report, bool? isWon = null)
    {
        var fight = player.Ledger.Fight;
        Refusal.If(fight is null, ErrorCode.NotInBattle);
        player.Ledger.Fight = null;
        var won = isWon ?? report.Bool_1;
        CountForCareer(player, report, won);
        if (won && DatasManager.TryGet1<StageData>(fight.StageId) is { } stage)
        {
            var pilots = fight.Pilots.Select(id => player.All<ProtoGirl>().Find(id)).OfType<ProtoGirl>();
            Pay(player, stage, [.. pilots]);

            // Who helps in a neighbour's exam has not passed her own.
            if (fight.Room == 0)
                player.Ledger.WonStages.Add(stage.ID);
        }

        player.Profile.Battle_Drops = [];
        return won;
    }

    /// <summary>
    /// Wins a stage's battle again without fighting it, so many times. A battle that the player is fighting meanwhile keeps its own drops.
    /// </summary>
    /// <param name="withCoupons">Each win brings its drops twice.</param>
    public static void Repeat(Player player, StageData stage, int times, IReadOnlyList<ProtoGirl> pilots, bool withCoupons = false)
    {
        var profile = player.Profile;
        var (battle, drops, start) = (profile.Battle_BattleId, profile.Battle_Drops, profile.BattleStartTime);
        for (var time = 0; time < times; time++)
        {
            Prepare(player, stage, stage.BattleID[0], endsStage: true);
            Pay(player, stage, pilots);
            if (withCoupons)
                Drops.Grant(player, profile.Battle_Drops);
        }

        (profile.Battle_BattleId, profile.Battle_Drops, profile.BattleStartTime) = (battle, drops, start);
    }

    public static IEnumerable<ProtoGirl> PilotsOf(Player player, int team) =>
        player.MechaOf(player.All<ProtoBattleGroup>().Require(team))
            .Select(mecha => player.All<ProtoGirl>().Find(mecha.GirlId)).OfType<ProtoGirl>();

    /// <param name="endsStage">Whether the stage's own drops come with those of the battle.</param>
    public static void Prepare(Player player, StageData stage, int battleId, bool endsStage)
    {
        var profile = player.Profile;
        profile.Battle_BattleId = battleId;
        profile.Battle_Drops =
            [.. Drops.OfBattle(player, stage, ValuesOf(player, stage)), .. endsStage ? Drops.OfStage(player, stage) : []];
        profile.BattleStartTime = player.Only<ProtoTodayTotalInfo>().PreStartBattleTime = player.Now.Milliseconds;
        player.Send(profile.Battle_Drops.Select(Drops.AsBox));
    }

    public static (int Exp, int Gold) Pay(Player player, StageData stage, IReadOnlyList<ProtoGirl> pilots)
    {
        player.Ledger.WonBattles.Add(player.Profile.Battle_BattleId);
        var earned = Earnings.Pay(player, ValuesOf(player, stage), pilots);
        Drops.Grant(player, player.Profile.Battle_Drops);
        return earned;
    }

    public static void CountForCareer(Player player, RequestOperation report, bool isWon)
    {
        player.ReportedSeconds = report.I32_5;
        player.Profile.BattleTimes++;
        player.Count(isWon ? Deed.BattleWon : Deed.BattleLost, what: player.Profile.Battle_BattleId);
        player.Count(Deed.EnemyDefeated, report.I32_1);
        player.Count(Deed.SkillCast, report.I32_4);
        Milestones.CountBattle(player, report);
        player.Ledger.RecordBest(DisplayType.HighestDamageInBattle, report.I32_2);
        player.Ledger.RecordBest(DisplayType.HighestDamageInCampaign, report.I32_3);

        // Sent even when it stays empty, or the result page would show the gains of the battle before.
        player.Send<ProtoViewItem>();
    }

    private static BattleValueData ValuesOf(Player player, StageData stage)
    {
        var battle = Refusal.UnlessRow<BattleData>(player.Profile.Battle_BattleId);
        return DatasManager.DataUtils.GetBattleValueData(battle, Missions.LevelOf(player, stage))
            ?? throw new Refusal(ErrorCode.ConfigError);
    }
}

/// <summary>The battle of a mode that has been started and not yet reported.</summary>
[ProtoContract]
internal sealed class FightRecord
{
    [ProtoMember(1)] public int StageId { get; set; }
    [ProtoMember(2)] public List<int> Pilots { get; set; } = [];

    /// <summary>The exam of somebody else, to which the player has come; 0 for none.</summary>
    [ProtoMember(3)] public long Room { get; set; }
}
