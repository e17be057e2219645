namespace Tideward.Battles.Hud;

/// <summary>A number or a word that rises from a unit. Each type has its own pooled template.</summary>
public sealed class FloatText : Component
{
    private static readonly string[] TemplateNames = [.. Enum.GetNames<FloatTextType>().Select(type => $"FloatText{type}")];

    [Part] public WorldText text = null!;

    [Part(Optional = true)] private SpriteDrawer? roleHead = null;
    private IFloatUp floatUp = null!;
    private List<FloatText>? stack;
    private Vector3 startScale;
    private Color defaultColor, tint, outline;
    private float scale = 1;

    public enum FloatTextType
    {
        WHITE,
        YELLOW,
        RED,
        GREEN,
        MISS,
        SKILL,
        ABSORB,
        GRAY,
        STATIC,
        BLUE,
    }

    public FloatTextType floatTextType { get; private set; }

    public bool IsRemoved { get; private set; }

    /// <summary>The distance from the unit that it follows.</summary>
    public Vector3 Offset
    {
        get => floatUp.Offset;
        set => floatUp.Offset = value;
    }

    public float MovieScale
    {
        set => Node.LocalScale = startScale * scale * value;
    }

    public float Alpha
    {
        set
        {
            text.Color = (defaultColor * tint).WithAlpha(tint.A * value);
            // The rim also lies under the letters, and would turn them grey, so it fades first.
            text.OutlineColor = outline.WithAlpha(tint.A * value * value);
        }
    }

    public string HeadIcon
    {
        set => roleHead?.Sprite = Game.Load<Sprite>(value);
    }

    public static string GetFloatTextName(FloatTextType floatTextType) => TemplateNames[(int)floatTextType];

    /// <summary>The caller writes <see cref="text"/>. Null when there is no battle, or no template for the type.</summary>
    public static FloatText? Create(
        FloatTextType type, BaseUnit followTarget, Vector3 offset, Vector3 direct, float scale, Color tint)
    {
        if (Battle.instance?.battleUI is not { } hud
            || Game.instance.resourcePool.Spawn(GetFloatTextName(type))?.Get<FloatText>() is not { } made)
            return null;
        made.Node.SetParent(hud.TextUIContainer, keepWorld: false);
        made.floatTextType = type;
        made.scale = Math.Clamp(scale, 0.5f, 3);
        made.tint = tint;
        made.IsRemoved = false;
        made.Alpha = 1;
        made.MovieScale = 1;
        made.floatUp.Init(made, followTarget, offset, direct);
        return made;
    }

    /// <summary>Joins the texts over one unit, and leaves them when it ends.</summary>
    public void Join(List<FloatText> texts)
    {
        stack = texts;
        texts.Add(this);
    }

    public void Restart() => floatUp.Reset();

    public void Remove()
    {
        if (IsRemoved)
            return;
        IsRemoved = true;
        stack?.Remove(this);
        stack = null;
        Game.Despawn(Node);
    }

    protected override void OnCreate()
    {
        startScale = Node.LocalScale;
        defaultColor = text.Color;
        outline = text.OutlineColor;
        floatUp = Node.Get<IFloatUp>()!;
    }
}

/// <summary>The motion of a floating text.</summary>
public interface IFloatUp
{
    Vector3 Offset { get; set; }

    void Init(FloatText floatText, BaseUnit followTarget, Vector3 offset, Vector3 direct);

    /// <summary>Starts the text's life again.</summary>
    void Reset();
}
