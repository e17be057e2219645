namespace Tideward.Map;

/// <summary>Shows the seconds until the next event of the map, as long as there is one.</summary>
public sealed class MapCountdown : Component
{
    private const float LastSeconds = 5;

    private static readonly Color Calm = Color.White, Pressing = Palette.Buoy;

    /// <summary>The event that it counts for.</summary>
    public string eventName = "";

    private NavEventTrigger? counted;
    private int shown = int.MinValue;

    [Part] private Node face = null!;
    [Part("face/seconds")] private WorldText seconds = null!;

    protected override void OnStep()
    {
        var map = NavController.instance!;
        counted ??= map.navEventTriggers.Find(trigger => trigger.eventName == eventName);
        var left = counted is null ? -1 : (int)MathF.Ceiling(counted.SecondsToNext);
        if (left == shown)
            return;
        shown = left;
        face.Active = left >= 0;
        seconds.SetNumber(left);
        seconds.Color = left <= LastSeconds ? Pressing : Calm;
    }
}
