namespace Tideward.Features.Tutorial;

/// <summary>Draws a circle that closes in on a point of the screen. It lies beside a picture as large as the screen.</summary>
public sealed class CombatConfirmGuide : Component
{
    private static readonly ShaderName Centre = "_Centre", Width = "_Width";

    /// <summary>Seconds of real time.</summary>
    public float workingTime = 0.5f, startDelay = 2;

    /// <summary>How wide the circle is at first and at last, as a share of the screen's height.</summary>
    public float org_Scale = 1, des_Scale = 1;

    [Part(".")] private RawImage combatConfirmGuideImage = null!;

    private Material material = null!;
    private float workingTimer;

    /// <summary>Whether it is still closing in.</summary>
    public bool working { get; private set; }

    /// <summary>In pixels.</summary>
    public Vector2 CombatConfirmGuidePosition { get; private set; }

    public void StartCombatConfirmGuide(float x, float y)
    {
        (working, workingTimer) = (true, workingTime);
        CombatConfirmGuidePosition = new(x, y);
        combatConfirmGuideImage.Hidden = false;
        Draw(org_Scale);
    }

    protected override void OnCreate()
    {
        combatConfirmGuideImage.Material = material = combatConfirmGuideImage.Material!.Copy();
        combatConfirmGuideImage.Hidden = true;
    }

    protected override void OnStep()
    {
        if (startDelay > 0)
        {
            startDelay -= Clock.RealDelta;
            return;
        }

        workingTimer -= Clock.RealDelta;
        working &= workingTimer >= 0;
        if (working)
            Draw(float.Lerp(des_Scale, org_Scale, MathF.Pow(workingTimer / workingTime, 3)));
    }

    private void Draw(float scale)
    {
        material.Values.Set(Centre, CombatConfirmGuidePosition);
        material.Values.Set(Width, scale * Screen.Height);
    }
}
