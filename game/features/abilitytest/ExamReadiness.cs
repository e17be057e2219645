namespace Tideward.Features.AbilityTest;

/// <summary>Before an exam of the player's own.</summary>
public sealed class ExamReadiness(AptitudeTestData subject, AptitudeTestDescData boss, Action<bool> focus)
    : Readiness(
        DatasManager.Get<StageData>(boss.StageID)!, squads => new AbilityTestSortie(
            DatasManager.Get<StageData>(boss.StageID)!, squads, subject.ID, boss.Grade), focus)
{
    private const int NotTodayText = 15011, TooHighText = 15012, NotPrintedText = 15013, NoTryText = 15014;

    public static bool HasPassed(int stage) => DataCenter.Data.Stages.GetValueOrDefault(stage) is { CompleteCount: > 0 };

    /// <summary>Whether the day has left the player one.</summary>
    public static bool HasTry(AptitudeTestData subject) =>
        DataCenter.Data.protoATPlayer.ATBattleCountDic.GetValueOrDefault(subject.ID) < subject.DailyChallenge;

    /// <summary>The text that says why the exam isn't held for the player; null when it is.</summary>
    public int? Objection =>
        !subject.IsHeldOn(DataTools.GetToday()) ? NotTodayText
        : !boss.IsWithinReach(HasPassed) ? TooHighText
        : !boss.IsOpen ? NotPrintedText
        : !HasTry(subject) ? NoTryText
        : null;

    /// <summary>It costs one of the day's tries.</summary>
    public override bool StartsByItself => false;

    public override bool Check(ReadyTeam team)
    {
        if (Objection is not { } text)
            return base.Check(team);
        UGUITools.Tell(text);
        return false;
    }
}

/// <summary>Before the player helps somebody else.</summary>
/// <param name="listen">Asks again who calls, and goes on then.</param>
public sealed class AssistReadiness(ATBossView room, Action<bool> focus, Action<Action?> listen)
    : Readiness(
        DatasManager.Get<StageData>(room.BossConfID)!, squads => new AssistanceSortie(
            DatasManager.Get<StageData>(room.BossConfID)!, squads, room), focus)
{
    private const int OwnText = 15003, DoneText = 15004, TiredText = 15039;

    /// <summary>What others have left of the boss.</summary>
    public override IReadOnlyList<ProtoBattleMonsterStatus> Wounds =>
    [
        .. DatasManager.Get<AptitudeTestDescData>(room.BossConfID)!.BossHP.Chunk(2).Select(monster => new ProtoBattleMonsterStatus
        {
            MonsterID = monster[0],
            HP = 100 - (int)(100L * room.MonserDamageInfo.GetValueOrDefault(monster[0]) / monster[1]),
        }),
    ];

    /// <summary>It costs strength that the day doesn't give back.</summary>
    public override bool StartsByItself => false;

    public override bool Check(ReadyTeam team)
    {
        if (Objection is not { } text)
            return base.Check(team);
        UGUITools.Tell(text);
        return false;
    }

    /// <summary>Somebody else may have been quicker.</summary>
    public override bool IsStillOn =>
        DataCenter.Data.protoATRecordForView.OthersInviteMeLst.Exists(call => call.Id == room.Id);

    public override void Start(ReadyTeam team, Action? refused = null) => base.Start(team, () => listen(refused));

    private int? Objection
    {
        get
        {
            var (self, energy) = (DataCenter.Data.User.UserId, Exams.EnergyOf(DataCenter.Data.protoATPlayer));
            return room.OriginPlayerId == self ? OwnText
                : room.DamageValueDic.ContainsKey(self) ? DoneText
                : energy.At(AbilityTestUI.Now).Value < DatasManager.Get<AptitudeTestDescData>(room.BossConfID)!.CombineNum
                    ? TiredText
                    : null;
        }
    }
}
