namespace Tideward.Features.Chapters;

/// <summary>Fades the markers and name plates of an area's chart before a bar or panel of the page covers half of them.</summary>
public sealed class ChartClearance : Component
{
    /// <summary>How far a thing reaches under a bar when nothing of it is left.</summary>
    private const float FadeLength = 12;

    [Part] private ChapterMap chapterMap = null!;
    [Part("Content")] private Group panels = null!;

    [Stored] private Box[] covers = [];

    /// <summary>Where the bars are in this frame. All that lies on the chart asks.</summary>
    private readonly List<Rect> covered = [];

    private float pixelsPerUnit = 1;

    public float AlphaOf(Rect thing)
    {
        var alpha = 1f;
        foreach (var cover in covered)
        {
            if (cover.Intersect(thing) is { IsEmpty: false } shared)
                alpha = MathF.Min(alpha, 1 - MathF.Min(shared.Width, shared.Height) / pixelsPerUnit / FadeLength);
        }

        return MathF.Max(alpha, 0);
    }

    /// <summary>For a name, of which half is worse than nothing: it is gone before it touches a bar.</summary>
    public float AlphaBeside(Rect name)
    {
        var margin = FadeLength * pixelsPerUnit;
        return AlphaOf(new(name.X - margin, name.Y - margin, name.Width + 2 * margin, name.Height + 2 * margin));
    }

    protected override void OnLateStep()
    {
        // The panels stay where they are when they give way to a page over the map.
        if (!panels.Hittable || !chapterMap.stageObj.IsAlive())
            return;
        pixelsPerUnit = chapterMap.Box.Canvas?.PixelsPerUnit ?? 1;
        covered.Clear();
        foreach (var cover in covers)
        {
            if (cover.Node.ActiveInTree)
                covered.Add(cover.ScreenRect);
        }

        chapterMap.stageObj.KeepClear(this);
    }
}
