namespace Tideward.Harness.Tours;

/// <summary>
/// What a player does of whom only the outcome matters: requests to the real server, and battles that are reported as won. It notes
/// whatever comes into the player's bags.
/// </summary>
internal sealed class TourDeeds(TourClock clock)
{
    public const int Team = 1;
    public const byte AllStars = 0b111;

    /// <summary>The enemies and skills of a usual battle, which some tasks count.</summary>
    public const int Foes = 12, Skills = 6;

    private const float AnswerSeconds = 20;

    /// <summary>How many of each item the player has been given since the first day, whatever became of them.</summary>
    public Dictionary<int, long> Earned { get; } = [];

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>What comes too early, or is not there, is refused, and the player goes on with something else.</summary>
    public bool Do(HttpManager.Operation request)
    {
        var before = Model.Items.Values.ToDictionary(item => item.Id, item => item.Num);
        clock.Await(() => request.finish ? null : "the server does not answer", AnswerSeconds);
        foreach (var item in Model.Items.Values)
        {
            if (item.Num - before.GetValueOrDefault(item.Id) is > 0 and var more)
                Earned[item.Id] = Earned.GetValueOrDefault(item.Id) + more;
        }

        return request.IsSuccess();
    }

    public bool Win(StageData stage)
    {
        if (stage.MapID != 0 && !(Do(ServerManager.QuickDeployBattleGroup(Team)) && Do(ServerManager.EnterStage(stage.ID))))
            return false;
        return Do(ServerManager.BattleStart(stage.ID, stage.BattleID[0], Team))
            && Do(ServerManager.BattleEnd(win: true, AllStars, [], Foes, skillCount: Skills))
            && (stage.MapID == 0
                || Do(ServerManager.StageComplete(isWin: true, AllStars, killEnemyCount: 0, stageDamage: 0, skillCount: 0)));
    }

    /// <summary>So many of them as can be done now.</summary>
    public void DoSome(int count, IEnumerable<RequestOperation> requests) =>
        _ = requests.ToList().Where(request => Do(ServerManager.Request(request))).Take(count).Count();

    /// <summary>
    /// What has come lately is the first. Pieces that nobody wears in the first team have room for it when those of the team have none.
    /// </summary>
    public void Strengthen(int times) => DoSome(times, Model.Widgets.Values.OrderBy(piece => piece.StrengthLevel)
        .SelectMany(piece => Enumerable.Repeat(
            piece.Id, Math.Clamp((DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0) - piece.StrengthLevel, 0, times)))
        .Select(piece => new RequestOperation { OpCode = OperationCode.WidgetIntensify, Str_1 = piece, I32_1 = 1 }));
}
