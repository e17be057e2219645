/*
 * Lays out one lamp per mission and keeps the scroll position, the guide and the scenery in step
 * with them. Show builds the lamps once, refreshes them and picks the next one, on which the
 * guide, PressNext and the scrolling all depend. LightUp plays a victory and then glides to that
 * next lamp, so it has to come after Show. LookAt breaks this off when the readiness page opens or
 * closes. OnStep moves the background by the scroll offset in each step.
 */
namespace Tideward.Features.Lights;

/// <summary>
/// The street with its lamps, which the player drags past. The city behind it moves slower, and the harbour passes above.
/// </summary>
public sealed class Street : Component
{
    private const int Speaker = 15;
    private const float LampSpacing = 194, FirstLamp = 96, Margin = 340;
    private const float CityTravel = 0.12f, CliffTravel = 0.05f;
    private const float HarbourSpeed = 1, HarbourWay = 240;
    private const float GlideSeconds = 0.6f;

    /// <summary>Told which lamp the player wants to fight for.</summary>
    public Action<ActivityRevozudData>? Chosen;

    [Part("way")] private ScrollView scroll = null!;
    [Part] private Box content = null!, city = null!, cliff = null!, harbour = null!, guide = null!;
    [Part] private Node shops = null!, lamps = null!, windows = null!;
    [Part] private StreetLamp lamp = null!;
    [Part("guide/figure")] private Image figure = null!;
    [Part("guide/bubble/Line")] private Label line = null!;
    [Part("guide/bubble/NameTag/Name")] private Label speaker = null!;

    private readonly List<StreetLamp> all = [];
    private StreetLamp? next;
    /// <summary>
    /// The routine of the last victory, kept so that LookAt can stop it halfway.
    /// </summary>
    private Routine? moving;
    private float cityAt, cliffAt, harbourAt, way;

    /// <param name="season">The player's.</param>
    /// <param name="price">What a lamp that flickers again costs.</param>
    public void Show(ProtoActivity season, string price)
    {
        if (all.Count == 0)
            Build();
        // The lamps are refreshed first, since the choice of the next one reads their state.
        foreach (var each in all)
            each.Show(season, price);
        var before = next;
        // A waiting lamp goes before a flickering one, wherever they stand. If there is neither,
        // next is null and the guide is hidden.
        next = all.Find(each => each.IsWaiting) ?? all.Find(each => each.IsFlickering);
        // Windows light up from the first on, as many as there are lit lamps, whichever lamps
        // those are.
        foreach (var (place, window) in windows.Children.Index())
            window.Active = place < all.Count(each => each.IsLit);
        guide.Node.Active = next is not null;
        if (next is null)
            return;
        guide.At = guide.At with { X = next.Place.X };
        line.Text = next.Mission.MissionDesc;
        // Scrolls only when the next lamp has changed, so that a mere refresh does not pull the
        // street away from where the player dragged it.
        if (next != before)
            scroll.Offset = new Vector2(OffsetOf(next), 0);
    }

    /// <summary>A lamp that has just been won flickers, and wakes its shop. Then the street moves on to the next.</summary>
    public void LightUp(int stage)
    {
        if (all.Find(each => each.IsNewlyLit(stage)) is not { } won)
            return;
        scroll.Offset = new Vector2(OffsetOf(won), 0);
        moving = Run(GoOn(won));
    }

    public void PressNext() => next?.Press();

    /// <summary>Brings a lamp into the part that the readiness page leaves free. Null ends it.</summary>
    public void LookAt(ActivityRevozudData? mission)
    {
        // A victory still playing would later show the guide again and glide elsewhere, so it is
        // stopped and the lamps are settled.
        if (moving is { IsDone: false })
        {
            moving.Stop();
            all.ForEach(each => each.Settle());
        }

        var looked = all.Find(each => each.Mission == mission);
        guide.Node.Active = looked is null && next is not null;
        foreach (var each in all)
            each.IsOffered = looked is null;
        // One more viewport of width lets even the last lamps move far enough to the left; it goes
        // again when nothing is looked at.
        content.Width = Length + (looked is null ? 0 : scroll.Viewport.Rect.Width);
        if (looked is not null)
            GlideTo(looked.Place.X + LampSpacing / 2 - scroll.Viewport.Rect.Width * ReadinessPage.leftRatio);
        else if (next is not null)
            GlideTo(OffsetOf(next));
    }

    protected override void OnCreate()
    {
        (cityAt, cliffAt, harbourAt) = (city.At.X, cliff.At.X, harbour.At.X);
        figure.Sprite = SmallPilot.Of(Speaker);
        speaker.Text = DatasManager.Get<GirlData>(Speaker)!.Name;
    }

    protected override void OnStep()
    {
        // Wraps at HarbourWay, so the harbour drifts left by up to 240 and starts over.
        way = (way + HarbourSpeed * Clock.RealDelta) % HarbourWay;
        harbour.At = harbour.At with { X = harbourAt - way };
        // The farther layer takes the smaller share: at an offset of 1000 the city has moved by
        // 120 and the cliff by 50.
        city.At = city.At with { X = cityAt - scroll.Offset.X * CityTravel };
        cliff.At = cliff.At with { X = cliffAt - scroll.Offset.X * CliffTravel };
    }

    private void Build()
    {
        foreach (var mission in SeasonMissions.Of(SeasonMissions.Lights))
        {
            var built = UGUITools.CloneUIGameObject(lamp, lamps);
            built.Build(mission, shops, new Vector2(FirstLamp + all.Count * LampSpacing, 0));
            built.Chosen = () => Chosen?.Invoke(mission);
            all.Add(built);
        }

        content.Width = Length;
    }

    /// <summary>
    /// From the left edge to a margin behind the last lamp. Twelve lamps give 96 + 11 × 194 + 340 =
    /// 2570.
    /// </summary>
    private float Length => FirstLamp + (all.Count - 1) * LampSpacing + Margin;

    /// <summary>
    /// Centres a lamp, but stays within the street. In a viewport of 800, a lamp at 484 gives 84,
    /// one at 96 gives 0, and with a length of 2570 nothing exceeds 1770.
    /// </summary>
    private float OffsetOf(StreetLamp shown) =>
        Math.Clamp(shown.Place.X - scroll.Viewport.Rect.Width / 2, 0, MathF.Max(0, Length - scroll.Viewport.Rect.Width));

    private IEnumerator<Wait> GoOn(StreetLamp won)
    {
        guide.Node.Active = false;
        yield return Wait.For(won.LightUp());
        // Asked again after the wait, as Show may have changed the next lamp meanwhile.
        guide.Node.Active = next is not null;
        if (next is not null)
            GlideTo(OffsetOf(next));
    }

    private void GlideTo(float offset) =>
        Tween.To(scroll.Offset.X, MathF.Max(0, offset), GlideSeconds, x => scroll.Offset = new Vector2(x, 0))
            .On(this).Eased(Ease.InOutCubic).InRealTime();
}
