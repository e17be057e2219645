using System.Runtime.InteropServices;

namespace Tideward.Engine.Platform;

/// <summary>How the machine is connected, which decides whether a large download asks first.</summary>
public enum NetworkState
{
    None,
    Metered,
    Local,
}

/// <summary>Facts about the machine. The host fills in what only a window can know; tests pretend by setting them.</summary>
public static class Device
{
    private const string IdKey = "deviceId";

    public static int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>0 when the driver does not tell.</summary>
    public static int GraphicsMemoryMegabytes { get; set; }

    /// <summary>What the driver calls the graphics card, and what the card is spoken to in. Empty without a window.</summary>
    public static string Graphics { get; set; } = "";

    public static string GraphicsApi { get; set; } = "";

    /// <summary>A desktop counts as being on a local network, which also covers a server on the same machine.</summary>
    public static NetworkState Network { get; set; } = NetworkState.Local;

    /// <summary>From 0 to 1; null without a battery.</summary>
    public static float? BatteryLevel { get; set; }

    /// <summary>The date and hour, with their zone. Whatever has to do with the player's days asks the server's clock.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static string Model => $"Desktop {RuntimeInformation.RuntimeIdentifier}";

    /// <summary>Drawn at random for each data folder, so it gives away nothing about the machine.</summary>
    public static string UniqueId
    {
        get
        {
            if (!Preferences.Has(IdKey))
                Preferences.Set(IdKey, Guid.NewGuid().ToString("N"));
            return Preferences.GetString(IdKey);
        }
    }
}
