namespace Tideward.Server;

/// <summary>
/// One run on a stage, from entering it to its end. A stage without a map is a single battle; on a map the run may have any
/// number of battles.
/// </summary>
internal sealed class StageRun(Player player, StageData stage)
{
    public StageData Stage => stage;

    public bool HasMap => stage.MapID != 0;

    public IStageRun Record => Kind.RecordOf(player, stage);

    private StageKind Kind { get; } = StageKind.Of(stage);

    public static StageRun? Current(Player player) =>
        DatasManager.TryGet1<StageData>(player.Profile.Battle_StageId) is { } stage ? new(player, stage) : null;

    public static StageRun Begin(Player player, StageData stage)
    {
        GiveUp(player, stage);
        var run = new StageRun(player, stage);
        var verdict = run.Kind.IsOnOffer(player, stage) ? StageLimits.Judge(player, stage) : ErrorCode.MissionNotOpen;
        Refusal.If(verdict != ErrorCode.OK, verdict);
        run.Kind.Check(player, stage);

        var record = run.Record;
        record.Status = StageStatus.Fighting;
        record.TotalExp = 0;
        record.TotalCoin = 0;
        player.Profile.Battle_StageId = stage.ID;
        return run;
    }

    /// <summary>
    /// A battle that was never reported is simply given up. A run on the map of another stage must be closed first.
    /// </summary>
    public static void GiveUp(Player player, StageData? next = null)
    {
        player.Ledger.Fight = null;
        if (Current(player) is not { } earlier)
            return;
        Refusal.If(earlier.HasMap && earlier.Stage != next, ErrorCode.StageFighting);
        earlier.Close();
    }

    /// <summary>The result page still reads the battle's id after this, so only the stage's is cleared.</summary>
    public void Close()
    {
        var record = Record;
        record.Status = StageStatus.NoFighting;
        record.AuthCode = "";
        record.BattleIds = [];
        record.GirlsStatus = [];
        player.Profile.Battle_StageId = 0;
        player.Profile.Battle_Drops = [];
        player.Ledger.IsInBattle = false;
    }

    public void Lose()
    {
        Kind.Lost(player, stage);
        Close();
    }

    public void Win(int stars)
    {
        Close();
        player.Ledger.WonStages.Add(stage.ID);
        player.AdvanceLines(stage);
        player.Count(Deed.StageWon, what: stage.ID);
        if (stage.AddBounty is [.., var bounty])
            player.Receive(new(ItemIds.Bounty, bounty));
        Kind.Won(player, stage, StageLimits.StarsOf(stars));
    }
}
