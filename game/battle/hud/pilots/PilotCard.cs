/*
 * Draws one pilot's state, but has no step of its own: its owner must call Step regularly for
 * anything to move. Show fills in what stays the same during a fight, and SetHp only hands new
 * ratios to the health model. Step then advances that model and copies its two bars to the images,
 * together with the skill bar, the zoom and the danger tint.
 */
namespace Tideward.Battles.Hud;

/// <summary>How a pilot is doing: her face, her mecha's durability and the power of her skill.</summary>
public sealed class PilotCard : Element
{
    private const float RestingZoom = 1, ReadyZoom = 1.2f;
    private const float ZoomSpeed = 0.8f;
    private const float FlashFadeSpeed = 8, Overshoot = 0.02f;

    private static readonly Color Healthy = Palette.Hp, Low = Palette.HpLow;
    private static readonly Color Charging = Color.FromHex(0x8FB8F0), Ready = Palette.Buoy;

    [Part] public Node changeRoleLightEff = null!;

    private readonly BarModel health = new();
    [Part] private RoundImage spr_icon = null!;
    [Part] private Image grade = null!, spr_hp = null!, spr_hp2 = null!, spr_skill = null!, spr_skill3 = null!;
    [Part] private IconSwitcher zhiye = null!;
    [Part] private Label pilotName = null!, level = null!;
    [Part] private Node black = null!;

    /// <summary>
    /// The dark cover's own active state is the only record of this.
    /// </summary>
    public bool IsDown
    {
        get => black.Active;
        set => black.Active = value;
    }

    public void Show(GirlCreation pilot)
    {
        spr_icon.Sprite = Game.Load<Sprite>(pilot.girlSkinData.HeadIcon);
        grade.Sprite = Game.Load<Sprite>($"ui_frame_{pilot.girlData.GirlQualityType}");
        // The switcher's pictures must be in the order of the profession enum's values.
        zhiye.SelectIndex = (int)pilot.girlData.ProfessionType;
        pilotName.Text = pilot.girlData.Name;
        level.SetNumber(pilot.protoGirl.Level, "'LV '0");
    }

    public void SetHp(HpData hp, bool reset) => health.SetFillAmount(hp.HpRatio, hp.ShieldRatio, reset);

    public void Shatter() =>
        UIBreakRect.CreateInstance(Box, Node, 0.5f, 4, 4, 6, 10, 5, 15).Color = new Color(1, 0.25f, 0.25f);

    public void Step(float power, bool ready, bool inDanger)
    {
        // Must come before the reads below, which take the bars' lengths and the drop's colour
        // from this update.
        health.Update(Clock.RealDelta);
        spr_hp.FillAmount = health.Step;
        spr_hp.Color = inDanger ? Low : Healthy;
        spr_hp2.FillAmount = health.Step2;
        spr_hp2.Color = health.DropColor;

        // A gain shows in white at once, and the bar's own colour follows.
        spr_skill3.FillAmount = power;
        // Aiming a little past the goal lets the bar arrive: a plain Lerp towards 0.5 would only
        // creep closer, while one towards 0.52 crosses 0.5 and is capped there. When power falls,
        // the cap lowers the bar at once.
        var following = Maths.Lerp(spr_skill.FillAmount, power + Overshoot, Clock.RealDelta * FlashFadeSpeed);
        spr_skill.FillAmount = MathF.Min(power, following);
        spr_skill.Color = ready ? Ready : Charging;

        // From 1 to 1.2 at 0.8 a second takes a quarter of a second.
        spr_icon.Zoom = Maths.MoveTowards(spr_icon.Zoom, ready ? ReadyZoom : RestingZoom, ZoomSpeed * Clock.RealDelta);
        // In danger the red swings between 0.1 and 0.3, one full wave in two seconds.
        spr_icon.Tint = Color.Lerp(Color.White, Color.Red, inDanger ? 0.2f + 0.1f * MathF.Sin(Clock.RealTimeWithin(2) * MathF.PI) : 0);
    }
}
