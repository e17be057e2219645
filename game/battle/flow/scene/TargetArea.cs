namespace Tideward.Battles.Flow;

/// <summary>A place on the field that reports each unit that enters it.</summary>
public sealed class TargetArea : Component
{
    public Action<BaseUnit>? OnContactUnit;

    [Part(".")] private HitShape testCollider = null!;

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        testCollider.IsTrigger = true;
        testCollider.Entered += Meet;
    }

    private void Meet(HitShape shape)
    {
        if (shape.Node.Get<RoleSubCollider>()?.unit is not { } unit)
            return;
        unit.Raise(UnitEvent.ARRIVE_TARGET_AREA);
        OnContactUnit?.Invoke(unit);
    }
}
