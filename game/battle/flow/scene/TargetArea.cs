namespace Tideward.Battles.Flow;

/// <summary>A place on the field that reports each unit that enters it, and knows who is there.</summary>
public sealed class TargetArea : Component
{
    public Action<BaseUnit>? OnContactUnit;

    private readonly List<HitShape> inside = [];
    [Part(".")] private HitShape testCollider = null!;
    [Part(Optional = true)] private Node? mark = null;

    /// <summary>Marks a place of the running script.</summary>
    public static TargetArea Place(StagePartData.Target target, Action<BaseUnit>? onContact = null)
    {
        var template = Game.Load<Template>(target.prefab);
        if (template is null)
            Log.Error($"The stage script {Battle.instance.stageID} names the area \"{target.prefab}\", which does not exist.");

        // Without any area no pilot could ever arrive, and the script would wait for good.
        var area = (template ?? Game.Load<Template>(nameof(TargetArea))!).Spawn<TargetArea>(Battle.instance.levelController.Node);
        area.Node.Position = new Vector3(target.pos.X, 0, target.pos.Y);
        area.OnContactUnit = onContact;
        return area;
    }

    public bool Holds(BaseUnit unit)
    {
        foreach (var shape in inside)
        {
            if (UnitOf(shape) == unit)
                return true;
        }

        return false;
    }

    /// <summary>Takes the mark off the ground. What stands there in its place, such as a bush, stays.</summary>
    public void Clear()
    {
        if (mark is null)
            testCollider.Enabled = false;
        else
            Node.Destroy();
    }

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    protected override void OnCreate()
    {
        testCollider.IsTrigger = true;
        testCollider.Entered += Meet;
        testCollider.Exited += shape => inside.Remove(shape);
    }

    private static BaseUnit? UnitOf(HitShape shape) => shape.Node.Get<RoleSubCollider>()?.unit;

    private void Meet(HitShape shape)
    {
        inside.Add(shape);
        if (UnitOf(shape) is not { } unit)
            return;
        unit.Raise(UnitEvent.ARRIVE_TARGET_AREA);
        OnContactUnit?.Invoke(unit);
    }
}
