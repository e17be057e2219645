using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Power;

/// <summary>A fight that asks for a power of its own.</summary>
/// <param name="Battle">One that is met on the way through a map; 0 for the whole stage, with all its battles one after the other.</param>
/// <param name="After">With whose saved games it is fought.</param>
/// <param name="Seconds">So long it should last at most.</param>
/// <param name="IsLater">For a mission that grows with the player: as she finds it when she comes back.</param>
internal sealed record Contest(StageAtLevel Stage, int Battle, string After, float Seconds, bool IsLater = false)
{
    /// <summary>Up to this level missions ask for less than elsewhere. They are fought anew by those who have left that behind.</summary>
    private const int LastOfTheBay = 8;

    private static readonly string[] Later = ["lv12", "lv20"];

    /// <summary>A weekly boss grows so evenly that each fourth level tells of those between.</summary>
    public const int LevelsApart = 4;

    public bool IsBoss => Stage.BossLevel > 0;

    /// <summary>
    /// Whether its number says how strong its monsters are. Everywhere else the monsters are made as strong as the number says.
    /// </summary>
    public bool HasOwnStrength => Battle > 0 || IsBoss;

    public bool IsMap => Stage.Row.MapID > 0;

    public bool IsStory => Stage.Row.SceneType == SceneType.StoryMission && Battle == 0;

    /// <summary>
    /// Whether it is won by holding out. Monsters with more life then make nothing harder: the next come when these have gone.
    /// </summary>
    public bool IsHeldOut => DatasManager.Get<BattleData>(Battle > 0 ? Battle : Stage.Row.BattleID[0]) is { } battle
        && DatasManager.Get<StagePartData>(battle.BattleCompileID)!.winCond.HasFlag(StagePartData.WinCond.TimeUp);

    /// <summary>So often a beginner wins with the power asked.</summary>
    public float Wins => IsMap && Battle == 0 ? WinCurve.GoalOfMaps : WinCurve.Goal;

    /// <summary>Within so many seconds a win brings a star; null where none asks for that.</summary>
    public int? SecondsForStar
    {
        get
        {
            var row = Stage.Row;
            (StarRequestType, string)[] stars =
            [
                (row.StarRequest1, row.StarRequestCount1), (row.StarRequest2, row.StarRequestCount2),
                (row.StarRequest3, row.StarRequestCount3),
            ];
            return IsMap ? null : stars.Where(star => star.Item1 == StarRequestType.TimeLimit)
                .Select(star => (int?)int.Parse(star.Item2)).FirstOrDefault();
        }
    }

    /// <summary>Every fight of the game, and one alone of those that are the same.</summary>
    public static List<Contest> All(List<Goal> listed) =>
    [
        .. DatasManager.Gets<StageData>()
            .Where(stage => stage.SceneType != SceneType.TestStage && stage.BattleID is not [])
            .OrderBy(stage => !listed.Exists(goal => goal.Stage.Id == stage.ID))
            .DistinctBy(stage => (stage.MapID, string.Join(',', stage.BattleID), stage.SceneLevel))
            .OrderBy(stage => stage.SceneType).ThenBy(stage => stage.ID)
            .SelectMany(stage => Of($"{stage.ID}", listed)),
    ];

    /// <summary>The fights of a stage: a map's own battles apart, and a weekly boss as it grows, unless a level is named.</summary>
    public static IEnumerable<Contest> Of(string stage, List<Goal> listed)
    {
        var number = UnknownWordException.NumberIn(stage);
        var levels = DatasManager.TryGet1<WeeklyStageData>(number)?.BossPower.Length ?? 0;
        if (levels > 0)
        {
            return Enumerable.Range(0, levels).Where(level => level % LevelsApart == 0)
                .SelectMany(level => Of($"{new StageAtLevel(number, level + 1)}", listed));
        }

        var goal = Goal.Of([stage], listed)[0];
        var row = goal.Stage.Row;
        List<Contest> fights = [new(goal.Stage, 0, goal.After, goal.Seconds)];
        fights.AddRange(row.BattleID.Skip(1).Select(battle => new Contest(goal.Stage, battle, goal.After, goal.Seconds)));
        if (DatasManager.Get<BattleData>(row.BattleID[0])!.BattleValueType == BattleValueType.ByLevel && row.SceneLevel <= LastOfTheBay)
            fights.AddRange(Later.Select(level => fights[0] with { After = level, IsLater = true }));
        return fights;
    }

    public override string ToString() => Battle > 0 ? $"{Stage}/{Battle}" : IsLater ? $"{Stage} {After}" : $"{Stage}";
}
