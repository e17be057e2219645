namespace Tideward.Battles.AI;

/// <summary>Walks until the target is inside the fire area of a part.</summary>
public sealed class UnitFollowInWeaponFireArea : UnitTask
{
    public EquipPartType equipType;
    public Shared<bool> OnlyZ = false;
    public Shared<bool> OnlyX = false;
    public Shared<bool> faceToTargetUnit = true;
    public float deviation = 0.1f;

    private FollowBand band;

    protected override void OnStart()
    {
        var area = unit.GetEquipFireBounds(equipType);
        band = new(area.Min.X, area.Max.X, area.Max.Z / 3);
    }

    protected override TreeStatus OnTick()
    {
        if (unit.target?.Position is not { } followed)
            return TreeStatus.Failure;
        if (band.Farthest == 0)
            return TreeStatus.Success;
        var at = unit.position;
        if (OnlyZ.Value)
            followed.X = at.X;
        else if (OnlyX.Value)
            followed.Z = at.Z;
        var isThere = OnlyZ.Value ? MathF.Abs(at.Z - followed.Z) < band.Depth : band.Holds(at, followed, deviation);
        if (isThere || faceToTargetUnit.Value)
            unit.SetFaceDirection(followed);
        if (!isThere)
            unit.MoveTo(OnlyZ.Value ? followed : band.PlaceFor(at, followed));
        return SucceedIf(isThere);
    }

    protected override void OnEnd() => unit.StopMove();
}
