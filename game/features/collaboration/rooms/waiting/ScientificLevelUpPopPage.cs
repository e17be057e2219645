/*
 * Lets the player choose amounts of water by slider and pours them into the tank to raise the room
 * level. Init sets up a WaterRow for each kind of water; a moved slider calls UpdataDesc, which
 * sums the rows and previews the result in the tank of the page below. LevelupBtn checks the
 * choice, and Pour sends it, plays the filling of the tank and starts over with Init. Until Pour,
 * nothing leaves the client, and OnDisable takes the preview back.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>Water is poured into the tank of the waiting room, which stays in view beside it.</summary>
public sealed class ScientificLevelUpPopPage : GuestPopUpPage<ScientificLevelUpPopUI>
{
    public override void Refresh() => ui.Init();

    public override void StepOn() => ui.okBtn.Press();
}

public sealed class ScientificLevelUpPopUI : BaseUI
{
    private const int TooFewText = 10050731, NothingText = 10014107, NotYetText = 10014108, SumText = 10014109;
    private const int NextText = 10050732, LeftText = 10050733, TopText = 10050734;

    [Part] public Button okBtn = null!;
    [Part] private Button closeBtn = null!, backgroundBtn = null!, descBtn = null!;
    [Part] private Label nextLevelTx = null!, descTx = null!, nextExpTx = null!;
    [Part] private Node waters = null!;

    private WaterRow[] rows = [];

    private static ProtoVestaTechRoom Room => VestaTechTaskUI.Room;

    /// <summary>
    /// Looked up at each use and null when that page does not exist; this pop-up then works without
    /// the tank.
    /// </summary>
    private static VestaTechTaskUI? Below => OLUIPage.GetUIPage<VestaTechTaskPage>(includeInactive: true)?.ui;

    public void Init()
    {
        foreach (var (row, item) in rows.Zip(TechRoom.Water))
            row.Show(item, UpdataDesc);
        Below?.MakeRoom(true);
        UpdataDesc();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        rows = [.. waters.GetAllBelow<WaterRow>()];
        closeBtn.OnClick = backgroundBtn.OnClick = _ => OLUIPage.ClosePage(page);
        descBtn.OnClick = _ => OLUIPage.ShowPage<UnlockScientificLevelPopPage>();
        okBtn.Price = Payment.Goods;
        okBtn.OnClick = _ => LevelupBtn();
    }

    /// <summary>
    /// Undoes what Init and the sliders did to the page below: its layout goes back and the line
    /// returns to the true experience.
    /// </summary>
    protected override void OnDisable()
    {
        if (Below is not { } room)
            return;
        room.MakeRoom(false);
        room.tank.Propose(Room.Level, Room.Exp);
    }

    /// <summary>The line in the tank moves with the sliders.</summary>
    private void UpdataDesc()
    {
        var (count, gain) = (rows.Sum(row => row.Count), rows.Sum(row => row.Gain));
        var isTop = Room.Level >= TechRoom.HighestLevel;
        // At the highest level there is no next one, so the present level is shown, and the row of
        // Room.Level + 1 is not looked up below.
        nextLevelTx.SetNumber(isTop ? Room.Level : Room.Level + 1);
        nextExpTx.Text = isTop
            ? GetLanguageString(TopText)
            : GetLanguageString(NextText, DatasManager.Get<VestaTechLevelData>(Room.Level + 1)!.Preview.Split(',')[0]);
        var sum = GetLanguageString(SumText, count, gain);
        // Experience at or above the need shows 0 left: a need of 100 with 120 held would
        // otherwise give -20. The chosen water is not taken off here; it stands in the sum behind
        // it.
        descTx.Text = isTop
            ? sum
            : $"{GetLanguageString(LeftText, Math.Max(0, TechRoom.NeedAt(Room.Level) - Room.Exp))}・{sum}";
        okBtn.Interactable = !isTop;
        // Only a preview: the gain is added to the argument and not to the room.
        Below?.tank.Propose(Room.Level, Room.Exp + gain);
    }

    /// <summary>
    /// Stock is compared first, then an empty choice is turned away. Rows with a count of 0 are
    /// left out of the request.
    /// </summary>
    private void LevelupBtn()
    {
        if (Array.Find(rows, row => row.Count > DataTools.GetItemNum(row.Item)) is { } lacking)
            GuestTexts.Tell(TooFewText, DatasManager.Get<ItemData>(lacking.Item)!.Name);
        else if (rows.Sum(row => row.Count) < 1)
            GuestTexts.Tell(NothingText);
        else
            Run(Pour(rows.Where(row => row.Count > 0).ToDictionary(row => row.Item, row => row.Count)));
    }

    private IEnumerator<Wait> Pour(Dictionary<int, int> water)
    {
        using var inputLock = OLUIRoot.LockInput();
        // Read before the request, because Room is looked up anew each time and shows the new
        // level afterwards.
        var before = Room.Level;
        var poured = ServerManager.AddTechRoomExp(water);
        yield return poured;
        if (!poured.IsSuccess())
            yield break;
        if (Below is { } room)
        {
            // Waits until the filling has been played from the old level to the new, and only then
            // redraws the room below.
            yield return Wait.For(room.tank.Pour(before, Room.Level, Room.Exp));
            room.Init();
        }

        // Sets the sliders back to 0, so the same water is not offered twice, and measures the
        // rows against the new stock.
        Init();
        if (Room.Level > before)
            OLUIPage.ShowPage<UnlockScientificLevelPopPage>();
        else
            GuestTexts.Tell(NotYetText);
    }
}

/// <summary>One kind of water, and how much of it goes into the tank.</summary>
public sealed class WaterRow : Component
{
    private const int HaveText = 10050735, WorthText = 10050736;

    private static readonly Color Chosen = Palette.Text, None = Color.FromHex(0x6E6656);

    [Part] private BackPackCell equipItem = null!;
    [Part] private Label nameTx = null!, haveNumTx = null!, worthTx = null!, useNumTx = null!;
    [Part] private Slider slider = null!;

    /// <summary>
    /// Empty until Show has run, so a row must be shown before its slider can be moved.
    /// </summary>
    private Action changed = null!;

    public int Item { get; private set; }

    /// <summary>Of what the player has.</summary>
    public float Share
    {
        get => slider.Value;
        set => slider.Value = value;
    }

    /// <summary>
    /// Worked out at each reading from the present stock and the slider, so it follows a stock that
    /// changes.
    /// </summary>
    public int Count => TechRoom.Portion(DataTools.GetItemNum(Item), Share);

    /// <summary>
    /// In experience: 3 units of a water worth 10 give 30.
    /// </summary>
    public int Gain => Count * TechRoom.WorthOf(Item);

    public void Show(int item, Action whenChanged)
    {
        (Item, changed) = (item, whenChanged);
        var owned = DataTools.GetItemNum(item);
        equipItem.ShowDropItem(item);
        nameTx.Text = DatasManager.Get<ItemData>(item)!.Name;
        haveNumTx.Text = GetLanguageString(HaveText, owned);
        worthTx.Text = GetLanguageString(WorthText, TechRoom.WorthOf(item));
        slider.Interactable = owned > 0;
        // Item is set before this, because a moved slider reads Count, which depends on it.
        // ShowCount follows so that the number is drawn even if the slider stood at 0 already.
        Share = 0;
        ShowCount();
    }

    protected override void OnCreate()
    {
        // Subscribed once here, while Show merely swaps the action that is called, so repeated
        // showing does not pile up handlers.
        slider.Changed += _ =>
        {
            ShowCount();
            changed();
        };
    }

    private void ShowCount()
    {
        useNumTx.SetNumber(Count);
        useNumTx.Color = Count > 0 ? Chosen : None;
    }
}
