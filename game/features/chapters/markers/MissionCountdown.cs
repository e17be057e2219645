namespace Tideward.Features.Chapters;

/// <summary>The time that an urgent mission has left. When it runs out, this asks the server once for a replacement.</summary>
public sealed class MissionCountdown : Component
{
    [Part(".")] private Label label = null!;

    private DateTime missionEndTime;
    private bool timeOver;

    /// <summary>Hides itself unless the stage is an urgent mission on offer.</summary>
    public void Show(StageData stage)
    {
        var mission = DataCenter.Data.protoAreaMission.GetValueOrDefault(stage.ID);
        Node.Active = mission is not null && stage.SceneType == SceneType.UrgentBounty;
        CountTo(mission?.MissionEndTime ?? 0);
    }

    public void CountTo(long unixMilliseconds)
    {
        missionEndTime = DataTools.FromUnixTimestamp(unixMilliseconds);
        timeOver = false;
    }

    protected override void OnStep()
    {
        var left = missionEndTime - DataCenter.Data.ServerTime;
        label.SetNumber(left > TimeSpan.Zero ? left : TimeSpan.Zero, @"hh\:mm\:ss");
        if (left > TimeSpan.Zero || timeOver)
            return;
        timeOver = true;
        ServerManager.Ping();
    }
}
