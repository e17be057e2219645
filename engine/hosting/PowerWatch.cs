using System.Diagnostics;
using static SDL.SDL3;

namespace Tideward.Engine.Hosting;

/// <summary>Reads the charge of a laptop twice a minute, for <see cref="Device.BatteryLevel"/>.</summary>
internal sealed unsafe class PowerWatch
{
    private static readonly TimeSpan Interval = TimeSpan.FromSeconds(30);

    private readonly Stopwatch sinceRead = new();

    public void Check()
    {
        if (sinceRead.IsRunning && sinceRead.Elapsed < Interval)
            return;
        sinceRead.Restart();
        int percent;
        SDL_GetPowerInfo(null, &percent);
        Device.BatteryLevel = percent < 0 ? null : percent / 100f;
    }
}
