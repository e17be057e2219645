namespace Tideward.Server;

/// <summary>What is different about a kind of stage. A subclass is found by its type, so a new kind is just a new file.</summary>
internal abstract class StageKind(params SceneType[] scenes) : Recurring
{
    private static readonly StageKind Plain = new PlainStage();

    /// <summary>The task of the day that a win counts for.</summary>
    public virtual DailyMissionType Errand => DailyMissionType.None;

    private SceneType[] Scenes => scenes;

    public static StageKind Of(StageData stage) =>
        All.OfType<StageKind>().FirstOrDefault(kind => kind.Scenes.Contains(stage.SceneType)) ?? Plain;

    /// <summary>Where the state of a run is kept.</summary>
    public virtual IStageRun RecordOf(Player player, StageData stage) =>
        player.All<ProtoStage>().FindOrAdd(new() { Id = stage.ID });

    /// <summary>The limits of the stage's row are judged apart from this.</summary>
    public virtual bool IsOnOffer(Player player, StageData stage) => player.All<ProtoStage>().Find(stage.ID) is not null;

    /// <summary>Refuses when the player has no attempt left. A win uses it up.</summary>
    public virtual void Check(Player player, StageData stage) { }

    /// <summary>Never refuses: the day, the week or the season may have ended during the battle, and the win counts.</summary>
    public virtual void Won(Player player, StageData stage, int stars) => Progress.RecordWin(player, stage, stars);

    public virtual void Lost(Player player, StageData stage) { }
}
