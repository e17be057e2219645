/*
 * Moves a fighter through three stages: OnStart collects its drawers and gives each skeleton a
 * state machine, subclasses call WalkTo and FireWhenReady as they step, and OnLateStep redraws
 * depth, flash and health bar. Firing is indirect. FireWhenReady only sets the "Fire" parameter,
 * and the gun goes off when a skeleton raises its "fire_1" event, with the target sought again at
 * that moment. Health at zero marks a fighter as dead, and FindTarget passes it over.
 */
namespace Tideward.Debugging;

/// <summary>What mecha and monsters of the proving ground share: a figure run by state graphs, health, and a bar above.</summary>
public abstract class ProvingFighter : Component
{
    public const float Sight = 42;

    private const float FlashSeconds = 0.09f;
    private const float FlashStrength = 0.5f;
    private const float FlinchAbove = 0.2f;
    private const float FullFlashAbove = 0.08f;
    private const float StrideSeconds = 0.4f;
    private const float BarGap = 1.3f;

    [Part] private readonly Node figure = null!;
    [Part] private readonly SpriteDrawer fill = null!;
    [Part] private readonly Node bar = null!;
    [Part(".")] private readonly ProvingGun gun = null!;
    /// <summary>
    /// Layer is the drawer's own order from before the first redraw, kept because OnLateStep
    /// overwrites Order with depth plus this value.
    /// </summary>
    private (SkeletonDrawer Drawer, int Layer)[] layers = [];
    private StateMachine[] machines = [];
    private BoxShape body = null!;
    private float barWidth;
    private float flashLeft;
    private float reloadLeft;
    private float strideLeft;
    private bool moving;

    public StateGraph Graph { get; set; } = null!;
    public float FullHealth { get; set; } = 4000;
    public float Speed { get; set; } = 5;

    public float Health { get; protected set; }
    public float HealthShare => Health / FullHealth;
    public Bounds Body => body.Bounds;

    protected ProvingGround Ground { get; private set; } = null!;

    /// <summary>Where it stands when it has nothing else to do.</summary>
    protected Vector3 Post { get; set; }

    protected abstract ReadOnlySpan<ProvingFighter> Foes { get; }

    public virtual void Hurt(float damage)
    {
        Health = MathF.Max(Health - damage, 0);
        // Length and brightness of the flash follow the share of full health lost: 100 of 4000 is
        // 0.025, over 0.08 gives 0.31, so about 0.028 s. Hits of 8% and more get the full 0.09 s,
        // and the smallest a fifth of it.
        flashLeft = FlashSeconds * Math.Clamp(damage / FullHealth / FullFlashAbove, 0.2f, 1);
        if (damage > FullHealth * FlinchAbove)
            SetAll("Hit", true);
    }

    protected override void OnStart()
    {
        Ground = Node.GetAbove<ProvingGround>()!;
        body = Node.GetBelow<BoxShape>()!;
        layers = [.. figure.GetAllBelow<SkeletonDrawer>().Select(drawer => (drawer, drawer.Order))];
        machines = [.. figure.GetAllBelow<Skeleton>().Select(Animate)];
        barWidth = fill.Size.X;
        bar.Position = Body.Center with { Y = Body.Max.Y + BarGap };
        Post = Node.Position;
        Health = FullHealth;
        reloadLeft = Rng.Range(0, gun.Reload);
    }

    protected override void OnLateStep()
    {
        var order = GameTools.GetSortingOrderByZPosition(Node.Position.Z);
        var flash = Color.White.WithAlpha(FlashStrength * flashLeft / FlashSeconds);
        flashLeft = MathF.Max(flashLeft - Clock.Delta, 0);
        foreach (var (drawer, layer) in layers)
        {
            drawer.Order = order + layer;
            drawer.AddedColor = flash;
        }

        bar.Active = HealthShare is > 0 and < 1;
        fill.Size = fill.Size with { X = barWidth * HealthShare };
        // Shrinking about the middle would bare both ends, so the fill moves left by half of what
        // it lost: at width 2 and half health it is 1 wide and sits at -0.5.
        fill.Node.LocalPosition = new Vector3((fill.Size.X - barWidth) / 2, 0, 0);
    }

    protected void WalkTo(Vector3 goal)
    {
        var far = Vector3.DistanceSquared(Node.Position, goal) > 0.01f;
        if (far)
            Node.Position = Maths.MoveTowards(Node.Position, goal, Speed * Clock.Delta);
        if (far != moving)
            SetAll("Moving", far);
        moving = far;

        strideLeft -= Clock.Delta;
        if (far && strideLeft <= 0 && figure.LocalPosition.Y == 0)
        {
            Ground.Props.ShowDust(Node.Position);
            strideLeft = StrideSeconds;
        }
    }

    protected void FireWhenReady()
    {
        reloadLeft -= Clock.Delta;
        if (reloadLeft > 0)
            return;
        // The wait starts again even without a target, so a fighter with nobody in reach looks
        // again only after another reload.
        reloadLeft = gun.Reload * Rng.Range(0.8f, 1.2f);
        if (FindTarget() is not null)
            SetAll("Fire", true);
    }

    protected void SetAll(string parameter, bool value)
    {
        foreach (var machine in machines)
            machine.SetBool(parameter, value);
    }

    private StateMachine Animate(Skeleton skeleton)
    {
        skeleton.EventRaised += (_, _, raised) =>
        {
            // The event's text names the bone that the shot leaves from. The foe may have died
            // since the trigger, so without a target now nothing is fired.
            if (raised.Name == "fire_1" && skeleton.FindBone(raised.Text) is { } muzzle && FindTarget() is { } target)
                gun.Fire(Ground, muzzle.WorldPosition, target);
        };
        var machine = skeleton.Node.Add<StateMachine>();
        machine.Graph = Graph;
        return machine;
    }

    // The nearest ahead, and rather one in its own lane.
    private ProvingFighter? FindTarget()
    {
        ProvingFighter? best = null;
        var bestCost = float.MaxValue;
        var facing = MathF.Sign(figure.LocalScale.X);
        foreach (var foe in Foes)
        {
            var way = foe.Node.Position - Node.Position;
            var ahead = way.X * facing;
            // A unit of depth costs as much as two ahead: a foe 10 ahead and 4 deep costs 18 and
            // loses to one 15 ahead in the same lane.
            var cost = ahead + MathF.Abs(way.Z) * 2;
            if (foe.Health > 0 && ahead is > 6 and < Sight && cost < bestCost)
                (best, bestCost) = (foe, cost);
        }

        return best;
    }
}
