namespace Tideward.UI;

/// <summary>After a while the image beside it fades out and in again, or out for good.</summary>
public sealed class TextureAlphaUpdateManage : Component
{
    /// <summary>Each second.</summary>
    public float speed;

    /// <summary>Seconds before it begins.</summary>
    public float waiteTime = 0.5f;

    public float maxAlpha = 1;

    /// <summary>Whether its node is destroyed when nothing is visible any more.</summary>
    public bool isDestory;

    /// <summary>Hidden until it begins.</summary>
    [Part(Optional = true)] private Node? camera = null;

    [Part(".")] private Graphic image = null!;

    private float time;
    private bool rises;

    protected override void OnStart() => camera?.Active = false;

    protected override void OnStep()
    {
        if (time < waiteTime)
        {
            time += Clock.Delta;
            return;
        }

        camera?.Active = true;
        var alpha = image.Alpha + (rises ? speed : -speed) * Clock.Delta;
        if (alpha > maxAlpha || alpha <= 0)
            rises = alpha <= 0;
        alpha = Math.Clamp(alpha, 0, maxAlpha);
        image.Alpha = alpha;
        if (alpha == 0 && isDestory)
            Node.Destroy();
    }
}
