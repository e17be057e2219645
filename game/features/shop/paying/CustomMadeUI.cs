/*
 * Lets the player fill the open places of a custom pack and reports the finished choice through
 * Bought. RefreshCustomMadeUI empties the places and shows the price and the fixed content; after
 * that, each tap on a place, an option, next or cancel ends in OnChooseItem, which redraws
 * everything from chooseItems and _chooseIdx. Its owner must call RefreshCustomMadeUI before
 * setting Place, since the redraw reads the pack.
 */
namespace Tideward.Features.Shop;

/// <summary>A pack of which the player chooses a part. Each of its places is filled from its own shelf.</summary>
public sealed class CustomMadeUI : BaseUI
{
    private const int EmptyText = 18059, TitleText = 18061, FreeText = 10014054;

    private static readonly Color Fair = Palette.Accent, TooDear = Palette.Short;

    [Part] private Button btn_Close = null!, btn_Buy = null!, btn_Next = null!, btn_Cancel = null!;
    [Part] private Label txt_Title = null!, txt_GiftNum = null!, txt_ItemDes = null!;
    [Part] private Image coin = null!;
    [Part] private BackPackCell included = null!;
    [Part] private PackPlace[] go_Choose = [], itemList = [];

    /// <summary>
    /// One entry per place, null while it is empty.
    /// </summary>
    private readonly Goods?[] chooseItems = new Goods?[CustomPacks.Choices];
    private ShopData _data = null!;
    private int _chooseIdx;

    /// <summary>Raised when everything is chosen, with the contents of the pack.</summary>
    public event Action<string>? Bought;

    /// <summary>What she has put into the pack, and the place that she fills.</summary>
    public override object? Place
    {
        // Hands out a copy, so later choices do not change a remembered state.
        get => (_chooseIdx, chooseItems.ToArray());
        set
        {
            var (place, chosen) = ((int, Goods?[]))value!;
            chosen.CopyTo(chooseItems, 0);
            OnChooseItem(place);
        }
    }

    private bool IsFull => !chooseItems.Contains(null);

    public void RefreshCustomMadeUI(ShopData pack)
    {
        _data = pack;
        Array.Clear(chooseItems);
        txt_Title.Text = $"{DataTools.GetLanguageString(TitleText)}：{DatasManager.Get<ItemData>(pack.ItemID)?.Name}";
        var price = Purchases.PriceOf(pack, 0, 1);
        txt_GiftNum.Text = price.Count > 0 ? $"{price.Count:N0}" : DataTools.GetLanguageString(FreeText);
        coin.Node.Active = price.Count > 0;
        btn_Buy.Price = pack.Payment;
        txt_GiftNum.Color = price.IsHeld ? Fair : TooDear;
        coin.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(price.Id) ?? "");
        // Group 0 holds the fixed content, of which the first entry is shown. The groups from 1 on
        // belong to the places.
        var always = CustomPacks.Group(pack, 0)[0];
        included.ShowDropItem(always.Id, always.Count);
        OnChooseItem(0);
    }

    /// <summary>Enter buys a full pack, and otherwise goes to the next empty place.</summary>
    public void StepOn() => (IsFull ? btn_Buy : btn_Next).Press();

    protected override void OnCreate()
    {
        btn_Close.OnClick = _ => OLUIPage.ClosePage<ExChangeAlertPage>();
        // OfType drops nulls and keeps the order of the places. The button is visible only while
        // the pack is full, so nothing is missing then.
        btn_Buy.OnClick = _ => Bought?.Invoke(CustomPacks.Write(_data, chooseItems.OfType<Goods>()));
        btn_Next.OnClick = _ => OnNext();
        btn_Cancel.OnClick = _ => OnCancel();
    }

    private void OnChooseItem(int place)
    {
        _chooseIdx = place;
        foreach (var (index, slot) in go_Choose.Index())
            slot.Show(chooseItems[index], isChosen: index == place, () => OnChooseItem(index));

        // Shifted by one because group 0 is the fixed content: place 0 offers group 1.
        var options = CustomPacks.Group(_data, place + 1);
        foreach (var (index, option) in itemList.Index())
        {
            // Cells beyond the number of options are hidden, and must be skipped because options
            // has no entry for them.
            option.Node.Active = index < options.Count;
            if (option.Node.Active)
                option.Show(options[index], isChosen: options[index] == chooseItems[place], () => Take(options[index]));
        }

        txt_ItemDes.Text = chooseItems[place] is { } chosen
            ? $"{DatasManager.Get<ItemData>(chosen.Id)?.Name}：{DatasManager.Get<ItemData>(chosen.Id)?.Description}"
            : DataTools.GetLanguageString(EmptyText);
        btn_Cancel.Interactable = chooseItems[place] is not null;
        btn_Next.Node.Active = !IsFull;
        btn_Next.Interactable = chooseItems[place] is not null;
        btn_Buy.Node.Active = IsFull;
    }

    private void Take(Goods goods)
    {
        // Replaces whatever the place held. The selection stays here, so the player can still
        // change her mind before moving on.
        chooseItems[_chooseIdx] = goods;
        OnChooseItem(_chooseIdx);
    }

    /// <summary>Goes to the next place if that is empty, or else to the first empty one.</summary>
    private void OnNext()
    {
        var beside = _chooseIdx + 1;
        // If place 1 is filled and place 2 empty, going on from 0 leads to 2. IndexOf would give
        // -1 for a full pack, but then the next button is hidden and StepOn presses the buy
        // button.
        OnChooseItem(beside < chooseItems.Length && chooseItems[beside] is null ? beside : Array.IndexOf(chooseItems, null));
    }

    private void OnCancel()
    {
        // An emptied place makes the pack incomplete, so the redraw hides the buy button and
        // brings back a disabled next button.
        chooseItems[_chooseIdx] = null;
        OnChooseItem(_chooseIdx);
    }
}

/// <summary>A place of the pack, or something that can be put there.</summary>
public sealed class PackPlace : Component
{
    [Part("Tap")] private Button button = null!;
    [Part] private BackPackCell goods = null!;
    /// <summary>
    /// May be absent, in which case the name is simply not written.
    /// </summary>
    [Part(Optional = true)] private Label? name = null;

    public void Show(Goods? content, bool isChosen, Action choose)
    {
        button.Selected = isChosen;
        // Set before the early return below, so that an empty place can be tapped too.
        button.OnClick = _ => choose();
        goods.Node.Active = content is not null;
        if (content is not { } shown)
            return;
        goods.ShowDropItem(shown.Id, shown.Count, showTips: false);
        name?.Text = DataTools.GetItemName(shown.Id);
    }
}
