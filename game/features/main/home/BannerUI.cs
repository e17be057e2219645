namespace Tideward.Features.Main;

/// <summary>A carousel of banners. It slides on by itself or with a swipe; a tap follows the visible banner.</summary>
public sealed class BannerUI : Element
{
    private const float SlideSeconds = 0.4f;

    public float waitTime = 4;

    [Part] private DragScroll swipes = null!;
    [Part] private Box shown = null!, coming = null!, marker = null!;

    private IReadOnlyList<BannerContentData> banners = [];
    private float bannerrTime;

    /// <summary>Which one lies still, or is on its way out.</summary>
    private int settled;

    /// <summary>Which one the last press met.</summary>
    private BannerContentData? pressed;

    /// <summary>The banner that shows, from 0.</summary>
    public int Index { get; private set; }

    public BannerContentData? Current => banners.ElementAtOrDefault(Index);

    /// <summary>The event of the year that it tells of.</summary>
    public static ActivityListData? SeasonOf(BannerContentData banner) =>
        Doors.OpenDoorOf(banner.LinkPage) is { Event: not ActivityType.None and var season }
            ? EventOpening.GetActivityListData(season)
            : null;

    /// <summary>The same rows go on from where they are, and count down to their ends.</summary>
    public void Show(IReadOnlyList<BannerContentData> rows)
    {
        Node.Active = rows.Count > 0;
        if (rows.SequenceEqual(banners))
        {
            if (rows.Count > 0 && !Tweens.IsTweening(this))
                Fill(shown);
            return;
        }

        Tweens.CompleteAll(this);
        (banners, Index) = (rows, 0);
        if (rows.Count > 0)
            Settle();
    }

    /// <summary>1 slides on, -1 back. It is dropped while a slide is under way.</summary>
    public void BannerMove(int down)
    {
        bannerrTime = 0;
        if (banners.Count < 2 || Tweens.IsTweening(this))
            return;
        Index = (Index + down + banners.Count) % banners.Count;
        Fill(coming);
        coming.Node.Active = true;
        var way = new Vector2(Box.Width * down, 0);
        Tween.To(way, Vector2.Zero, SlideSeconds, at => (coming.At, shown.At) = (at, at - way)).On(this).OnComplete(Settle);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        swipes.IsDoor = true;
        swipes.action = toTheRight => BannerMove(toTheRight ? -1 : 1);
        swipes.pressAction = point => pressed = banners[coming.Node.Active && coming.Contains(point) ? Index : settled];
        swipes.clickAction = () => pressed?.Follow();
    }

    protected override void OnStep()
    {
        bannerrTime += Clock.Delta;
        if (bannerrTime > waitTime)
            BannerMove(1);
    }

    private void Settle()
    {
        settled = Index;
        Fill(shown);
        shown.At = Vector2.Zero;
        coming.Node.Active = false;
        marker.AnchorMin = new Vector2((float)Index / banners.Count, 0);
        marker.AnchorMax = new Vector2((Index + 1f) / banners.Count, 1);
    }

    private void Fill(Box slide)
    {
        slide.Node.Require<Image>("Picture").Sprite = Game.Load<Sprite>(banners[Index].PictureName);
        slide.Node.Require<Label>("Caption").Text = banners[Index].BannerName;
        slide.Node.Require<Label>("Ornament").Text = banners[Index].Ornament;
        var season = SeasonOf(banners[Index]);
        slide.Node.Find("huangdian")!.Active = season is not null && SeasonNews.IsLit(season);
        var countdown = season?.Countdown;
        slide.Node.Find("Late")!.Active = countdown is not null;
        slide.Node.Require<Label>("Late/Words").Text = countdown ?? "";
    }
}
