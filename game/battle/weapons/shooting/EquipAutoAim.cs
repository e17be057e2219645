namespace Tideward.Battles.Weapons;

/// <summary>Tilts a firing weapon towards the nearest enemy on its line, by moving the bone that its arms point at.</summary>
public sealed class EquipAutoAim : Component
{
    private const float MaxAngle = 15;
    private const float FreeAngle = 85;

    /// <summary>The middle part of a body's height, within which it aims.</summary>
    private const float BodyShare = 0.7f;

    private const int FramesBetweenSearches = 5;

    /// <summary>The share of the way to the wanted angle that the arm covers each second.</summary>
    private const float Agility = 20;

    private readonly List<(Bone Aim, Vector2 Level, Bone Shoulder)> arms = [];
    private UnitEquip equip = null!;
    private BaseUnit? target;
    private int frames;
    private float angle;

    /// <summary>A skill aims with it, even if the weapon itself never does.</summary>
    public bool IsForced { get; set; }

    public void Init(UnitEquip equip)
    {
        this.equip = equip;
        foreach (var skeleton in equip.movies.Select(movie => movie.skeletonAnimation).OfType<Skeleton>())
        {
            if (skeleton.FindBone("aimTarget") is { } aim && (skeleton.FindBone("armA") ?? skeleton.FindBone("armB")) is { } arm)
                arms.Add((aim, aim.LocalPosition, arm));
        }
    }

    protected override void OnStep()
    {
        if (equip.unit is not { } unit || equip.equipInfo.AttackRangeData is not { } range || arms.Count == 0)
            return;

        if (!IsForced && !(equip.equipInfo.AutoAim && equip.FSM.IsFiring))
        {
            target = null;
            frames = 0;
        }
        else if (frames++ % FramesBetweenSearches == 0)
        {
            target = Battle.Finder.GetClosestUnitOnZ(
                unit, range.rangeX, range.minRangeX, 2 * range.rangeZ, RangeData.SelectUnitType.Enemies, unit.aiManager?.target);
        }

        angle = Maths.Lerp(angle, WantedAngle(unit), Agility * unit.BattleTime.GetDeltaTime(false));
        var turn = Matrix3x2.CreateRotation(angle * Maths.ToRadians);
        foreach (var (aim, level, shoulder) in arms)
            aim.LocalPosition = shoulder.LocalPosition + Vector2.Transform(level - shoulder.LocalPosition, turn);
    }

    private float WantedAngle(BaseUnit unit)
    {
        if (!target.IsAlive() || target.isDead)
            return 0;

        // It tilts no more than necessary, so that a piercing shot does not end in the ground behind its first target.
        var body = target.GetBounds();
        var shoulder = arms[0].Shoulder.WorldPosition;
        var reach = body.Extents.Y * BodyShare;
        var toTarget = body.Center with { Y = Math.Clamp(shoulder.Y, body.Center.Y - reach, body.Center.Y + reach) } - shoulder;
        var ahead = toTarget.X * (int)unit.Direction;
        var limit = equip.equipInfo.DontLockAimAngle ? FreeAngle : MaxAngle;
        return ahead <= 0 ? 0 : Math.Clamp(MathF.Atan2(toTarget.Y, ahead) * Maths.ToDegrees, -limit, limit);
    }
}
