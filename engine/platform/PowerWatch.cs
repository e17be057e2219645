using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Tideward.Engine.Platform;

/// <summary>Reads the charge of a laptop twice a minute, for <see cref="Device.BatteryLevel"/>. macOS tells it to nobody here.</summary>
internal sealed partial class PowerWatch
{
    private const string Supplies = "/sys/class/power_supply";
    private const byte MostPercent = 100;

    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(30);

    private readonly Stopwatch sinceRead = new();

    public void Check()
    {
        if (sinceRead.IsRunning && sinceRead.Elapsed < Interval)
            return;
        sinceRead.Restart();
        Device.BatteryLevel = OperatingSystem.IsWindows() ? OfWindows() : OfFolder(Supplies);
    }

    /// <summary>A folder for each supply. Those of a mouse or a headset say that they belong to a device.</summary>
    internal static float? OfFolder(string supplies)
    {
        try
        {
            foreach (var supply in Directory.Exists(supplies) ? Directory.GetDirectories(supplies) : [])
            {
                if (Read(supply, "type") == "Battery" && Read(supply, "scope") != "Device"
                    && int.TryParse(Read(supply, "capacity"), CultureInfo.InvariantCulture, out var percent))
                    return Math.Clamp(percent, 0, MostPercent) / (float)MostPercent;
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn(e.Message);
        }

        return null;
    }

    private static string Read(string supply, string fact)
    {
        var file = Path.Combine(supply, fact);
        return File.Exists(file) ? File.ReadAllText(file).Trim() : "";
    }

    private static float? OfWindows() =>
        GetSystemPowerStatus(out var status) && status.Percent <= MostPercent ? status.Percent / (float)MostPercent : null;

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetSystemPowerStatus(out PowerStatus status);

    /// <summary>The percentage is 255 without a battery.</summary>
    private struct PowerStatus
    {
        public byte Line, Flag, Percent, Saver;
        public uint Seconds, FullSeconds;
    }
}
