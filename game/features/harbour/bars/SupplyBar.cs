namespace Tideward.Features.Harbour;

/// <summary>
/// Water, food and power, how long they last, and the button that restarts a base that has run dry, or leads to what keeps it from that,
/// to a room whose staff is tired or missing, or to a free bed.
/// </summary>
public sealed class SupplyBar : Component
{
    private const int ChangeText = 10051023, SendText = 10051024, SleepText = 10051026, LightText = 10051034;

    [Part] public Button btn_recover = null!;
    [Part] private Button btn_shift = null!;
    [Part("btn_shift/Text")] private Label shift = null!;
    [Part] private SupplyCounter[] counters = [];
    [Part] private Button tip = null!;
    [Part] private Label assetText = null!;

    /// <summary>The base has been started again.</summary>
    public event Action? Recovered;

    /// <summary>The player wants to stop saving power.</summary>
    public event Action? LightWanted;

    public void Refresh()
    {
        foreach (var (counter, supply) in counters.Zip(BaseRules.Supplies))
            counter.Show(supply);
        var (text, way, room) = BaseCarManager.Need();
        tip.Node.Active = text != "";
        assetText.Text = text;
        btn_recover.Node.Active = way == SupplyWay.Restart;
        btn_shift.Node.Active = way == SupplyWay.Light || room is not null;
        shift.TextId = way switch
        {
            SupplyWay.Light => LightText,
            SupplyWay.Send => SendText,
            SupplyWay.Change => ChangeText,
            _ => SleepText,
        };
    }

    protected override void OnCreate()
    {
        tip.OnClick = _ => OLUIPage.ShowPage<BaseCarTipAlertPage>();
        foreach (var counter in counters)
            counter.button.OnClick = tip.OnClick;
        btn_shift.OnClick = _ => GoOn();
        btn_recover.OnClick = _ => ServerManager.MCVRecoverLeakSourceStatus().successAction = _ =>
        {
            Refresh();
            Recovered?.Invoke();
        };
    }

    /// <summary>What the strip has said may have been done meanwhile.</summary>
    private void GoOn()
    {
        var (_, way, room) = BaseCarManager.Need();
        if (way == SupplyWay.Light)
            LightWanted?.Invoke();
        else if (room is not null)
            OLUIPage.ShowPage<BaseCarRoomPage>(new RoomStaffing(room.RoomPos, IsShift: true));
    }
}

/// <summary>A supply and how full its store is. It turns red when few hours are left.</summary>
public sealed class SupplyCounter : Component
{
    private static readonly Color Pale = Palette.TextOnDark, Red = Palette.ShortOnDark;

    [Part(".")] public Button button = null!;
    [Part("Badge/Disc")] private Image disc = null!;
    [Part("Badge/Icon")] private Image icon = null!;
    [Part] private Label amount = null!;
    [Part] private Meter full = null!;

    public void Show(int supply)
    {
        var held = DataTools.GetItemNum(supply);
        icon.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(supply)!.Icon);
        disc.Color = BaseCarManager.ColorOf(supply);
        full.Node.Require<Image>("Fill").Color = disc.Color;
        amount.Text = DataTools.GetMoneyValue(held);
        amount.Color = BaseCarManager.HoursLeft(supply) < BaseCarManager.FewHours ? Red : Pale;
        full.GlideTo(Math.Min(1, (float)held / Math.Max(1, BaseCarManager.LimitOf(supply))));
    }
}
