namespace Tideward.Features.Recruiting;

/// <summary>The rings round the sonar. They widen and light up as a port comes near.</summary>
public sealed class RecruitQuan : Component
{
    /// <summary>From far (0) to near (1): one curve for each ring.</summary>
    public Curve[] sizes = [], alphas = [];

    [Part(".")] private Graphic[] rings = [];

    /// <summary>How near the nearest port is, from 0 to 1.</summary>
    public float Step { get; set; }

    protected override void OnStep()
    {
        for (var i = 0; i < rings.Length; i++)
        {
            rings[i].Node.LocalScale = Vector3.One * sizes[i].At(Step);
            rings[i].Alpha = alphas[i].At(Step);
        }
    }
}
