namespace Tideward.UI;

/// <summary>Dims or blurs a map, except in a soft circle round one point.</summary>
public sealed class MapFocus : Graphic
{
    private const int Sides = 24;
    private const float FadeSeconds = 0.4f;

    /// <summary>Radius, and the share of the colour there. The last lies beyond the corners of any window.</summary>
    private static readonly (float Radius, float Share)[] Rings = [(110, 0), (190, 0.3f), (300, 0.75f), (440, 1), (4000, 1)];

    /// <summary>Whether it shows the map itself out of focus, in its colour, instead of a colour alone.</summary>
    public bool blurs;

    private Texture? picture;

    protected override Texture? MainTexture => picture;

    /// <summary>The middle of the circle, in shares of the screen.</summary>
    public Vector2 alphaCenter
    {
        get;
        set
        {
            field = value;
            Box.At = Node.Parent!.Get<Box>()!.ScreenToLocal(value * Screen.Size);
            if (blurs)
                MarkDirty();
        }
    }

    public void Dim(float alpha)
    {
        Tweens.StopAll(this);
        Hidden = false;
        this.FadeTo(alpha, FadeSeconds).InRealTime().OnComplete(() => Hidden = alpha == 0);
    }

    protected override void OnLateStep()
    {
        if (!blurs)
            return;
        picture = Box.Canvas?.ViewCamera?.Node.Get<CameraBlurGrab>()?.Picture;
        Hidden = picture is null;
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var ring = 0; ring < Rings.Length - 1; ring++)
        {
            for (var side = 0; side < Sides; side++)
                mesh.AddPolygon([Corner(ring, side), Corner(ring + 1, side), Corner(ring + 1, side + 1), Corner(ring, side + 1)]);
        }
    }

    private UIVertex Corner(int ring, int side)
    {
        var (sine, cosine) = MathF.SinCos(side * MathF.Tau / Sides);
        var place = new Vector2(cosine, sine) * Rings[ring].Radius;
        var seenAt = blurs ? alphaCenter + place / Node.Parent!.Get<Box>()!.Rect.Size : default;
        return new(place, Color.WithAlpha(Alpha * Rings[ring].Share), seenAt);
    }
}
