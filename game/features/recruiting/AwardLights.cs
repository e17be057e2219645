namespace Tideward.Features.Recruiting;

/// <summary>The light that bursts from something before what it brings is shown. It shines on until the page below is covered.</summary>
public sealed class AwardLights
{
    private const float Seconds = 0.5f;

    private readonly List<Node> lights = [];

    /// <param name="then">Runs after a moment of suspense.</param>
    public IEnumerator<Wait> Play(Node target, Action? then)
    {
        using (OLUIRoot.LockInput())
        {
            if (UGUITools.CloneUIGameObject("RecruitAwardLight", target) is { } light)
                lights.Add(light);
            yield return Wait.Seconds(Seconds);
        }

        then?.Invoke();
    }

    public void Clear()
    {
        lights.ForEach(light => light.Destroy());
        lights.Clear();
    }
}
