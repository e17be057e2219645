namespace Tideward.Features.Items;

/// <summary>Swings on its rope for a while after it was hung up.</summary>
public sealed class HangingThing : Component
{
    private const float WidestAngle = 7, SwingsPerSecond = 0.7f, Damping = 1.1f, RestingAngle = 0.8f;

    private float time;

    public void Hang() => time = 0;

    /// <summary>It never hangs quite still, since the whole harbour walks.</summary>
    protected override void OnStep()
    {
        time += Clock.RealDelta;
        var width = RestingAngle + WidestAngle * MathF.Exp(-Damping * time);
        Node.LocalAngles = new Vector3(0, 0, width * MathF.Cos(time * SwingsPerSecond * MathF.Tau));
    }
}
