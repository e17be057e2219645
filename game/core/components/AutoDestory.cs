namespace Tideward.Core;

/// <summary>Destroys its node after a time, or as soon as it is switched off.</summary>
public sealed class AutoDestory : Component
{
    public float durTime;

    private float time;

    protected override void OnStep()
    {
        time += Clock.Delta;
        if (time >= durTime)
            Node.Destroy();
    }

    protected override void OnDisable() => Node.Destroy();
}
