namespace Tideward.Battles.Hud;

/// <summary>The mark under the finger that aims.</summary>
public sealed class Aim : Component
{
    private const float CircleSeconds = 0.3f, CircleStart = 2;

    /// <summary>Closes in on the point, to say that the tap was taken.</summary>
    public void PlayCircleMovie() =>
        Tween.To(CircleStart, 1, CircleSeconds, scale => Node.LocalScale = new Vector3(scale)).Eased(Ease.OutCubic).On(this);
}
