namespace Tideward.UI;

/// <summary>Hides or destroys an effect when its time has run out. It does so once: nothing winds the timer up again.</summary>
public sealed class UIEffectLifeTimer : Component
{
    public float lifeTime = 3;
    public bool isDestory;

    protected override void OnStep()
    {
        if (lifeTime <= 0)
            return;

        lifeTime -= Clock.Delta;
        if (lifeTime > 0)
            return;

        if (isDestory)
            Node.Destroy();
        else
            Node.Active = false;
    }
}
