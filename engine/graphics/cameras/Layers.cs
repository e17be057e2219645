namespace Tideward.Engine.Graphics;

/// <summary>
/// The 32 layers that cameras and queries choose nodes by. A name that is not one of the fixed four takes the next free
/// layer when it is first used, and keeps it for the run.
/// </summary>
public static class Layers
{
    public const int Default = 0;
    public const int IgnoreRays = 2;
    public const int UI = 5;

    /// <summary>No camera draws it unless its mask is told to.</summary>
    public const int Hidden = 13;

    /// <summary>The mask that holds every layer.</summary>
    public const int All = -1;

    private const int Count = 32;

    private static readonly Dictionary<string, int> byName = new()
    {
        [nameof(Default)] = Default,
        [nameof(IgnoreRays)] = IgnoreRays,
        [nameof(UI)] = UI,
        [nameof(Hidden)] = Hidden,
    };

    private static int nextFree = Hidden + 1;

    /// <summary>The layer of a name, or of a number written out.</summary>
    public static int Named(string name)
    {
        if (int.TryParse(name, out var number))
            return number;

        lock (byName)
        {
            if (!byName.TryGetValue(name, out var layer))
            {
                layer = nextFree < Count ? nextFree++ : throw new InvalidOperationException($"No layer is free for \"{name}\".");
                byName[name] = layer;
            }

            return layer;
        }
    }

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
            mask |= 1 << Named(name);

        return mask;
    }
}
