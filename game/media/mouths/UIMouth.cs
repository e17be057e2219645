namespace Tideward.Media;

/// <summary>
/// Draws a talking mouth over the portrait on its node, an image or a sprite. Places count from 0 to 1 across the plain
/// portrait, and a scale says how many mouths would fit across it.
/// </summary>
public sealed class UIMouth : MouthView
{
    /// <summary>By level.</summary>
    public Sprite?[] Textures = new Sprite?[4];
    public Vector2 offest;
    public float rotate;

    /// <summary>Zero hides the mouth.</summary>
    public Vector3 scale;

    /// <summary>A patch of skin that covers the painted mouth.</summary>
    public Sprite? bgTexture;
    public Color bgColor;
    public Vector2 bgScale = Vector2.One;

    /// <summary>Which picture of the pilot is shown: 0 the plain one, 1 the medium one, 2 the big one.</summary>
    public int iconType;

    // Scale and offset from a place in that picture to the same place in the plain one.
    public Vector4 MiddleScale = new(1.89f, 1.89f, -0.41f, -0.69f);
    public Vector4 BigScale = new(1.6f, 3.2f, -0.3f, -1.79f);

    // The second person of a double portrait.
    public Sprite?[] Textures2 = [];
    public Vector2 offest2;
    public float rotate2;
    public Vector3 scale2;

    private MouthPatch[] patches = [];

    /// <summary>
    /// Takes the mouth and the voice of a pilot's skin. Without a "Mouth_" template for it, the mouth stays still.
    /// </summary>
    public void CreateFrom(int girlSkinId, int type)
    {
        Clear();
        var asset = $"Mouth_{girlSkinId}";
        if (!Game.HasResource(asset))
            return;
        if (type > 0 && Game.HasResource(asset + "b"))
            asset += "b";

        var model = Game.Load<Template>(asset, isTemp: true)?.Spawn();
        CopyFrom(model?.Get<UIMouth>(), type);
        model?.Destroy();
        curName = DatasManager.Get<GirlSkinData>(girlSkinId)?.GirlVoice is { Length: > 0 } voice ? voice : curName;
    }

    public void Clear()
    {
        visible = false;
        curName = "none";
    }

    public void CopyFrom(UIMouth? mouth, int type)
    {
        if (mouth is null)
            return;
        Textures = mouth.Textures;
        offest = mouth.offest;
        rotate = mouth.rotate;
        scale = mouth.scale;
        Textures2 = mouth.Textures2;
        offest2 = mouth.offest2;
        rotate2 = mouth.rotate2;
        scale2 = mouth.scale2;
        bgTexture = mouth.bgTexture;
        bgColor = mouth.bgColor;
        bgScale = mouth.bgScale;
        MiddleScale = mouth.MiddleScale;
        BigScale = mouth.BigScale;
        iconType = type;
    }

    protected override bool Accepts(string name) => string.IsNullOrEmpty(curName) || base.Accepts(name);

    protected override void OnStart() => patches = [new(Node), new(Node), new(Node), new(Node)];

    protected override void OnLateStep()
    {
        visible &= scale != Vector3.Zero;
        ShowMouth(patches.AsSpan(0, 2), Pick(Textures, actor <= 0), offest, scale.XY(), rotate);
        ShowMouth(patches.AsSpan(2, 2), Pick(Textures2, actor is < 0 or 1), offest2, scale2.XY(), rotate2);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        foreach (var patch in patches)
            patch.Hide();
    }

    private Sprite? Pick(Sprite?[] levels, bool speaks) =>
        visible && levels.Length > 0 ? levels[speaks ? Math.Clamp(gT, 0, levels.Length - 1) : 0] : null;

    private void ShowMouth(Span<MouthPatch> pair, Sprite? mouth, Vector2 place, Vector2 fit, float degrees)
    {
        // Until it is there, the portrait shows the painted one.
        if (mouth is { IsAtHand: false } || bgTexture is { IsAtHand: false })
            mouth = null;
        var view = iconType switch
        {
            1 => MiddleScale,
            2 => BigScale,
            _ => new Vector4(1, 1, 0, 0),
        };
        var zoom = view.AsVector2();
        var centre = (place - new Vector2(view.Z, view.W)) / zoom;
        var size = Vector2.One / (fit * zoom);

        // The angle turns the portrait onto the mouth, so the mouth itself turns the other way.
        pair[0].Show(mouth is null ? null : bgTexture, bgColor, centre, size / bgScale, -degrees);
        pair[1].Show(mouth, Color.White, centre, size, -degrees);
    }
}
