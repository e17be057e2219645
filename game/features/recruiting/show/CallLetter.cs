namespace Tideward.Features.Recruiting;

/// <summary>The letter that calls a pilot aboard. Its colour tells how rare she is, but not who she is.</summary>
public sealed class CallLetter : Component
{
    private const string TurnState = "kachuaixn";

    private const float RayAlpha = 0.45f;

    /// <summary>By quality: N, R, SR, SSR, UR.</summary>
    public Color[] lights = [];

    [Part(".")] private StateMachine motion = null!;
    [Part] private Image face = null!;
    [Part] private Graphic upLight = null!, downlight = null!;
    [Part] private Node glints = null!;

    public bool IsTurned => AnimatorUtils.IsAnimComplete(motion, StateGraph.Hash(TurnState));

    public void Arrive(GirlQualityType quality)
    {
        face.Sprite = Game.Load<Sprite>($"call_{quality}");
        var light = lights[Math.Min((int)quality, lights.Length - 1)];
        (upLight.Color, downlight.Color) = (light.WithAlpha(RayAlpha), light);

        // The common letter does not shine.
        upLight.Node.Active = glints.Active = quality > GirlQualityType.N;
        motion.Play("kabianhuanBack");
    }

    public void Turn() => motion.Play(TurnState);
}
