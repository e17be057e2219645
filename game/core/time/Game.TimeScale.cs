namespace Tideward.Core;

// Game time runs at the product of all factors. Each caller keeps its factor under a key of its own, so none undoes another.
public sealed partial class Game
{
    private static readonly Dictionary<object, float> timeScales = [];

    public static void Pause(object key) => SetTimeScale(key, 0);

    public static void Resume(object key) => RemoveTimeScale(key);

    public static void SetTimeScale(object key, float timeScale)
    {
        timeScales[key] = timeScale;
        RefreshTimeScale();
    }

    public static void RemoveTimeScale(object key)
    {
        timeScales.Remove(key);
        RefreshTimeScale();
    }

    public static void ClearTimeScale()
    {
        timeScales.Clear();
        RefreshTimeScale();
    }

    public static void RefreshTimeScale()
    {
        var product = 1f;
        foreach (var factor in timeScales.Values)
            product *= factor;
        Clock.Scale = product;
    }
}
