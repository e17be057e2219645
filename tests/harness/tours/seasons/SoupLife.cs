/*
 * Plays a board game whose dice are earned by tasks. Fight only enters a dungeon when a task wants
 * one, while Spend does the cheap tasks, fetches their rewards, throws the dice, takes the gifts
 * reached on the board and shops. That order matters, since each step can supply the next. The
 * state is read from the model again after each request.
 */
namespace Tideward.Harness.Tours;

/// <summary>The solstice: three tasks a day bring dice, and every throw goes on through the soup.</summary>
internal sealed class SoupLife(TourDeeds deeds) : SeasonLife(deeds, SoupBoard.EventRow, SoupBoard.StallID)
{
    private const int Taps = 40, Lessons = 5, Farthest = SoupBoard.DieFaces;

    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoChristmasMissions.Values.Select(task =>
        (DatasManager.Get<ChristmasTaskData>(task.Id)!.Description, task.RewardState != RewardGetState.Uncompleted));

    public override void Arrive() => Deeds.Do(ServerManager.GetChristmasInfo());

    /// <summary>Only for the task that asks for a dungeon: the player's other battles serve the rest.</summary>
    public override bool Fight() =>
        IsAskedFor(ChristmasTaskType.DedicatedMechaStage)
        && DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.PersonalDungeon).Any(Deeds.Win);

    /// <summary>
    /// The upgrades come before the list of finished tasks is made, so that a task they complete is
    /// paid in the same evening.
    /// </summary>
    public override void Spend()
    {
        // The first team may have learnt everything by now. The others haven't.
        if (IsAskedFor(ChristmasTaskType.UpgradePilotSkill))
            Deeds.DoSome(Lessons, Model.Girls.Values.SelectMany(pilot => pilot.SkillLeveList.Keys, (pilot, skill) =>
                new RequestOperation { OpCode = OperationCode.GirlSkillLevelUp, I32_1 = pilot.Id, I32_2 = skill }));
        if (IsAskedFor(ChristmasTaskType.EnhancePart))
            Deeds.Strengthen(Lessons);
        int[] done = [.. Model.protoChristmasMissions.Values
            .Where(task => task.RewardState == RewardGetState.Completed).Select(task => task.Id)];
        // With nothing finished, no request is sent.
        if (done.Length > 0)
            Deeds.Do(ServerManager.GetChristmasMissionReward(done));
        while (DataTools.GetItemNum(SoupBoard.NormalDiceID) > 0 && Throw(0))
        {
        }

        // Special dice are thrown with the highest face as the chosen one, normal dice with 0.
        while (DataTools.GetItemNum(SoupBoard.SpecialDiceID) > 0 && Throw(Farthest))
        {
        }

        // NextGift is asked again after each prize. The loop ends when there is no further gift,
        // when the next one isn't reached yet, or when the request fails.
        while (SoupBoard.NextGift(Model.protoChristmas!) is { IsReached: true, Steps: var steps }
            && Deeds.Do(ServerManager.GetCellPrize(steps)))
        {
        }

        GoShopping();
    }

    /// <summary>
    /// Only an unfinished task counts. One that is completed but not yet fetched asks for nothing
    /// more, which spares needless fights and upgrades.
    /// </summary>
    private static bool IsAskedFor(ChristmasTaskType kind) =>
        Model.protoChristmasMissions.Values.Any(task => task.RewardState == RewardGetState.Uncompleted
            && DatasManager.Get<ChristmasTaskData>(task.Id)!.ChristmasTaskType == kind);

    /// <summary>
    /// A throw can land on an event, and finishing that may leave another one open, so this goes on
    /// until EventId is 0. If an event stays open, the result is false and the loop of throws in
    /// Spend stops.
    /// </summary>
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
