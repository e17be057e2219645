namespace Tideward.Battles.Flow;

/// <summary>Opens a battle: the picture of the page whirls into the touched point while the stage is built behind it.</summary>
public sealed class BattleInitTransition : ScreenCover
{
    private const float End = 2;
    private const float QuickHideSeconds = 1;

    private static readonly ShaderName CenterName = "_Center";
    private static readonly ShaderName StepName = "_Step";

    /// <summary>The whirl is over when its clock, at this speed, has reached 2.</summary>
    public float speed = 2.5f;

    public float hideTime = 0.5f;

    private Routine? hiding;
    private float time;

    public static BattleInitTransition? instance { get; private set; }
    public static bool isPlaying => instance is { time: < End };

    /// <summary>Ends once the screen is covered. With <paramref name="animType"/> 1 the picture only stands still.</summary>
    public static IEnumerator<Wait> Begin(Camera camera, Vector2 pos, int animType = 0)
    {
        var transition = Game.Load<Template>(nameof(BattleInitTransition))!.Spawn<BattleInitTransition>();
        yield return Wait.For(transition.Freeze(camera, blur: false));
        transition.HidesAll = true;
        instance?.Node.Destroy();
        instance = transition;
        transition.photo.Material = transition.photo.Material!.Copy();
        transition.photo.Material.Values.Set(CenterName, pos / Screen.Size);
        if (animType == 0)
        {
            transition.Run(transition.Whirl());
        }
        else
        {
            transition.time = End;
            transition.hideTime = QuickHideSeconds;
        }
    }

    public void Hide() => hiding ??= Run(FadeAway());

    protected override void OnDestroy()
    {
        if (instance == this)
            instance = null;
    }

    private IEnumerator<Wait> Whirl()
    {
        while (time < End)
        {
            yield return Wait.Frame;
            time = MathF.Min(End, time + Clock.RealDelta * speed);
            photo.Material!.Values.Set(StepName, time / End);
        }
    }

    private IEnumerator<Wait> FadeAway()
    {
        yield return Wait.For(Fade(1, 0, hideTime));
        Node.Destroy();
    }
}
