namespace Tideward.Features.Story;

/// <summary>The expressions that a script can ask for.</summary>
public enum Mood
{
    Calm,
    Smile,
    Joy,
    Stern,
    Worry,
    Closed,
}

/// <summary>
/// A character put together from her layers, with her eyes on the node. She blinks, and talks while her text types.
/// </summary>
public sealed class DialogFigure : Component
{
    private const float BlinkSeconds = 0.12f;
    private const float MouthsPerSecond = 12;

    /// <summary>By <see cref="Mood"/>.</summary>
    private static readonly (string Brows, string Eyes, int Mouth)[] Faces =
    [
        ("calm", "open", 0), ("happy", "open", 1), ("happy", "joy", 1),
        ("stern", "open", 2), ("worry", "open", 2), ("calm", "closed", 0),
    ];

    private static readonly int[] Chatter = [1, 2, 1, 3, 2, 0, 2, 1];

    [Part] private Image back = null!;
    [Part] private Image mouth = null!;
    [Part] private Image eyes = null!;
    [Part] private Image front = null!;
    [Part] private Image brows = null!;
    [Part] private Image over = null!;

    private readonly Sprite?[] mouths = new Sprite?[4];
    private string figure = "";
    private Sprite? ownEyes, closedEyes;
    private float blinkPeriod;
    private int restingMouth;

    /// <summary>The text that the character's mouth follows; null while she listens.</summary>
    public TextAnimation? Speech { get; set; }

    /// <summary>How wide the character's mouth is while her voice is heard; 0 is closed.</summary>
    public int? VoiceLevel { get; set; }

    public Color Tint
    {
        get => back.Color;
        set => back.Color = mouth.Color = eyes.Color = front.Color = brows.Color = over.Color = value;
    }

    /// <param name="skin">
    /// As a script names it: see <see cref="DialogCreateDialogRole.skins"/>. One that is not drawn in layers leaves the character in
    /// her own look.
    /// </param>
    public void Become(DialogRoleInfoData role, int skin = DialogCreateDialogRole.OwnSkin)
    {
        var worn = FigureOf(SkinOf(role.ID, skin));
        Become(HasLayer(worn, "back") ? worn : role.roleImgPath, role.ID);
    }

    public static bool IsDrawnInLayers(GirlSkinData skin) => HasLayer(FigureOf(skin), "back");

    /// <summary>The character's layers lie in an atlas of their own, which takes longer to load than a frame lasts.</summary>
    public static ResourceData Prepare(GirlSkinData skin, Action ready) =>
        Game.Load<Sprite>($"{FigureOf(skin)}_back", _ => ready(), ParallelGroup.Icon);

    public void Become(GirlSkinData skin) => Become(FigureOf(skin), skin.GirlId);

    public void SetFace(Mood mood)
    {
        var face = Faces.ElementAtOrDefault((int)mood) is { Brows: not null } known ? known : Faces[0];
        Lay(brows, Layer("brows_" + face.Brows));
        ownEyes = Layer("eyes_" + face.Eyes);
        restingMouth = mood == Mood.Joy ? 2 : 0;
        for (var level = 0; level < mouths.Length; level++)
            mouths[level] = Layer($"mouth_{face.Mouth}_{level}");
        OnStep();
    }

    protected override void OnStep()
    {
        if (figure.Length == 0)
            return;
        var blinks = restingMouth == 0 && Clock.RealTimeWithin(blinkPeriod) < BlinkSeconds;
        Lay(eyes, blinks ? closedEyes : ownEyes);
        var level = Speech is { IsTyping: true }
            ? Chatter[(int)(Clock.RealTimeWithin(Chatter.Length / MouthsPerSecond) * MouthsPerSecond) % Chatter.Length]
            : VoiceLevel ?? restingMouth;
        Lay(mouth, mouths[level]);
    }

    private static GirlSkinData? SkinOf(int pilot, int skin) => skin switch
    {
        DialogCreateDialogRole.OwnSkin => null,
        < 0 => DataTools.GetGirlSkinDataByGrilId(pilot),
        _ => DatasManager.Gets<GirlSkinData>().LastOrDefault(row => (row.GirlId, row.Skin) == (pilot, skin)),
    };

    private static string FigureOf(GirlSkinData? skin) => $"cast_{skin?.Figure}";

    private static bool HasLayer(string figure, string layer) => Game.HasResource($"{figure}_{layer}");

    /// <summary>The layers are trimmed, and each keeps the figure's origin as its pivot.</summary>
    private static void Lay(Image image, Sprite? sprite)
    {
        image.Enabled = sprite is not null;
        if (sprite is null || image.Sprite == sprite)
            return;
        image.Sprite = sprite;
        image.Box.Size = sprite.Size;
        image.Box.Pivot = sprite.Pivot;
        image.Box.At = Vector2.Zero;
    }

    private void Become(string figure, int id)
    {
        this.figure = figure;

        // Each has her own rhythm, so that no two blink together.
        blinkPeriod = 2.9f + id % 7 * 0.31f;
        Lay(back, Layer("back"));
        Lay(front, Layer("front"));
        Lay(over, Layer("over"));
        closedEyes = Layer("eyes_closed");
        SetFace(Mood.Calm);
    }

    /// <summary>Null for a layer that the character does not have, such as a hat.</summary>
    private Sprite? Layer(string layer) => HasLayer(figure, layer) ? Game.Load<Sprite>($"{figure}_{layer}") : null;
}
