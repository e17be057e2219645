namespace Tideward.Media;

/// <summary>Freezes the movie of its node a set time after each start, which leaves a still of it.</summary>
public sealed class MovieControllerGizmo : Component
{
    [Part(".")] public MoviePlayer movieCtrl = null!;
    public float activeTime = 1;

    protected override void OnEnable() => movieCtrl.Play();

    protected override void OnStep() => movieCtrl.Paused |= movieCtrl.Time > activeTime;
}
