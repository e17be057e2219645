namespace Tideward.Features.Garage;

/// <summary>Leads from a slot to where its piece sits on the mecha. It draws itself whenever the slots come out.</summary>
public sealed class PieceLine : Component
{
    private const float Delay = 0.2f, Seconds = 0.3f;
    private const float Thickness = 3;

    /// <summary>The bone of the mecha at which the line ends.</summary>
    public string bone = "";

    /// <summary>How far beside it, for a piece of which only the edge can be seen there.</summary>
    public Vector2 beside;

    [Part] private Box line = null!, dot = null!;

    private EquipManager? mecha;
    private float age;

    /// <param name="mecha">Null for an empty slot.</param>
    public void Show(EquipManager? mecha) => this.mecha = mecha;

    protected override void OnEnable() => age = 0;

    /// <summary>The mecha breathes, and the camera may still be on its way.</summary>
    protected override void OnLateStep()
    {
        age += Clock.RealDelta;
        var end = mecha?.GetBone(bone, showErrorLog: false);
        line.Node.Active = dot.Node.Active = end is not null && age > Delay;
        if (end is null)
            return;
        var reach = (Node.ToLocal(end.WorldPosition).AsVector2() + beside) * Math.Clamp((age - Delay) / Seconds, 0, 1);
        line.Size = new Vector2(reach.Length(), Thickness);
        line.At = reach / 2;
        line.Node.LocalAngles = new Vector3(0, 0, MathF.Atan2(reach.Y, reach.X) * Maths.ToDegrees);
        dot.At = reach;
    }
}
