namespace Tideward.Features.Story;

/// <summary>
/// The story after a first win is told once. If the game was closed between the win and the last line, the next start tells it, and
/// introduces whoever came aboard with that win.
/// </summary>
public static class UntoldStory
{
    public static void Expect(StageData stage) => Keep(DataTools.JudgeStageComplate(stage.ID) ? 0 : stage.ID);

    public static void Forget() => Keep(0);

    public static IEnumerator<Wait> Tell()
    {
        var isTold = false;
        var stage = DatasManager.TryGet1<StageData>(LocalUserStorage.untoldStageID);
        if (stage is not null && DataTools.JudgeStageComplate(stage.ID))
        {
            var (moment, battle) = stage.MapID == 0
                ? (DataTools.DialogTrigger.AfterBattleSettlement, stage.BattleID.FirstOrDefault())
                : (DataTools.DialogTrigger.AfterMapSettlement, 0);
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
