namespace Tideward.Engine.Graphics;

/// <summary>An order for a copy of a camera's next picture. It can be given again and again.</summary>
public sealed class PictureGrab
{
    private static readonly List<PictureGrab> Ordered = [];

    private Camera? camera;
    private RenderTexture into = null!;
    private int blurRounds;
    private bool isCopied;

    /// <summary>Some code waits until a frame has been drawn.</summary>
    internal static bool AnyAwaited => Ordered.Exists(static grab => grab.IsAwaited);

    /// <summary>A camera that has stopped will draw nothing more.</summary>
    public bool IsAwaited => !isCopied && camera is { IsRunning: true };

    private Action<Camera> Copy => field ??= drawn =>
    {
        drawn.CopyPicture(into, blurRounds);
        isCopied = true;
    };

    public void Begin(Camera from, RenderTexture texture, int rounds = 0, bool beforeDraw = false)
    {
        End();
        (camera, into, blurRounds, isCopied) = (from, texture, rounds, false);
        Ordered.Add(this);
        if (beforeDraw)
            from.BeforeDraw += Copy;
        else
            from.AfterDraw += Copy;
    }

    public void End()
    {
        camera?.BeforeDraw -= Copy;
        camera?.AfterDraw -= Copy;
        camera = null;
        Ordered.Remove(this);
    }
}
