namespace Tideward.Media;

/// <summary>Turns its node about its own axes, in degrees a second.</summary>
public sealed class RotationController : Component
{
    public float speedX = 20, speedY = 30, speedZ = 40;

    protected override void OnStep() => Node.Rotate(new Vector3(speedX, speedY, speedZ) * Clock.Delta);
}
