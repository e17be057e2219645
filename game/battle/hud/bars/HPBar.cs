/*
 * Shows one unit's health on a bar that is borrowed from the resource pool. CreateHPBar spawns it,
 * and SetTarget binds it by subscribing to the unit's health and to events of the battle; Remove
 * undoes those subscriptions before the node goes back. Health events lead through UpdateHP into
 * barModel, and battle events through Refresh into the colour and the helm marks. OnLateStep
 * advances the model and, while the unit is alive, lets Follow place the bar, the arrow and the
 * marks.
 */
namespace Tideward.Battles.Hud;

/// <summary>
/// A unit's health in the scene: at the feet of friends and above enemies. It also carries the marks of the pilot who is steered,
/// and of the unit that a skill is aimed at.
/// </summary>
public sealed class HPBar : Component
{
    /// <summary>
    /// Indexes into skinColors, which must hold three colours before SetTarget first calls Refresh.
    /// </summary>
    private const int Controlled = 0, Friend = 1, Enemy = 2;
    private const int DefectorId = 9029;
    private const float ShakeSeconds = 0.2f, ShakeRadius = 0.1f;
    private const float BarDrop = 0.9f, BarRise = 0.2f, ArrowRise = 2;

    /// <summary>Whatever the size of the unit, its bar stays readable and modest.</summary>
    private const float SmallestScale = 0.36f, LargestScale = 0.44f;

    /// <summary>How near a bar may come to the root of a pilot's head, in the picture.</summary>
    private const float FaceRoom = 3;

    /// <summary>
    /// SetTarget and Remove both loop over this list, so an event added here is unsubscribed as
    /// well.
    /// </summary>
    private static readonly EventName<PlayerUnit>[] RefreshEvents =
        [UnitEvent.SWITCH_ROLE, UnitEvent.CUTIN_START, UnitEvent.CUTIN_END];

    /// <summary>For the controlled pilot, other friends and enemies.</summary>
    public Color[] skinColors = [];

    private readonly BarModel barModel = new();
    [Part] private Node body = null!, selectArrow = null!, destoryAnim = null!;
    [Part] private SceneBar bar = null!, expBar = null!;
    [Part] private WorldText hpTextMesh = null!, levelText = null!;
    [Part] private StateMachine select = null!;
    [Part("body")] private HelmMarks helmMarks = null!;

    private Battle battle = null!;
    private BaseUnit? unit;
    private UnitBone? unitBone;
    private Vector3 startScale;
    private bool isEnemy;
    private float shakeTime;

    public Vector3 OffsetPosition { get; set; }

    /// <summary>
    /// Starts false, and nothing in this class sets it: the bar stays hidden until its user turns
    /// it on.
    /// </summary>
    public bool Visible { get; set; }

    /// <summary>
    /// Keeps the value as given and clamps only what the node gets: 1 scales it to 0.44 of
    /// startScale, 0.2 to 0.36. The initial 1 goes straight to the backing field, so the node is
    /// untouched until the first assignment.
    /// </summary>
    public float Scale
    {
        get;
        set
        {
            field = value;
            Node.LocalScale = startScale * Math.Clamp(value, SmallestScale, LargestScale);
        }
    } = 1;

    public bool Selected { get; set; }

    /// <summary>The marks over the steered pilot, while they are to be seen.</summary>
    public Vector3? Magazine => helmMarks.Magazine;
    public Vector3? Helm => helmMarks.Helm;

    public static void CreateHPBar(BaseUnit unit, Vector3 offset, Action<HPBar>? callBack = null)
    {
        // If the pool yields no bar, the callback isn't called either.
        if (Game.instance.resourcePool.Spawn("MonsterHPBar")?.Get<HPBar>() is not { } hpBar)
            return;
        hpBar.OffsetPosition = offset;
        hpBar.SetTarget(unit);
        // Comes after SetTarget, so that the caller can change its defaults, such as the hidden
        // experience bar and level.
        callBack?.Invoke(hpBar);
    }

    public void UpdateHP(bool reset)
    {
        var hp = unit!.HPData;
        if (barModel.SetFillAmount(hp.HpRatio, hp.ShieldRatio, reset))
            shakeTime = ShakeSeconds;

        // A pilot with full health needs no number: four of them would clutter the fight.
        hpTextMesh.Enabled = (unit.camp == Camp.Player || unit.marks.isProtected) && hp.HpRatio < 1;
        // Cut, not rounded: a ratio of 0.996 shows 99%, and anything below 0.01 shows 0%.
        if (hpTextMesh.Enabled)
            hpTextMesh.SetNumber((int)(hp.HpRatio * 100), "0'%'");
    }

    public void Remove(bool immediately)
    {
        // A second call finds no unit and does nothing, so the node isn't despawned twice.
        if (IsGone || unit is null)
            return;
        unit.eventDispatcher.RemoveListener(UnitEvent.HP_CHANGE, HPChangeHandler);
        foreach (var name in RefreshEvents)
            battle.eventDispatcher.RemoveListener(name, RefreshHandler);
        battle.eventDispatcher.RemoveListener(BattleEvent.BATTLE_START, Refresh);
        helmMarks.SetPilot(null);
        Selected = false;

        // Read before the unit is let go, because Break runs on without it.
        var hitDirection = (int)unit.lastHitDirect;
        unit = null;
        unitBone = null;
        if (immediately || !IsRunning)
            Game.Despawn(Node);
        else
            Run(Break(hitDirection));
    }

    public void ShowEXPAndLevelUI(bool showEXP, bool showLevel)
    {
        expBar.Node.Active = showEXP;
        levelText.Enabled = showLevel;
    }

    public void SetLegvelAndExp(int level, float expRatio)
    {
        levelText.SetNumber(level, "'LV.'0");
        expBar.Show(expRatio);
    }

    public void SetBarColor(Color color) => expBar.fill.Color = color;

    public void SetBarBGColor(Color color) => expBar.back.Color = color;

    protected override void OnCreate() => startScale = Node.LocalScale;

    protected override void OnLateStep()
    {
        // Goes on without a living unit, so the last loss still drains while Break waits.
        barModel.Update(Clock.Delta);
        bar.Show(barModel);
        if (!unit.IsAlive())
            return;
        body.Active = Visible && unit.layerVisible;
        if (body.Active)
            Follow(unit);
    }

    private void SetTarget(BaseUnit target)
    {
        unit = target;
        battle = Battle.instance;
        unitBone = target.equipManager.GetBone("head", false);
        Node.SetParent(battle.battleUI.SpaceUIContainer, keepWorld: false);
        Scale = 1;
        // Hidden until OnLateStep shows the body and places it in the same step, so the bar isn't
        // seen where it was last used.
        body.Active = destoryAnim.Active = false;
        ShowEXPAndLevelUI(showEXP: false, showLevel: false);

        target.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, HPChangeHandler);
        foreach (var name in RefreshEvents)
            battle.eventDispatcher.AddListener(name, RefreshHandler);
        battle.eventDispatcher.AddListener(BattleEvent.BATTLE_START, Refresh);
        Refresh();
        // The reset overwrites what barModel kept from an earlier unit, and so starts neither a
        // trail nor a shake.
        UpdateHP(reset: true);
    }

    private void HPChangeHandler(UnitEvent change) => UpdateHP(change.reset);

    private void RefreshHandler(PlayerUnit concerned) => Refresh();

    private void Refresh()
    {
        // A PlayerUnit with DefectorId counts as an enemy whatever its camp. Below, the enemy
        // colour also wins over that of the controlled pilot.
        isEnemy = unit is PlayerUnit { GirlID: DefectorId } or { camp: not (Camp.Player or Camp.NeutralFriendly) };
        var isControlled = unit == Battle.CurrentPlayer;
        bar.fill.Color = skinColors[isEnemy ? Enemy : isControlled ? Controlled : Friend];
        helmMarks.SetPilot(isControlled ? unit as PlayerUnit : null);
    }

    private void Follow(BaseUnit target)
    {
        // Takes the height of the ground, not of the unit, so a friend's bar stays down when the
        // unit leaves the ground.
        var feet = target.Position with { Y = Battle.groundY };
        var top = MathF.Max(target.GetBounds().Max.Y, unitBone?.WorldPosition.Y ?? 0);
        var place = feet with { Y = isEnemy ? top + BarRise : feet.Y - BarDrop };
        // While time stands still the shake neither trembles nor runs down, and it goes on
        // afterwards.
        if (shakeTime > 0 && Clock.Scale > 0)
        {
            shakeTime -= Clock.Delta;
            place += new Vector3(TextShake.Tremble(ShakeRadius), 0);
        }

        Node.Position = feet;
        bar.Node.Position = place + OffsetPosition;
        // Drawn over the scene only where it hides no pilot's face; that is checked anew in each
        // step, as camera and pilots move.
        bar.IsOnTop = (isEnemy || helmMarks.IsShown) && !CrossesFace(place + OffsetPosition);
        selectArrow.Position = feet with { Y = top + ArrowRise };
        // The parameter of the state machine bears the property's name, so renaming Selected would
        // break the link.
        select.SetBool(nameof(Selected), Selected);
        helmMarks.Follow(feet with { Y = top });
    }

    /// <summary>
    /// Tells whether the bar, seen from the camera, would lie over the head of any pilot, its own
    /// included. A bar 20 wide at a world scale of 0.5 reaches 10 / 2 + 3 = 8 to either side, and 3
    /// up and down. Pilots without a bar or a head bone are passed over.
    /// </summary>
    private bool CrossesFace(Vector3 place)
    {
        var eye = Battle.SceneCamera.Node.Position;
        var reach = bar.width / 2 * bar.Node.WorldScale.X + FaceRoom;
        foreach (var pilot in battle.unitManager.players)
        {
            if (pilot.hpBar?.unitBone?.WorldPosition is not { } face)
                continue;

            // Where the line of sight to the face passes the bar's depth.
            var apart = Vector3.Lerp(eye, face, (place.Z - eye.Z) / (face.Z - eye.Z)) - place;
            if (MathF.Abs(apart.X) < reach && MathF.Abs(apart.Y) < FaceRoom)
                return true;
        }

        return false;
    }

    private IEnumerator<Wait> Break(int hitDirection)
    {
        // Leaves the emptied bar in view for a moment. The effect then takes its place, tilted by
        // 35 degrees times the hit direction, and plays only if the body was visible. The node
        // goes back to the pool last, 0.75 seconds after the start.
        yield return Wait.Seconds(0.25f);
        destoryAnim.Position = bar.Node.Position;
        destoryAnim.LocalAngles = new Vector3(0, 0, 35 * hitDirection);
        destoryAnim.Active = body.Active;
        body.Active = false;
        yield return Wait.Seconds(0.5f);
        Game.Despawn(Node);
    }
}
