namespace Tideward.Battles.Flow;

/// <summary>The light that a place throws on the figures in it: the colour of its hour, and its lamps.</summary>
public static class SceneLight
{
    /// <summary>How much of a lamp's colour is laid over a figure right below it.</summary>
    private const float Glare = 0.16f;

    static SceneLight() => World.Resetting += () =>
    {
        Sky = Color.White;
        Lamps.Clear();
        Hours.Clear();
    };

    /// <summary>The player's switch.</summary>
    public static bool IsOn => LocalStorage.light < 2;

    /// <summary>White is the plain day in which figures are drawn.</summary>
    internal static Color Sky { get; set; } = Color.White;

    internal static List<LightObj> Lamps { get; } = [];

    /// <summary>The last of them rules.</summary>
    internal static List<SceneData> Hours { get; } = [];

    /// <summary>What multiplies the colour of a figure at a place, and what is added to it.</summary>
    public static (Color Multiplied, Color Added) On(Vector3 place)
    {
        if (!IsOn || (Sky == Color.White && Lamps.Count == 0))
            return (Color.White, Color.Clear);

        var (lit, glow) = (0f, Color.Clear);
        foreach (var lamp in Lamps)
        {
            var share = lamp.ShareAt(place);
            if (share > lit)
                (lit, glow) = (share, lamp.color);
        }

        return (Color.Lerp(Sky, Color.White, lit), glow.WithAlpha(Glare * lit));
    }
}

/// <summary>Gives the figures of a place the colour of its hour.</summary>
public sealed class SceneData : Component
{
    public Color ambientColor = new(224 / 255f, 224 / 255f, 224 / 255f);

    /// <summary>Dims or brightens that colour.</summary>
    public float lightMul = 1;

    private Color shown;

    private Color Light => ambientColor * new Color(lightMul, lightMul, lightMul);

    protected override void OnEnable()
    {
        SceneLight.Hours.Add(this);
        Shine();
    }

    // Only a change is written, since a piece that was placed may have brought a light of its own.
    protected override void OnStep()
    {
        if (SceneLight.Hours[^1] == this && Light != shown)
            Shine();
    }

    protected override void OnDisable()
    {
        SceneLight.Hours.Remove(this);
        if (SceneLight.Hours is [.., var other])
            other.Shine();
        else
            SceneLight.Sky = Color.White;
    }

    private void Shine() => SceneLight.Sky = shown = Light;
}
