namespace Tideward.Battles.Flow;

/// <summary>A mote that is thrown out, homes in on a unit and charges its skill.</summary>
public sealed class EnergyDrop : Component
{
    private const int ChargeSound = 304001100;
    private const float HomingRate = 0.75f;
    private const float Attraction = 20;
    private const float HomingSpeed = 200;
    private const float TrailFadeSeconds = 0.5f;
    private const float FlashSeconds = 0.2f, FilledFlashSeconds = 1;

    private static readonly Color Flash = new(0, 0, 1);

    public BaseUnit? target;
    public float energy;
    public Vector3 baseSpeed;
    public Vector3 targetOffest = new(0, 5, 0);

    [Part(".")] private DisplayEffect effect = null!;
    [Part] private TrailDrawer trail = null!;

    private float moveTowardPercent;
    private float trailTime;
    private bool isDead;

    public void Stop()
    {
        if (isDead)
            return;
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

        var aim = target.Position + targetOffest;
        trail.Width = energy * 2;
        Node.Position = isDead ? aim : FlownTowards(aim);
        if (Node.Position == aim || target.isDead)
            Stop();
    }

    private void Charge(BaseUnit unit)
    {
        var fills = false;
        if (unit.skillManager.ActiveSkill is { PowerRatio: < 1 } skill)
        {
            skill.GetPower(energy);
            fills = skill.PowerRatio >= 1;
        }

        Game.Play(ChargeSound, unit.Node);
        unit.equipManager.AddAdditiveColorAnimation(
            SpineMovieClip.ColorAnimationType.FadeOut, Flash, fills ? FilledFlashSeconds : FlashSeconds);
    }

    private Vector3 FlownTowards(Vector3 aim)
    {
        moveTowardPercent = Maths.Clamp01(moveTowardPercent + Clock.Delta * HomingRate);
        baseSpeed += (aim - Node.Position).Normalized() * Clock.Delta * Attraction;
        var drifted = Node.Position + baseSpeed * Clock.Delta * (1 - moveTowardPercent);
        return Maths.MoveTowards(drifted, aim, Clock.Delta * HomingSpeed * moveTowardPercent);
    }
}
