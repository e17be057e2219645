namespace Tideward.Battles.Skills;

/// <summary>Marks on the ground where a unit's skill will strike. Pilots who steer themselves step out of an enemy's.</summary>
public sealed class SkillArea : Component
{
    public const int MarkedSound = 307001200;

    /// <summary>The category of the sound of an area that the steered pilot must leave. The others are as quiet as shots.</summary>
    public const string Warning = nameof(Warning);

    private const float FadeSeconds = 0.5f, DashSpeed = 10, TapeSpeed = 1.5f;

    /// <summary>The room that a unit leaves between its body and the area.</summary>
    private const float Margin = 1;

    /// <summary>Its multiples are spread out evenly between whole numbers, however many there are.</summary>
    private const float GoldenRatio = 0.618f;

    private static readonly Vector3[] WaysOut = [-Vector3.UnitX, Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitZ];

    /// <summary>The first is for the player's side, the second for every other.</summary>
    public Color[] targetColors = [], moveColors = [], areaColors = [];

    /// <summary>Runs round what strikes the player's side, so that it is not told by its colour alone.</summary>
    public Sprite? tape;

    [Part] private LineDrawer targetRenderer = null!, moveRenderer = null!;
    [Part] private SpriteDrawer square = null!, disc = null!;

    private BaseUnit unit = null!;
    private RangeData? range;
    private Fade? fade;
    private float time, lifeTime, notice;
    private bool isUnannounced;

    /// <summary>The player does without it. The fight goes on as if she saw it.</summary>
    private bool isTransparent;

    /// <summary>The area last placed. It is kept after hiding.</summary>
    public Bounds? bounds { get; private set; }

    public bool isShow { get; private set; }

    /// <summary>Since it was last laid out.</summary>
    public float SecondsShown => time;

    /// <summary>Whether neither a boss nor another strong enemy strikes here.</summary>
    public bool IsOfCommonEnemy => unit is MonsterUnit { monsterData.MonsterType: <= MonsterType.Normal };

    private bool IsEnemy => unit.camp != Camp.Player;

    /// <summary>
    /// That of the largest pilot. A rectangle strikes whoever touches it, and a player looks at her feet; a circle asks for these.
    /// </summary>
    private static Vector3 Body
    {
        get
        {
            var size = Vector3.Zero;
            foreach (var pilot in Battle.instance.unitManager.players)
                size = Vector3.Max(size, pilot.GetBounds().Size);
            return size with { Y = 0 };
        }
    }

    private bool IsBehindBoss =>
        (bounds is { } area && BossCover.Hides(area.Center)) || BossCover.Hides(Battle.CurrentPlayerPosition);
    private Action<BulletCreator, BaseBullet> StopAtShot => field ??= (_, _) => EndFollow();
    private Action<Vector3> StopAtDash => field ??= _ => EndFollow();

    public void SetTarget(BaseUnit v)
    {
        unit = v;
        targetRenderer.Sprite = IsEnemy ? tape : null;
        Reset();
    }

    public void Reset()
    {
        EndFollow();
        time = 0;
        lifeTime = 0;
        bounds = null;
        isShow = isUnannounced = isTransparent = false;
        targetRenderer.Node.Active = moveRenderer.Node.Active = square.Node.Active = disc.Node.Active = false;
    }

    public void Show()
    {
        fade = null;
        if (!isShow && IsEnemy)
        {
            Battle.instance.levelController.enemySkillAreas.Add(this);
            isUnannounced = true;
        }

        Node.Active = isShow = true;
        UpdateColor(1);
    }

    /// <summary>Fades out over <paramref name="t"/> seconds; with 0 it is gone at once.</summary>
    public void Hide(float t = 0, float delay = 0)
    {
        if (t <= 0)
            Vanish();
        else if (isShow)
            fade = new Fade(Battle.Time + delay, t);
        Unlist();
    }

    /// <summary>
    /// Keeps the area where the range says, as the caster, her chosen point or her target moves. The player may do without those of
    /// her own side.
    /// </summary>
    public void FollowTargetArea(RangeData followed, bool stopWhenShot = false, float limitTime = 0)
    {
        EndFollow();
        isTransparent = !IsEnemy && !LocalStorage.showSkillArea;
        notice = Rng.Value;
        range = followed;
        time = 0;
        lifeTime = limitTime;

        // Where there is no aim yet, the ground of the last skill would be marked.
        SetTargetArea(placed: null, followed);
        SetTargetArea(unit, followed);
        if (stopWhenShot)
        {
            unit.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, StopAtShot);
            unit.eventDispatcher.AddListener(UnitEvent.START_SKILL_RUSH, StopAtDash);
        }

        Show();
    }

    public void EndFollow()
    {
        if (range is null)
            return;
        range = null;
        unit.eventDispatcher.RemoveListener(UnitEquipEvent.CREATE_BULLET, StopAtShot);
        unit.eventDispatcher.RemoveListener(UnitEvent.START_SKILL_RUSH, StopAtDash);
    }

    public void SetTargetArea(BaseUnit caster, RangeData shown)
    {
        var ai = caster.aiManager;
        var point = shown.attackType == RangeData.AttackType.ChosenArea
            ? ai.targetPosition
            : (ai.skillTarget ?? ai.target)?.Position;
        if (!shown.NeedSelectTarget())
            SetTargetArea(shown.GetFaceBounds(caster.Position, (int)caster.Direction), shown);
        else if (point is { } centre)
            SetTargetArea(shown.GetBombBounds(centre), shown);
    }

    public void SetTargetArea(Bounds? placed, RangeData shown)
    {
        bounds = placed;
        targetRenderer.Node.Active = placed is not null;
        square.Node.Active = placed is not null && !shown.circle;
        disc.Node.Active = placed is not null && shown.circle;
        if (placed is not { } area)
            return;

        area.Center = area.Center with { Y = Battle.groundY };
        if (IsEnemy && !shown.circle)
            area.Size += Body;
        square.Size = disc.Size = area.Size.XZ();
        HoldFill(area);
        if (shown.circle)
            GameTools.DrawCircle(area, targetRenderer);
        else
            GameTools.DrawBounds(area, targetRenderer);
    }

    /// <summary>Shows the way that the caster must go before she is in reach.</summary>
    public void SetMoveTarget(Vector3 target)
    {
        moveRenderer.Node.Active = target != unit.Position;
        moveRenderer.SetPoints(target, unit.Position);
    }

    public void HideMoveTarget() => moveRenderer.Node.Active = false;

    /// <summary>
    /// Whether the pilot at this place in her squad notices it, when that share of them does. The next time it is different
    /// pilots.
    /// </summary>
    public bool IsNoticed(int place, float share) => (notice + place * GoldenRatio) % 1 < share;

    public bool IsNeedAvoid(BaseUnit other) => IsNeedAvoid(other, other.Position);

    public bool IsNeedAvoid(BaseUnit other, Vector3 targetCenter) =>
        Vector4.GreaterThanAll(GetAvoidBounds(other, targetCenter), Vector4.Zero);

    public Vector3 GetAvoidVector(BaseUnit other) => GetAvoidVector(other, other.Position);

    /// <summary>The shortest step out that stays on the battlefield; zero when none is needed or possible.</summary>
    public Vector3 GetAvoidVector(BaseUnit other, Vector3 targetCenter)
    {
        if (!IsNeedAvoid(other, targetCenter))
            return Vector3.Zero;
        var distances = GetAvoidBounds(other, targetCenter);
        var (best, shortest) = (Vector3.Zero, float.MaxValue);
        for (var side = 0; side < WaysOut.Length; side++)
        {
            var step = WaysOut[side] * (distances[side] + Margin);
            var goal = targetCenter + step;
            if (distances[side] < shortest && MathF.Abs(goal.Z) <= Battle.groundHeight && Battle.IsInSceneLimit(goal.X))
            {
                best = step;
                shortest = distances[side];
            }
        }

        return best;
    }

    protected override void OnLateStep()
    {
        if (!unit.IsAlive() || !isShow && fade is null)
            return;
        square.Enabled = disc.Enabled = targetRenderer.Enabled = moveRenderer.Enabled = unit.layerVisible;
        if (range is not null)
            SetTargetArea(unit, range);
        if (bounds is { } area)
            HoldFill(area);
        if (isUnannounced && isShow)
            Announce();
        targetRenderer.TileOffset = Clock.RealTimeWithin(1 / TapeSpeed) * TapeSpeed;
        targetRenderer.SortingLayer = IsEnemy && IsBehindBoss ? SortingLayer.Overlay : SortingLayer.Scene;
        if (moveRenderer.Node.Active)
        {
            moveRenderer.Points[1] = unit.Position;
            moveRenderer.TileOffset = Clock.RealTimeWithin(1 / DashSpeed) * DashSpeed;
        }

        time += unit.BattleTime.GetDeltaTime(false);
        if (lifeTime > 0 && time >= lifeTime || Battle.instance.levelController.IsOver)
            Hide(FadeSeconds);
        if (fade?.Alpha is not { } alpha)
            return;
        UpdateColor(alpha);
        if (alpha == 0)
            Vanish();
    }

    protected override void OnDisable()
    {
        EndFollow();
        Unlist();
    }

    /// <summary>Not before the first step after it was shown: only then has the cast chosen its place.</summary>
    private void Announce()
    {
        isUnannounced = false;
        var sound = Game.Play(MarkedSound, unit.Node);
        if (Battle.CurrentPlayer is { } player && IsNeedAvoid(player))
            sound?.Category(Warning);
    }

    // The distances to the left, right, near and far edge, all above 0 for a unit inside.
    private Vector4 GetAvoidBounds(BaseUnit other, Vector3 at)
    {
        if (bounds is not { } area)
            return Vector4.Zero;
        area.Size += other.GetBounds().Size + new Vector3(2 * Margin);
        return new Vector4(at.X - area.Min.X, area.Max.X - at.X, at.Z - area.Min.Z, area.Max.Z - at.Z);
    }

    /// <summary>The fill hangs on the unit, which may leap away from the line.</summary>
    private void HoldFill(Bounds area) =>
        square.Node.Position = disc.Node.Position = area.Center with { Y = Battle.groundY };

    private void UpdateColor(float alpha)
    {
        targetRenderer.StartColor = targetRenderer.EndColor = Faded(targetColors, alpha);
        moveRenderer.StartColor = moveRenderer.EndColor = Faded(moveColors, alpha);
        square.Color = disc.Color = Faded(areaColors, alpha);
    }

    private Color Faded(Color[] colors, float alpha)
    {
        var color = colors[IsEnemy ? 1 : 0];
        return color.WithAlpha(isTransparent ? 0 : color.A * alpha);
    }

    private void Unlist()
    {
        if (isShow && Battle.HasInstance)
            Battle.instance.levelController.enemySkillAreas.Remove(this);
        isShow = false;
    }

    private void Vanish()
    {
        fade = null;
        lifeTime = 0;
        Node.Active = false;
    }

    private readonly record struct Fade(float Start, float Seconds)
    {
        public float Alpha => 1 - Maths.Clamp01((Battle.Time - Start) / Seconds);
    }
}
