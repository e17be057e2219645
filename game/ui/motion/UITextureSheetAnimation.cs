namespace Tideward.UI;

/// <summary>Plays a texture laid out as a grid of frames on the raw image beside it, from the top left, row by row.</summary>
public sealed class UITextureSheetAnimation : Component
{
    public int tileX = 4;
    public int tileY = 4;

    /// <summary>From the share of a pass to the share of the frames.</summary>
    public Curve frameOverTime = new(Vector2.Zero, Vector2.One);

    public int startFrame;
    public int frameCount = 16;

    /// <summary>Seconds of one pass.</summary>
    public float cycles = 1;

    public bool loop = true;

    private RawImage? mf;
    private float time;

    public void ReBuild()
    {
        var share = time / cycles + (float)startFrame / frameCount;
        share = loop ? Maths.Repeat(share, 1) : Maths.Clamp01(share);
        var frame = Math.Min((int)(frameOverTime.At(share) * frameCount), frameCount - 1);
        var (row, column) = Math.DivRem(frame, tileX);
        var (width, height) = (1f / tileX, 1f / tileY);
        mf?.Uv = new Rect(width * column, height * (tileY - row - 1), width, height);
    }

    protected override void OnEnable()
    {
        mf = Node.Get<RawImage>();
        time = 0;
        ReBuild();
    }

    protected override void OnStep()
    {
        time += Clock.Delta;
        ReBuild();
    }
}
