namespace Tideward.Features.Lights;

/// <summary>A shop, or what else stands below a lamp: asleep, and awake over it, with its sign.</summary>
public sealed class StreetShop : Component
{
    private static readonly Color Asleep = Color.FromHex(0x8E97C4), Lit = Color.White;

    [Part] private Image awake = null!;
    [Part(Optional = true)] private Label? sign = null;

    /// <summary>From 0 to 1.</summary>
    public float Awake
    {
        get;
        set
        {
            field = awake.Alpha = value;
            sign?.Color = value > 0.5f ? Lit : Asleep;
        }
    }
}
