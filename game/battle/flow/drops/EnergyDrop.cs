/*
 * Flies a charge to a unit and hands it over once. OnStep moves the drop until it reaches the aim
 * or the target is dead or gone, then calls Stop, which charges a living target and lets the trail
 * fade. OnEnable readies the drop for another flight but leaves target, energy, targetOffest and
 * the baseSpeed that the last flight changed, so those must be set anew.
 */
namespace Tideward.Battles.Flow;

/// <summary>A mote that is thrown out, homes in on a unit's pilot and charges its skill.</summary>
public sealed class EnergyDrop : Component
{
    private const int ChargeSound = 304001100;
    private const float HomingRate = 0.75f;
    private const float Attraction = 20;
    private const float HomingSpeed = 200;
    private const float TrailFadeSeconds = 0.5f;
    private const float FlashSeconds = 0.2f, FilledFlashSeconds = 1;

    /// <summary>A suit is one large picture, which would dazzle.</summary>
    private const float SuitFlash = 0.5f;

    public BaseUnit? target;
    public float energy;
    public Vector3 baseSpeed;
    public Vector3 targetOffest;

    [Part(".")] private DisplayEffect effect = null!;
    [Part] private TrailDrawer trail = null!;

    private float moveTowardPercent;
    private float trailTime;
    private bool isDead;

    public void Stop()
    {
        if (isDead)
            return;
        // Set before the charge, so that a second call cannot charge again.
        isDead = true;
        Tween.To(trail.Seconds, 0, TrailFadeSeconds, seconds => trail.Seconds = seconds).On(this);
        if (target.IsAlive() && !target.isDead && energy > 0)
            Charge(target);
        effect.DestroySelf(false);
    }

    protected override void OnCreate() => trailTime = trail.Seconds;

    protected override void OnEnable()
    {
        isDead = false;
        moveTowardPercent = 0;
        trail.Seconds = trailTime;
    }

    protected override void OnStep()
    {
        if (!target.IsAlive())
        {
            Stop();
            return;
        }

        var aim = SeatOf(target) + targetOffest;
        trail.Width = energy * 2;
        // A stopped drop sticks to the aim, so its trail fades out at the unit even if that moves
        // on.
        Node.Position = isDead ? aim : FlownTowards(aim);
        if (Node.Position == aim || target.isDead)
            Stop();
    }

    private static Vector3 SeatOf(BaseUnit unit) =>
        (unit.equipManager.pilot?.movies ?? unit.equipManager.movies) is [var pilot, ..] ? pilot.Node.Position : unit.Position;

    private void Charge(BaseUnit unit)
    {
        var fills = false;
        // A full skill gets nothing and fills stays false, so the long flash marks just the charge
        // that lifts PowerRatio from below 1 to 1 or more.
        if (unit.skillManager.ActiveSkill is { PowerRatio: < 1 } skill)
        {
            skill.GetPower(energy);
            fills = skill.PowerRatio >= 1;
        }

        Game.Play(ChargeSound, unit.Node);
        var flash = !fills && unit.equipManager.formType == ArmorFormType.AllInOne ? SuitFlash : 1;
        unit.equipManager.AddAdditiveColorAnimation(
            SpineMovieClip.ColorAnimationType.FadeOut, new Color(0, 0, flash, flash), fills ? FilledFlashSeconds : FlashSeconds);
    }

    private Vector3 FlownTowards(Vector3 aim)
    {
        // The homing share grows by 0.75 a second and is full after about 1.33 s. At 0.4 s it is
        // 0.3: 70% of baseSpeed still counts and the pull is 60 units a second. OnStep's equality
        // test needs MoveTowards to end exactly on the aim.
        moveTowardPercent = Maths.Clamp01(moveTowardPercent + Clock.Delta * HomingRate);
        baseSpeed += (aim - Node.Position).Normalized() * Clock.Delta * Attraction;
        var drifted = Node.Position + baseSpeed * Clock.Delta * (1 - moveTowardPercent);
        return Maths.MoveTowards(drifted, aim, Clock.Delta * HomingSpeed * moveTowardPercent);
    }
}
