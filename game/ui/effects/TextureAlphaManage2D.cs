namespace Tideward.UI;

/// <summary>Lets the image beside it pulse: along a curve, there and back, or without one in even steps.</summary>
public sealed class TextureAlphaManage2D : Component
{
    /// <summary>Alpha over seconds.</summary>
    public Curve curve = new();

    /// <summary>Without a curve: by how much the alpha changes in a step, and the seconds from one to the next.</summary>
    public float speed, upateTime = 0.02f;

    /// <summary>Without a curve: the seconds of rest at either end.</summary>
    public float waiteTime = 0.5f;

    public float maxAlpha = 1;

    /// <summary>When off, a curve is played once.</summary>
    public bool loop = true;

    /// <summary>Whether it begins by rising.</summary>
    public bool isAdd;

    [Part(".")] private Graphic image = null!;

    private float time;

    protected override void OnEnable()
    {
        if (curve.Keys.Count == 0)
            Run(Pulse());
    }

    protected override void OnStep()
    {
        if (curve.Keys.Count == 0)
            return;
        time += isAdd ? Clock.Delta : -Clock.Delta;
        Fade(curve.At(time));
        if (time > curve.Duration)
        {
            time = curve.Duration;
            Enabled = loop;
            isAdd &= !loop;
        }
        else if (time <= 0)
        {
            (time, isAdd) = (0, !isAdd);
        }
    }

    private IEnumerator<Wait> Pulse()
    {
        while (true)
        {
            var alpha = image.Alpha + (isAdd ? speed : -speed);
            var isAtEnd = alpha > maxAlpha || alpha <= 0;
            alpha = Math.Clamp(alpha, 0, maxAlpha);
            if (isAtEnd)
            {
                isAdd = alpha == 0;
                yield return Wait.Seconds(waiteTime);
            }

            Fade(alpha);
            yield return Wait.Seconds(upateTime);
        }
    }

    private void Fade(float alpha) => image.Alpha = alpha;
}
