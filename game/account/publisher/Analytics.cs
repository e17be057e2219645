namespace Tideward.Account;

/// <summary>How players get on, for an analytics service to listen to. None is attached, so nothing leaves the machine.</summary>
public static class Analytics
{
    static Analytics() => World.Resetting += () => Reported = null;

    /// <summary>The kind of report, and its particulars.</summary>
    public static event Action<string, string[]>? Reported;

    public static void MissionBegun(string mission) => Reported?.Invoke(nameof(MissionBegun), [mission]);

    public static void MissionCompleted(string mission) => Reported?.Invoke(nameof(MissionCompleted), [mission]);

    public static void MissionFailed(string mission, string reason) => Reported?.Invoke(nameof(MissionFailed), [mission, reason]);

    public static void AccountLevel(int level) => Reported?.Invoke(nameof(AccountLevel), [$"{level}"]);
}
