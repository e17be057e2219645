namespace Tideward.Features.Lights;

/// <summary>A street lamp with its name, and the shop below it, which sleeps until the lamp is lit.</summary>
public sealed class StreetLamp : Component
{
    private const int SwitchSound = 100900700, HumSound = 100220000;
    private const int LockedText = 10073905;
    private const float FlickerSeconds = 0.09f, WakeSeconds = 0.5f;
    private const float BlinkEvery = 2.6f, BlinkSeconds = 0.16f;

    private static readonly Color Bright = Color.White, Soft = Color.FromHex(0x8E97C4);
    private static readonly Color Dark = Color.FromHex(0x141A40), Gold = Palette.Buoy;

    public Action? Chosen;

    [Part(".")] private Box box = null!;
    [Part] private Image lampOn = null!, plate = null!;
    [Part] private Button tap = null!, light = null!;
    [Part] private Node ring = null!, padlock = null!, kuais = null!, waiting = null!, tag = null!;
    [Part("tag/tasktitle")] private Label tasktitle = null!;
    [Part] private Label taskname = null!, costTxt = null!;
    [Part("kuais")] private IconSwitcher[] stars = [];

    private StreetShop shop = null!;
    private ProtoActivityMission? record;
    private float phase;

    public ActivityRevozudData Mission { get; private set; } = null!;

    /// <summary>From the beginning of the street.</summary>
    public Vector2 Place => box.At;

    public bool IsLit => record?.CompleteCount > 0;

    /// <summary>It can be lit now.</summary>
    public bool IsWaiting => record is { CompleteCount: 0 };

    /// <summary>It can be looked after again, which counts by the day.</summary>
    public bool IsFlickering { get; private set; }

    /// <summary>Whether the button above it shows, where there is something to do.</summary>
    public bool IsOffered
    {
        set => ring.Active = light.Node.Active = value && (IsWaiting || IsFlickering);
    }

    /// <param name="mission">What is fought for it.</param>
    /// <param name="shops">Where its shop belongs, behind all lamps.</param>
    /// <param name="place">In the street.</param>
    public void Build(ActivityRevozudData mission, Node shops, Vector2 place)
    {
        Mission = mission;
        box.At = place;
        phase = place.X;
        shop = Game.Load<Template>(mission.MissionIcon)!.Spawn<StreetShop>(shops);
        shop.Node.Get<Box>()!.At = place;
        tag.Active = mission.MissionTitle != "";
        tasktitle.Text = mission.MissionTitle;
        tap.OnClick = light.OnClick = _ => Chosen?.Invoke();
    }

    /// <param name="season">The player's.</param>
    /// <param name="price">What it costs once it flickers.</param>
    public void Show(ProtoActivity season, string price)
    {
        record = season.ActivityMissions.GetValueOrDefault(Mission.ID);
        IsFlickering = IsLit && season.IsRepeated(Mission);
        var isOpen = IsWaiting || IsFlickering;
        Settle();
        IsOffered = true;
        tap.Interactable = record is not null && (!season.IsDrawnOut || isOpen);
        tap.Node.Get<GreyButton>()!.Explain = record is null ? SayWhatComesFirst : null;
        padlock.Active = record is null;
        kuais.Active = IsLit && !IsFlickering;
        waiting.Active = IsWaiting;
        costTxt.Text = IsFlickering ? price : "";
        taskname.Text = IsFlickering ? Mission.EmptyMissionName : Mission.MissionName;
        taskname.Color = isOpen ? Palette.Text : IsLit ? Bright : Soft;
        plate.Color = isOpen ? Gold : Dark;
        foreach (var (bit, star) in stars.Index())
            star.SelectIndex = record?.StarMark >> bit & 1 ?? 0;
    }

    public void Press() => light.Press();

    private void SayWhatComesFirst() => UGUITools.Tell(
        LockedText, DatasManager.TryGet1<ActivityRevozudData>(Mission.PreMission)?.MissionName);

    /// <summary>As it is after all flickering.</summary>
    public void Settle() => lampOn.Alpha = shop.Awake = IsLit ? 1 : 0;

    /// <summary>It has been won for the first time, on this stage.</summary>
    public bool IsNewlyLit(int stage) => Mission.StageID == stage && record?.CompleteCount == 1;

    /// <summary>The lamp flickers twice, and its shop wakes.</summary>
    public IEnumerator<Wait> LightUp()
    {
        lampOn.Alpha = shop.Awake = 0;
        for (var flicker = 0; flicker < 2; flicker++)
        {
            yield return Wait.RealSeconds(FlickerSeconds * 2);
            lampOn.Alpha = 1;
            Game.Play(SwitchSound);
            yield return Wait.RealSeconds(FlickerSeconds);
            lampOn.Alpha = 0;
        }

        yield return Wait.RealSeconds(FlickerSeconds);
        Game.Play(HumSound);
        lampOn.Alpha = 1;
        Tween.To(0, 1, WakeSeconds, awake => shop.Awake = awake).On(this).InRealTime();
        yield return Wait.RealSeconds(WakeSeconds * 2);
    }

    protected override void OnStep()
    {
        if (IsFlickering)
            lampOn.Alpha = (Clock.RealTimeWithin(BlinkEvery) + phase) % BlinkEvery < BlinkSeconds ? 0.15f : 1;
    }
}
