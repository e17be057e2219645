namespace Tideward.Account;

/// <summary>The title screen's opening, in which the sea leaves. It is seen once and then cleared away.</summary>
public sealed class OpeningAnimationUI : Component
{
    private const float Seconds = 5.5f;

    protected override void OnEnable() => Run(Leave());

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(Seconds);
        Node.Destroy();
    }
}
