namespace Tideward.Server;

/// <summary>
/// One run on a stage, from entering it to its end. A stage without a map is a single battle; on a map the run may have any
/// number of battles.
/// </summary>
internal sealed class StageRun(Player player, StageData stage)
{
    public StageData Stage => stage;

    public bool HasMap => stage.MapID != 0;

    public IStageRun Record => Missions.IsMission(stage.SceneType)
        ? player.All<ProtoAreaMission>().Require(stage.ID)
        : player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID });

    /// <summary>These have no record until she first enters, so only their limits decide.</summary>
    private bool IsOnOffer => stage.SceneType switch
    {
        SceneType.CharacterStory => DatasManager.Gets<RoleStageData>().Where(part => part.RoleStageID == stage.ID)
            .All(part => part.NeededStages.All(player.HasWon)),
        SceneType.WeekdayDungeon or SceneType.TestStage => true,
        SceneType.PersonalDungeon => DatasManager.Gets<DungeonData>().Where(row => row.DungeonStageGroup.Contains(stage.ID))
            .All(dungeon => dungeon.UnlockStageID == 0 || player.HasWon(dungeon.UnlockStageID)),
        SceneType.WeeklyDungeon => player.All<ProtoWeeklyStage>().Find(stage.ID) is not null,
        SceneType.PromotionMission => stage.ID == player.Profile.PromotionMissionId,
        var kind when Missions.IsMission(kind) => player.All<ProtoAreaMission>().Find(stage.ID) is not null,
        _ => player.All<ProtoStage>().Find(stage.ID) is not null,
    };

    public static StageRun? Current(Player player) =>
        DatasManager.TryGet1<StageData>(player.Profile.Battle_StageId) is { } stage ? new(player, stage) : null;

    /// <summary>
    /// A battle that was never reported is simply given up. A run on the map of another stage must be closed first.
    /// </summary>
    public static StageRun Begin(Player player, StageData stage)
    {
        if (Current(player) is { } earlier)
        {
            Refusal.If(earlier.HasMap && earlier.Stage != stage, ErrorCode.StageFighting);
            earlier.Close();
        }

        var run = new StageRun(player, stage);
        var verdict = run.IsOnOffer ? StageLimits.Judge(player, stage) : ErrorCode.MissionNotOpen;
        Refusal.If(verdict != ErrorCode.OK, verdict);
        Attempts.Check(player, stage);

        var record = run.Record;
        record.Status = StageStatus.Fighting;
        record.TotalExp = 0;
        record.TotalCoin = 0;
        player.Profile.Battle_StageId = stage.ID;
        return run;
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
        if (stage.SceneType == SceneType.StoryMission && Record is ProtoStage record)
            record.Losses++;
        Close();
    }

    public void Win(int stars)
    {
        Close();
        player.Ledger.WonStages.Add(stage.ID);
        Attempts.UseUp(player, stage);
        player.AdvanceLines(stage);
        player.Count(Deed.StageWon, what: stage.ID);
        if (stage.AddBounty is [.., var bounty])
            player.Receive(new(ItemIds.Bounty, bounty));

        // A guide mission is won only once, and other stages may depend on it, so it leaves a stage record as they do.
        if (Missions.IsMission(stage.SceneType))
            Missions.RecordWin(player, stage);
        if (!Missions.IsMission(stage.SceneType) || stage.SceneType == SceneType.GuideMission)
            Progress.RecordWin(player, stage, StageLimits.StarsOf(stars));
        if (stage.SceneType == SceneType.WeeklyDungeon)
            WeeklyStages.RecordWin(player, stage, StageLimits.StarsOf(stars));
    }
}
