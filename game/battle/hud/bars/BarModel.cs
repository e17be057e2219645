namespace Tideward.Battles.Hud;

/// <summary>
/// The fill of a health bar. Behind it lies a second layer: the shield, or else the last loss, which blinks and drains away.
/// </summary>
public sealed class BarModel
{
    private const float ShortestTrail = 0.02f;
    private const float CatchUpRate = 5;
    private const float BlinkSeconds = 0.2f, BlinkPeriod = 0.1f;

    private static readonly Color Loss = Color.FromHex(0xA3243B);

    private float changeTime = float.NaN;
    private float fillAmount, shieldAmount, displayAmount;

    /// <summary>Where the fill ends, from 0 to 1.</summary>
    public float Step { get; private set; }

    /// <summary>Where the second layer ends.</summary>
    public float Step2 { get; private set; }

    public Color DropColor { get; private set; }

    /// <summary>True when the fill dropped and a trail starts.</summary>
    public bool SetFillAmount(float v, float shield, bool reset)
    {
        var dropped = !reset && v < fillAmount;
        (fillAmount, shieldAmount) = (v, shield);
        changeTime = dropped ? Clock.Time : float.NaN;
        displayAmount = dropped ? MathF.Min(1, MathF.Max(v + ShortestTrail, displayAmount)) : v;
        return dropped;
    }

    public void Update(float seconds)
    {
        if (shieldAmount > 0)
        {
            displayAmount = fillAmount;
            Step = MathF.Min(fillAmount, 1 - shieldAmount);
            Step2 = Step + shieldAmount;
            DropColor = Color.White;
            return;
        }

        displayAmount = Maths.Lerp(displayAmount, fillAmount, MathF.Min(1, seconds * CatchUpRate));
        (Step, Step2) = (fillAmount, displayAmount);
        var since = Clock.Time - changeTime;
        DropColor = since <= BlinkSeconds && since % BlinkPeriod < BlinkPeriod / 2 ? Color.White : Loss;
    }
}
