namespace Tideward.Features.Pilots;

/// <summary>
/// The whole picture of a pilot, on the image beside it, with a face that lives: she blinks, has a mood, and talks and looks as
/// her voice does.
/// </summary>
public sealed class PilotPicture : MouthView
{
    private const int FullFigureMouth = 2;

    /// <summary>The size of the drawing, and where in it the pilot has her eyes, from its middle.</summary>
    private static readonly Vector2 Drawing = new(640, 1460), Eyes = new(-10, 460);

    /// <summary>By the face that a line is spoken with.</summary>
    private static readonly Mood[] VoiceMoods = [Mood.Calm, Mood.Smile, Mood.Stern];

    [Part(".")] private Image picture = null!;

    private DialogFigure head = null!;
    private ResourceData? layers;
    private Mood shownMood, voiceMood;

    /// <summary>How the pilot looks while she says nothing.</summary>
    public Mood Mood { get; set; }

    /// <summary>It stands between the pilot's eyes.</summary>
    public Node Face => head.Node;

    /// <summary>Without a skin there is no picture.</summary>
    public void Show(GirlSkinData? skin, Mood mood = Mood.Calm)
    {
        Mood = mood;
        picture.Hidden = skin is null;
        layers?.Halt();
        head.Node.Active = false;
        if (skin is null)
            return;
        picture.Sprite = Game.Load<Sprite>(skin.Cartoon);
        curName = skin.GirlVoice;
        if (DialogFigure.IsDrawnInLayers(skin))
            layers = DialogFigure.Prepare(skin, () => ComeAlive(skin));
        else
            Node.GetOrAdd<UIMouth>().CreateFrom(skin.ID, FullFigureMouth);
    }

    public override void SetTextureIndex(string name, int index, int face = -1, int actor = -1)
    {
        base.SetTextureIndex(name, index, face, actor);
        if (Accepts(name))
            voiceMood = VoiceMoods.ElementAtOrDefault(face);
    }

    protected override void OnCreate() => head = Game.Load<Template>("DialogFigure")!.Spawn<DialogFigure>(Node);

    protected override void OnDestroy() => layers?.Halt();

    protected override void OnLateStep()
    {
        head.VoiceLevel = visible ? gT : null;

        // Nothing that the pilot says takes her joy away, or her worry.
        var mood = visible && Mood is not (Mood.Joy or Mood.Worry) ? voiceMood : Mood;
        if (mood != shownMood)
            head.SetFace(shownMood = mood);
        head.Tint = picture.Color * picture.Tint;

        var scale = MathF.Min(picture.Box.Rect.Width / Drawing.X, picture.Box.Rect.Height / Drawing.Y);
        var place = head.Node.Get<Box>()!;
        place.At = Eyes * scale;
        head.Node.LocalScale = new Vector3(scale, scale, 1);
    }

    private void ComeAlive(GirlSkinData skin)
    {
        head.Node.Active = true;
        head.Become(skin);
        shownMood = Mood.Calm;
        OnLateStep();
    }
}
