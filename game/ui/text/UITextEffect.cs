namespace Tideward.UI;

/// <summary>Reveals a text letter by letter while the newest one trembles.</summary>
public sealed class UITextEffect : Component, IMeshModifier
{
    /// <summary>Seconds for a letter.</summary>
    public float speed = 0.05f;

    public float shakeOffest = 4;
    public bool playOnAwake = true;

    [Part(".")] private Label textCompent = null!;
    private float startTime = float.NegativeInfinity;

    public string text
    {
        set
        {
            textCompent.Text = value;
            Play();
        }
    }

    private float Shown => MathF.Floor((Clock.Time - startTime) / speed + 0.25f);

    /// <summary>Reveals other words. Those that stand there already stay as they are.</summary>
    public void Change(string words)
    {
        if (textCompent.Text != words)
            text = words;
    }

    public void Play() => startTime = Clock.Time;

    public void Modify(UIMesh mesh)
    {
        var letters = LetterQuads.Of(mesh, textCompent);
        for (int quad = 0, drawn = 0; quad < letters.Count; quad++)
        {
            if (!letters.IsDrawn(quad) || ++drawn < Shown)
                continue;
            letters.Transform(quad, drawn > Shown ? default : Matrix3x2.CreateTranslation(TextShake.Tremble(shakeOffest)));
        }
    }

    protected override void OnEnable()
    {
        if (playOnAwake)
            Play();
    }

    protected override void OnDisable() => textCompent.MarkDirty();

    protected override void OnStep()
    {
        // A stall may skip the moment at which the last letter comes to rest, so there is a second's grace.
        if (Shown <= textCompent.LetterCount + 1 + 1 / speed)
            textCompent.MarkDirty();
    }
}

/// <summary>Lets the coloured letters of a text tremble for a moment, as when a value has changed.</summary>
public sealed class TextShake : Component, IMeshModifier
{
    public float shakeOffest = 1;
    public bool ignoreWhiteColor = true;

    public static void Begin(Label text, float radius = 4, float duration = 0.5f)
    {
        var shake = text.Node.Add(new TextShake { shakeOffest = radius });
        Tween.To(radius, 0f, duration, Calm).On(shake).OnComplete(shake.Destroy);

        void Calm(float value)
        {
            shake.shakeOffest = value;
            text.MarkDirty();
        }
    }

    public void Modify(UIMesh mesh)
    {
        var letters = LetterQuads.Of(mesh, Node.Get<Label>()!);
        for (var quad = 0; quad < letters.Count; quad++)
        {
            if (!ignoreWhiteColor || letters.ColorOf(quad) != Color.White)
                letters.Move(quad, Tremble(shakeOffest));
        }
    }

    /// <summary>Not from the seeded source: meshes are built when they are drawn, and drawing must not change a replay.</summary>
    internal static Vector2 Tremble(float radius)
    {
        var (sin, cos) = MathF.SinCos(Whim.Range(0, MathF.Tau));
        return new Vector2(cos, sin) * radius * MathF.Sqrt(Whim.Range(0f, 1f));
    }
}
