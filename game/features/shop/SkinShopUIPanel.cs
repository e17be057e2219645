/*
 * Sells outfits from rails, one for each SkinShopItemType that has goods. ShopUI calls
 * RefreshSkinShopView when the tab is chosen and reads IsEmpty afterwards, as that depends on the
 * rails found there. A change of rail or order goes through HangUp, which fills the list and tries
 * on its first outfit. TryOn sets currentShopData, on which the hangers, the purchase and the
 * likes rely, and then redraws the left side.
 */
using Tideward.Features.Equipment;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Shop;

/// <summary>The clothes shop: an outfit is tried on at the left, and the others hang at the right.</summary>
public sealed class SkinShopUIPanel : BaseUI
{
    private const string Hot = "热销", Latest = "新品", OfferWay = "皮肤特惠获得";
    private const int LikedText = 10011289, LikeText = 10011290, OwnedText = 10011291, BuyText = 10010195, WhoseText = 10011782;
    private const int RisingText = 10010029, FallingText = 10010099;
    private const float CellsASecond = 60, SecondsBetweenLikes = 60;

    private static readonly Color Liked = Palette.Coral;
    /// <summary>
    /// Static, so the wait between two requests holds for a newly made panel too. Minus infinity
    /// lets the first request through, since the time passed then counts as more than 60 seconds.
    /// </summary>
    private static float prevRefreshLoveTextTime = float.NegativeInfinity;

    [Part] private Node shown = null!, empty = null!, newHint = null!, hotHint = null!, PriceBG = null!;
    [Part] private PilotPicture pilot = null!;
    [Part] private EquipPreviewUI suit = null!;
    [Part] private Node Stars = null!, notAboard = null!;
    [Part] private Image LoveImage = null!, money = null!, rolePoilt = null!;
    [Part] private GradePlate pinjie = null!;
    [Part] private IconSwitcher professionIcon = null!;
    [Part] private Label lbl_ZhiyeTxt = null!;
    [Part] private Label girlName = null!, lbl_skinNameTxt = null!, LoveTxt = null!;
    [Part] private Label lbl_PriceTxt = null!, disCount = null!, lbl_getway = null!;
    [Part] private Button btn_Buy = null!, btn_Goto = null!, btn_SkinSortTypeBtn = null!, btn_SkinSortBtn = null!;
    [Part] private Button btn_Like = null!;
    [Part] private ToggleGroupHandler shopItemTypes = null!;
    [Part] private LoopList loopList = null!;

    private SkinShopItemType[] rails = [];
    private SkinShopItemType rail;
    private SkinSortType sortType;
    private bool isSort;
    private ShopData currentShopData = new();

    /// <summary>
    /// In the static constructor, so that the handler is added once and not by each panel. After a
    /// reset the likes can be asked for again without the wait.
    /// </summary>
    static SkinShopUIPanel() => World.Resetting += () => prevRefreshLoveTextTime = float.NegativeInfinity;

    /// <summary>The outfit that is tried on.</summary>
    public override object? Place
    {
        get => currentShopData.ID;
        set
        {
            // Looks only on the rail that is open; an ID that doesn't hang there changes nothing.
            // The value must be an int, as the cast fails on null.
            if (ClothesShop.On(rail).FirstOrDefault(good => good.ID == (int)value!) is { } good)
                TryOn(good);
        }
    }

    /// <summary>Nothing hangs here yet.</summary>
    public bool IsEmpty => rails.Length == 0;

    public void RefreshSkinShopView()
    {
        // Rails without goods are left out, as HangUp takes goods[0] without a check.
        rails = [.. Enum.GetValues<SkinShopItemType>().Where(each => ClothesShop.On(each).Count > 0)];
        shown.Active = !IsEmpty;
        empty.Active = IsEmpty;
        if (IsEmpty)
            return;

        // All outfits of the one that was open may have had their days.
        if (!rails.Contains(rail))
            rail = rails[0];
        shopItemTypes.action = null;
        shopItemTypes.RegisterButton(
            [.. rails.Select(each => DatasManager.DataUtils.GetEnumString(each) ?? "")], Array.IndexOf(rails, rail));
        shopItemTypes.action = index =>
        {
            rail = rails[index];
            HangUp();
        };
        HangUp();
        if (Clock.RealTime - prevRefreshLoveTextTime > SecondsBetweenLikes)
        {
            // Set before the answer comes, so that opening the tab again meanwhile sends no second
            // request.
            prevRefreshLoveTextTime = Clock.RealTime;
            ServerManager.GetShopItemLikeInfo().completeAction = _ => ShowLikes();
        }
    }

    protected override void OnCreate()
    {
        loopList.DataChangeCallback = (cell, good) => ShowHanger(cell, (ShopData)good);
        btn_SkinSortTypeBtn.OnClick = _ =>
            OLUIPage.ShowPage<SortAlertPage>(new SortData { index = (int)sortType, callBack = Sort }.Init(0));
        btn_SkinSortBtn.OnSwitch = _ =>
        {
            isSort = !isSort;
            HangUp();
        };
        btn_Like.OnClick = _ => Like();
        btn_Goto.OnClick = _ => Tasks.RechargeActivePage.WaitAndShow(RechargeActivePageName.SkinOffer);
        // The callback reads currentShopData when it runs, and trying the outfit on again is what
        // turns the button to owned.
        btn_Buy.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = currentShopData.ID, exchangeCallBack = () => TryOn(currentShopData) });
    }

    /// <summary>
    /// One of three is enough: it was bought here, the player holds its item, or the pilot has the
    /// skin. For a pilot who isn't in Girls the last test gives null, which == true makes false.
    /// </summary>
    private static bool IsOwned(ShopData good) =>
        DataTools.GetShopItemBuyCount(good.ID) > 0 || DataTools.GetItemNum(good.ItemID) > 0
        || (DataTools.GirlSkinDataByItemUse(good.ItemID) is { } skin
            && DataCenter.Data.Girls.GetValueOrDefault(skin.GirlId)?.Skins.Contains(skin.ID) == true);

    private void Sort(int order)
    {
        sortType = (SkinSortType)order;
        HangUp();
    }

    private void HangUp()
    {
        btn_SkinSortTypeBtn.Node.GetBelow<Label>()!.Text = new SortData().Init(0).texts[(int)sortType];
        btn_SkinSortBtn.Node.GetBelow<Label>()!.Text = GetLanguageString(isSort ? RisingText : FallingText);
        var goods = ClothesShop.Sorted(ClothesShop.On(rail), sortType, isSort);
        loopList.data = goods;
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsASecond);
        // Also refreshes the list, so that the selection moves to the first hanger. A new rail or
        // order thus drops the outfit that was on.
        TryOn(goods[0]);
    }

    private void ShowHanger(Node cell, ShopData good)
    {
        var row = ClothesShop.About(good);
        cell.Name = $"Outfit{good.ID}";
        cell.Require<Image>("Window/icon").Sprite = Game.Load<Sprite>(
            DataTools.GirlSkinDataByItemUse(good.ItemID)!.HeadIcon_square);
        cell.Require<Label>("name").Text = row.SkinName;
        (cell.Find("fresh")!.Active, cell.Find("hot")!.Active) = (good.MarkType == Latest, good.MarkType == Hot);
        cell.Find("discount")!.Active = row.Discount != "";
        cell.Require<Label>("discount/Text").Text = $"-{row.Discount}";
        var button = cell.Get<Button>()!;
        button.Selected = good == currentShopData;
        button.OnClick = _ => TryOn(good);
    }

    private void TryOn(ShopData good)
    {
        // Set first, because ShowLikes and the hangers that are drawn again below read it.
        currentShopData = good;
        var (row, isOwned) = (ClothesShop.About(good), IsOwned(good));
        var skin = DataTools.GirlSkinDataByItemUse(good.ItemID);
        ShowOwner(DatasManager.Get<GirlData>(row.CorrespondingRoles)!);
        lbl_skinNameTxt.Text = row.SkinName;
        pilot.Show(skin, Mood.Smile);
        ShowSuit(skin!);
        rolePoilt.Sprite = SmallPilot.Of(skin, isGlad: true);
        (newHint.Active, hotHint.Active) = (good.MarkType == Latest, good.MarkType == Hot);
        disCount.Text = row.Discount == "" ? "" : $"-{row.Discount}";
        lbl_PriceTxt.SetNumber(good.Price, "N0");
        money.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(good.MoneyType)) ?? "");
        // There are three cases. An open outfit shows its price and the purchase; a closed one
        // that comes by OfferWay shows the button to the offer page instead; another closed one
        // shows only a text, that it is owned or how to get it.
        PriceBG.Active = btn_Buy.Node.Active = row.IsOpen;
        btn_Goto.Node.Active = !row.IsOpen && row.GetWay == OfferWay;
        lbl_getway.Text = row.IsOpen || row.GetWay == OfferWay ? ""
            : isOwned ? GetLanguageString(OwnedText)
            : row.GetWay;
        btn_Buy.Interactable = !isOwned;
        btn_Buy.Node.GetBelow<Label>()!.Text = GetLanguageString(isOwned ? OwnedText : BuyText);
        loopList.Refresh();
        ShowLikes();
    }

    /// <summary>Some outfits come with a suit to match. It stands behind her.</summary>
    private void ShowSuit(GirlSkinData skin)
    {
        // Put together from the tables for the preview only, so the suit can be shown for a pilot
        // whom the player doesn't have.
        var whole = new GirlCreation
        {
            girlID = skin.GirlId,
            girlData = DatasManager.Get<GirlData>(skin.GirlId)!,
            girlSkinData = skin,
            isActived = true,
        };
        suit.Node.Active = whole.HasOnePieceModel;
        if (suit.Node.Active)
            suit.Fill(whole);
    }

    /// <summary>The pilot who will wear it, and whether she is here to do so.</summary>
    private void ShowOwner(GirlData owner)
    {
        // Null when the player doesn't have this pilot; her stars then come from BasicStarLevel.
        var aboard = DataCenter.Data.Girls.GetValueOrDefault(owner.ID);
        girlName.Text = GetLanguageString(WhoseText, owner.Name);
        notAboard.Active = aboard is null;
        pinjie.Grade = UGUITools.GirlQualityTypeToString(owner.GirlQualityType);
        professionIcon.SelectIndex = (int)owner.ProfessionType;
        lbl_ZhiyeTxt.Text = DatasManager.DataUtils.GetEnumString(owner.ProfessionType) ?? "";
        // With a level of 3, the stars 0, 1 and 2 get picture 1 and the rest picture 0.
        foreach (var (index, star) in Stars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < (aboard?.StarLevel ?? owner.BasicStarLevel) ? 1 : 0;
    }

    private void ShowLikes()
    {
        LoveTxt.SetNumber(DataTools.GetShopItemLikeCount(currentShopData.ID));
        // The same test by which Like turns down a press, so on a coloured heart a press only
        // brings a message.
        LoveImage.Color = DataTools.GetProtoShopItem(currentShopData.ID).LikeCount > 0 ? Liked : Color.White;
    }

    private void Like()
    {
        if (DataTools.GetProtoShopItem(currentShopData.ID).LikeCount > 0)
        {
            UGUITools.ShowFloatWords(GetLanguageString(LikedText));
            return;
        }

        // Kept apart, as another outfit may be on when the answer comes, and the like must still
        // count for this one.
        var liked = currentShopData.ID;
        ServerManager.LikeShopItem(liked).successAction = _ =>
        {
            UGUITools.ShowFloatWords(GetLanguageString(LikeText));
            // Counted up here, say from 41 to 42, so the new number needs no further request.
            var likes = DataTools.GetShopItemLikeCount(liked) + 1;
            DataCenter.Data.protoShopItemLikeInfos[liked] = new() { Id = liked, LikeCount = likes };
            ShowLikes();
        };
    }
}
