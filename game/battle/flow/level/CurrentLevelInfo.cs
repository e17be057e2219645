/*
 * Reads the stage script once, in the constructor, and turns it into positions for the progress
 * bar. The order matters: the start helps to set the left limit, both limits scale the markers,
 * and the ally must be known before LastOther picks a marker for the boss. Mark asks
 * levelController for its posts, so those must exist before this is built.
 */
namespace Tideward.Battles.Flow;

/// <summary>The stage as the progress bar sees it: its two ends, the start, and the markers between them.</summary>
public sealed class CurrentLevelInfo
{
    private readonly LevelController levelController;

    public CurrentLevelInfo(LevelController levelController)
    {
        this.levelController = levelController;
        var script = Battle.StagePartData;
        if (script.Nodes.OfType<StagePartData.PlayerBorn>().LastOrDefault() is { } born)
            PlayerStartPosition = new Vector3(born.X, 0, born.Y);
        if (script.Nodes.OfType<StagePartData.CameraLimit>().LastOrDefault() is { } limit)
        {
            // The start must not lie left of the bar: with a limit of 10 and a start at 4, the bar
            // begins at 4. Without a CameraLimit both ends stay 0.
            StageLimitLeft = MathF.Min(limit.Left, PlayerStartPosition.X);
            StageLimitRight = limit.Right;
        }

        PlayerLocator.Init(PlayerStartPosition.X, StageLimitLeft, StageLimitRight);

        IsShowLevelState = script.isShowLevelState;
        OtherLocators = IsShowLevelState ? script.unitOnLevelBarIndexs.ConvertAll(Mark) : [];
        if (script.failedCond.HasFlag(StagePartData.FailedCond.ProtectedDead) && script.ProtectIndexs is [var ward, ..])
            AllyLocator = Mark(ward);
        BossLocator = script.winCond.HasFlag(StagePartData.WinCond.KillTarget) ? Mark(script.KillIndex) : LastOther();
    }

    public float StageLimitLeft { get; }
    public float StageLimitRight { get; }
    /// <summary>
    /// Setting this later moves neither the limits nor PlayerLocator, which took their values in
    /// the constructor.
    /// </summary>
    public Vector3 PlayerStartPosition { get; set; }
    public bool IsShowLevelState { get; }
    public PlayerLocator PlayerLocator { get; } = new();
    public MonsterLocator AllyLocator { get; } = new();
    public MonsterLocator BossLocator { get; }
    public List<MonsterLocator> OtherLocators { get; }
    public List<MonsterLocator> MonsterLocators { get; } = [];

    public BornPost? GetMonster(int index) => levelController.GetPost(index);

    private MonsterLocator LastOther()
    {
        if (AllyLocator.IsEnabled && OtherLocators.Exists(marker => marker.index == AllyLocator.index))
            Log.Error("关卡进度条额外显示怪物跟就是护送的友军，从额外显示组删除掉吧！");
        return OtherLocators.FindLast(marker => marker.index != AllyLocator.index) ?? new();
    }

    /// <summary>
    /// An index without a post gives a blank marker that stays out of MonsterLocators. An index
    /// named twice, say as an extra and as the kill target, gets two markers.
    /// </summary>
    private MonsterLocator Mark(int index)
    {
        if (GetMonster(index) is not { } post)
            return new MonsterLocator();
        var marker = new MonsterLocator(post);
        marker.Init(post.X, StageLimitLeft, StageLimitRight);
        MonsterLocators.Add(marker);
        return marker;
    }
}
