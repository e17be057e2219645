namespace Tideward.Features.Story;

/// <summary>
/// The story after a first win is told once. If the game was closed between the win and the last line, the next start tells it, and
/// introduces whoever came aboard with that win.
/// </summary>
public static class UntoldStory
{
    public static void Expect(StageData stage) => Keep(DataTools.JudgeStageComplate(stage.ID) ? 0 : stage.ID);

    public static void Forget() => Keep(0);

    /// <summary>The scene has been told, but not yet who came aboard.</summary>
    public static void KeepCard(StageData stage)
    {
        if (LocalUserStorage.untoldStageID == stage.ID)
            Keep(-stage.ID);
    }

    public static IEnumerator<Wait> Tell()
    {
        var isTold = LocalUserStorage.untoldStageID < 0;
        var stage = DatasManager.TryGet1<StageData>(Math.Abs(LocalUserStorage.untoldStageID));
        if (stage is not null && DataTools.JudgeStageComplate(stage.ID))
        {
            var (moment, battle) = stage.MapID == 0
                ? (DataTools.DialogTrigger.AfterBattleSettlement, stage.BattleID.FirstOrDefault())
                : (DataTools.DialogTrigger.AfterMapSettlement, 0);
            if (!isTold)
                DataTools.TriggerDialog(moment, stage.ID, battle, null, () => isTold = true, stopBGM: true);
            yield return Wait.Until(() => isTold);
            LastPage.ExpectAfter(stage);
            foreach (var award in Goods.Promised(stage.FirstAwardProview).Where(good => !good.IsPiece))
            {
                ProtoViewItem pilot = new() { Id = award.Id, Num = 1 };
                if (DataTools.IsGirlAward(pilot))
                    yield return Wait.For(FloorAbove.Instance.Welcome(pilot));
            }
        }

        Forget();
        yield return Wait.For(LastPage.Tell());
    }

    private static void Keep(int stageId)
    {
        if (stageId == LocalUserStorage.untoldStageID)
            return;
        LocalUserStorage.untoldStageID = stageId;
        LocalUserStorage.Flush();
    }
}
