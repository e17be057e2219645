namespace Tideward.Features.Pilots;

/// <summary>Several kinds of gifts for a pilot at once.</summary>
public sealed class CharacterGiftPage : OLUIPage<CharacterGiftUI>
{
    public CharacterGiftPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/CharacterUI/CharacterGiftUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_goodup.Press();

    /// <param name="Pilot">Who gets them.</param>
    /// <param name="Gifts">Those that she likes best come first.</param>
    /// <param name="Points">What one of them means to her.</param>
    /// <param name="Missing">As many points fill the basket.</param>
    /// <param name="Given">Runs once she has them.</param>
    public sealed record Basket(
        ProtoGirl Pilot, IReadOnlyList<ProtoItem> Gifts, Func<ProtoItem, float> Points, float Missing, Action Given);
}

/// <summary>A tap on a gift puts one more into the basket, and the cross takes one out.</summary>
public sealed class CharacterGiftUI : BaseUI
{
    [Part] public Button btn_goodup = null!;

    [Part] private Button btn_back = null!, bgButton = null!;
    [Part] private LoopList loop = null!;

    private readonly Dictionary<int, int> tempStorageGift = [];
    private CharacterGiftPage.Basket basket = null!;

    /// <summary>What lies in the basket.</summary>
    public override object? Place
    {
        get => tempStorageGift.ToDictionary();
        set
        {
            foreach (var gift in basket.Gifts)
                tempStorageGift[gift.Id] = Math.Min(((Dictionary<int, int>)value!).GetValueOrDefault(gift.Id), gift.Num);
            Show();
        }
    }

    private bool IsFull =>
        basket.Gifts.Sum(gift => tempStorageGift.GetValueOrDefault(gift.Id) * basket.Points(gift)) >= basket.Missing;

    public override void RefreshData(object? data)
    {
        basket = (CharacterGiftPage.Basket)data!;
        tempStorageGift.Clear();
        loop.data = basket.Gifts.ToList();
        CheckGiftButton();
    }

    protected override void OnCreate()
    {
        btn_goodup.Price = Payment.Goods;
        btn_back.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_goodup.OnClick = _ => GoodwillLevelUp();
        loop.DataChangeCallback = (cell, gift) => Show(cell, (ProtoItem)gift);
    }

    private void Show(Node cell, ProtoItem gift)
    {
        var chosen = tempStorageGift.GetValueOrDefault(gift.Id);
        cell.Name = $"Basket{gift.Id}";
        cell.Require<Image>("icon").Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(gift.Id)!.Icon);
        cell.Require<Label>("num").Text = $"{chosen}/{gift.Num}";
        cell.Find("selectbg")!.Active = cell.Find("cancel")!.Active = chosen > 0;
        cell.Get<Button>()!.Interactable = !IsFull;
        cell.Get<Button>()!.OnClick = _ => Change(gift, Math.Min(chosen + 1, gift.Num));
        cell.Require<Button>("cancel").OnClick = _ => Change(gift, chosen - 1);
    }

    private void Change(ProtoItem gift, int count)
    {
        tempStorageGift[gift.Id] = count;
        Show();
    }

    private void Show()
    {
        loop.Refresh();
        CheckGiftButton();
    }

    private void CheckGiftButton() => btn_goodup.Interactable = tempStorageGift.Values.Sum() > 0;

    private void GoodwillLevelUp()
    {
        var gifts = tempStorageGift.Where(gift => gift.Value > 0).ToDictionary();
        ServerManager.GoodwillLevelUp(basket.Pilot.Id, gifts).successAction = _ =>
        {
            OLUIPage.ClosePage(page);
            basket.Given();
        };
    }
}
