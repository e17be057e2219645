namespace Tideward.Map;

/// <summary>Something that runs along places of the plan, such as a chain or a painted line.</summary>
public sealed class MapTrail : Component
{
    /// <summary>Their names, or points as "column:row".</summary>
    public string[] places = [];

    [Part(".")] private LineDrawer line = null!;

    protected override void OnCreate()
    {
        var plan = Node.Parent!.Get<PrefabChecker>()!.Plan;
        foreach (var place in places)
            line.Points.Add(plan.PointAt(place)!.Value);
    }
}
