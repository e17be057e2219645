namespace Tideward.Harness.Tours;

/// <summary>The solstice: three tasks a day bring dice, and every throw goes on through the soup.</summary>
internal sealed class SoupLife(TourDeeds deeds) : SeasonLife(deeds, SoupBoard.EventRow, SoupBoard.StallID)
{
    private const int Taps = 40, Farthest = SoupBoard.DieFaces;

    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoChristmasMissions.Values.Select(task =>
        (DatasManager.Get<ChristmasTaskData>(task.Id)!.Description, task.RewardState != RewardGetState.Uncompleted));

    public override void Arrive() => Deeds.Do(ServerManager.GetChristmasInfo());

    /// <summary>Only for the task that asks for a dungeon: her other battles serve the rest.</summary>
    public override bool Fight() =>
        Model.protoChristmasMissions.Values.Any(task => task.RewardState == RewardGetState.Uncompleted
            && DatasManager.Get<ChristmasTaskData>(task.Id)!.ChristmasTaskType == ChristmasTaskType.DedicatedMechaStage)
        && DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.PersonalDungeon).Any(Deeds.Win);

    public override void Spend()
    {
        int[] done = [.. Model.protoChristmasMissions.Values
            .Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)];
        if (done.Length > 0)
            Deeds.Do(ServerManager.GetChristmasMissionReward(done));
        while (DataTools.GetItemNum(SoupBoard.NormalDiceID) > 0 && Throw(0))
        {
        }

        while (DataTools.GetItemNum(SoupBoard.SpecialDiceID) > 0 && Throw(Farthest))
        {
        }

        while (SoupBoard.NextGift(Model.protoChristmas!) is { IsReached: true, Steps: var steps }
            && Deeds.Do(ServerManager.GetCellPrize(steps)))
        {
        }

        GoShopping();
    }

    private bool Throw(int chosen)
    {
        if (!Deeds.Do(ServerManager.PlayDice(chosen)))
            return false;
        while (Model.protoChristmas!.EventId != 0 && Deeds.Do(ServerManager.PlayComplete(Taps)))
        {
        }

        return Model.protoChristmas.EventId == 0;
    }
}
