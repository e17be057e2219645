namespace Tideward.Media;

/// <summary>Fades several materials by one number, which a timeline can move.</summary>
public sealed class MaterialAlphaManage : Component
{
    public List<Material> mats = [];

    /// <summary>The value that each of them has at an <see cref="alpha"/> of 1. A material without one is left alone.</summary>
    public List<float> alphaValues = [];

    public float alpha = 1;
    public string colorName = "_TintColor";

    private float lastAlpha = -1;

    public void SetAlpha(float alpha, Action? action = null)
    {
        for (var i = 0; i < mats.Count && i < alphaValues.Count; i++)
            Fade(mats[i], alphaValues[i] * Maths.Clamp01(alpha));
        action?.Invoke();
    }

    protected override void OnStart()
    {
        (alpha, lastAlpha) = (1, -1);
        mats.ForEach(material => Fade(material, 1));
    }

    protected override void OnLateStep()
    {
        if (alpha == lastAlpha)
            return;
        lastAlpha = alpha;
        SetAlpha(alpha);
    }

    private void Fade(Material material, float alpha) =>
        material.Values.Set(colorName, (material.Values.FindVector(colorName) ?? Vector4.One) with { W = alpha });
}
