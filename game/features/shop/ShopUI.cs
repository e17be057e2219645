using System.Collections;
using Tideward.Features.Tasks;

namespace Tideward.Features.Shop;

/// <summary>The front of the shop, and shelves with what each counter sells.</summary>
public sealed class ShopUI : BaseUI
{
    public const int PackShop = 6;

    /// <summary>Tabs that other pages ask for.</summary>
    public const int PackTab = 1, ClothesTab = 2, ToolsTab = 3, SaltTab = 5, FerryTab = 6, StubTab = 8, LampsTab = 10, TripTab = 11;

    private const int Front = 0, SkillTab = 4, FavourTab = 7, ParcelTab = 9;

    /// <summary>The shops of <see cref="ShopData.ShopID"/> that have a counter here.</summary>
    private const int ToolsShop = 2, SaltShop = 3, SkillShop = 4, FavourShop = 8, StubShop = 9, LampsShop = 21, TripShop = 2015;

    /// <summary>A counter that sells no goods of a shop, and fills its shelf by itself.</summary>
    private const int NoShop = 0;
    private const int ClosedText = 10010861, LevelText = 10011780, StageText = 10011781, EverybodyText = 10010095;
    private const int NobodyText = 10050327, FreeTitle = 10071002, FreeText = 10071003, TakeAllText = 10071004;
    private const int TicketTitle = 10070931, TicketText = 10070932, SitText = 10070933, TryText = 10070934;
    private const float CellsASecond = 20;

    /// <summary>
    /// The tabs, by the numbers under which other pages ask for them. A counter comes with the feature that it is for; until then
    /// only a player whom another page sends there sees it.
    /// </summary>
    private static readonly (int PageType, int Shop, ButtonOpenType For, int Name, string Icon)[] Tabs =
    [
        (Front, NoShop, ButtonOpenType.Shop, 10070911, "icon_shop"), (PackTab, PackShop, ButtonOpenType.Shop, 10070912, "icon_present"),
        (ClothesTab, ClothesShop.Shop, ButtonOpenType.PilotRemould, 10070913, "icon_sprint"),
        (ToolsTab, ToolsShop, ButtonOpenType.Shop, 10070914, "icon_spanner"),
        (SkillTab, SkillShop, ButtonOpenType.PilotSkill, 10070915, "icon_scroll-quill"),
        (SaltTab, SaltShop, ButtonOpenType.Expedition, 10070916, "icon_gems"),
        (FerryTab, NoShop, ButtonOpenType.Expedition, 10070917, "icon_ticket"),
        (FavourTab, FavourShop, ButtonOpenType.Expedition, 10070918, "icon_three-friends"),
        (StubTab, StubShop, ButtonOpenType.PilotRemould, 10070919, "icon_person"),
        (ParcelTab, NoShop, ButtonOpenType.Expedition, 10070920, "icon_swap-bag"),
        (LampsTab, LampsShop, ButtonOpenType.Shop, 10070921, "icon_light-bulb"),
        (TripTab, TripShop, ButtonOpenType.Shop, 10070922, "icon_backpack"),
    ];

    [Part] public Button btn_Back = null!;
    [Part] private ToggleGroupHandler toggleTools = null!, professions = null!;
    [Part] private Node FirstUIPanel = null!, NormalShopUIPanel = null!;
    [Part] private FrontShelves firstShopItems = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Label emptyTxt = null!;
    [Part] private PilotPicture keeper = null!, clerk = null!;
    [Part] private ShopPoster seasonPoster = null!, centerPoster = null!, shelfPoster = null!;
    [Part] private PackTags packTags = null!;
    [Part] private SkinShopUIPanel skinShop = null!;
    [Part] private ItemBar special = null!;

    public int pageType { get; private set; }

    /// <summary>In the order of the shelf.</summary>
    public static List<ShopData> GetShopDataList(int shopId, ShopSubtagType subtag = ShopSubtagType.None) =>
    [
        .. DatasManager.Gets<ShopData>()
            .Where(good => good.ShopID == shopId && DataTools.JudgeShopDataOpen(good))
            .Where(good => Purchases.IsOffered(good, DataTools.GetShopItemBuyCount, DataCenter.Data.Girls.ContainsKey))
            .Where(good => subtag == ShopSubtagType.None || good.ShopSubtagType == subtag)
            .Where(good => !good.IsTimed || !Timestamps.IsPast(DataTools.GetProtoShopItem(good.ID).GiftEndTime))
            .OrderBy(good => good.Array),
    ];

    /// <summary>The tab whose shelf has that item now; the front where none has.</summary>
    public static int TabWith(int item) =>
        Array.Find(Tabs, tab => tab.Shop != NoShop && GetShopDataList(tab.Shop).Exists(good => good.ItemID == item)).PageType;

    /// <summary>Whether the player can still buy some before the shelves are filled again.</summary>
    public static bool HasLeft(int item) => Array.Exists(Tabs, tab => tab.Shop != NoShop && GetShopDataList(tab.Shop)
        .Exists(good => good.ItemID == item && Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)) > 0));

    public void RefreshWindow(LbShopPageType shelf)
    {
        packTags.Chosen = shelf.shopSubType;
        RefreshWindow(shelf.pageType);
    }

    /// <summary>-1 keeps the tab.</summary>
    public void RefreshWindow(int tab)
    {
        if (tab >= 0)
            pageType = tab;
        var pilot = DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.User.BgGirlId);
        keeper.Show(pilot, Mood.Smile);
        clerk.Show(pilot, Mood.Smile);
        ShowCounters();
        toggleTools.Click(Math.Max(0, Array.FindIndex(Tabs, each => each.PageType == pageType)), mute: true);
    }

    /// <summary>Enter takes what is free. All that costs something wants a tap.</summary>
    public void StepOn()
    {
        if (pageType == Front && FreeGoods.AreWaiting)
            centerPoster.Press();
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        toggleTools.RegisterButton([.. Tabs.Select(tab => DataTools.GetLanguageString(tab.Name))], autoSelect: -1);
        foreach (var (tab, toggle) in Tabs.Zip(toggleTools.toggles))
            toggle.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(tab.Icon);
        toggleTools.action = SwitchTypeUI;
        packTags.Changed += ShowPacks;
        professions.RegisterButton(
            [DataTools.GetLanguageString(EverybodyText),
                .. Enum.GetValues<ProfessionType>().Select(each => DatasManager.DataUtils.GetEnumString(each) ?? "")]);
        professions.action = _ => ShowStubs();
        loopList.DataChangeCallback = (node, good) =>
        {
            var cell = node.Get<SuiPianShopItemCell>()!;
            if (good is RechargeData product)
                cell.Refresh(product, Restock);
            else
                cell.Refresh((ShopData)good, Restock);
        };
    }

    private static IEnumerable<ShopData?> Specials =>
        DataTools.GetSystemDatas<int>("商店首页推荐特惠商品ID").Select(id => DatasManager.TryGet1<ShopData>(id));

    /// <summary>The month ticket is offered on the welfare page, and everything else on these shelves.</summary>
    private IEnumerable<Poster?> Recommended => Specials.Select(good => Poster.Of(good, ShowPosters))
        .Prepend(new(
            DataTools.GetLanguageString(TicketTitle), DataTools.GetLanguageString(TicketText), "",
            DataTools.GetLanguageString(SitText),
            () => RechargeActivePage.WaitAndShow(RechargeActivePageName.TradeContract)));

    private static ShopData? Chosen(string key) => DatasManager.TryGet1<ShopData>(DataTools.GetSystemId(key));

    /// <summary>The products of the ferry line: sold over its counter, or sent as parcels.</summary>
    public static List<RechargeData> Products(bool parcels) => [.. DatasManager.Gets<RechargeData>()
        .Where(product => product.IfScreen && DataCenter.Data.protoCharges.ContainsKey(product.ID))
        .Where(product => product.RechargeType == RechargeType.IAP == parcels
            && Timestamps.IsNow(product.StartDate, product.EndDate))
        .OrderBy(product => product.Array)];

    private void SwitchTypeUI(int index)
    {
        var (type, shop, _, _, _) = Tabs[index];
        pageType = type;
        FirstUIPanel.Active = type == Front;
        NormalShopUIPanel.Active = type is not (Front or ClothesTab);
        skinShop.Node.Active = type == ClothesTab;
        clerk.Node.Active = special.Node.Active = false;
        ShowMark();
        if (type == Front)
        {
            ShowFront();
            return;
        }

        if (type == ClothesTab)
        {
            skinShop.RefreshSkinShopView();
            clerk.Node.Active = skinShop.IsEmpty;
            return;
        }

        var isFerry = type is FerryTab or ParcelTab;
        ShowPurse(isFerry ? DataTools.GetMoneyId(MoneyType.TradeCoupon) : DatasManager.Get<ShopListData>(shop)!.MoneyID);
        packTags.Node.Active = type == PackTab;
        professions.Node.Active = false;
        shelfPoster.Node.Active = type is not (PackTab or StubTab);
        if (!isFerry && WhyClosed(shop) is { } reason)
        {
            UGUITools.Tell(reason);
            Fill(Array.Empty<ShopData>(), reason);
            return;
        }

        if (type == PackTab)
        {
            packTags.Refresh(GetShopDataList(PackShop));
            ShowPacks();
            return;
        }

        if (type == StubTab)
        {
            professions.Node.Active = true;
            professions.Click(0, mute: true);
            return;
        }

        ShowPosters();
        Fill(isFerry ? Products(type == ParcelTab) : GetShopDataList(shop));
    }

    /// <summary>
    /// Shows the counters that are of use to the player and have something to sell. Those of a season are carried in for its
    /// weeks only.
    /// </summary>
    private void ShowCounters()
    {
        foreach (var (tab, toggle) in Tabs.Zip(toggleTools.toggles))
        {
            var isSeasonal = tab.PageType >= LampsTab;
            var hasGoods = tab.PageType switch
            {
                Front => true,
                FerryTab or ParcelTab => Products(tab.PageType == ParcelTab).Count > 0,
                _ => GetShopDataList(tab.Shop).Count > 0 && (isSeasonal || WhyClosed(tab.Shop) is null),
            };
            if (isSeasonal && !hasGoods && pageType == tab.PageType)
                pageType = Front;
            toggle.Node.Active = pageType == tab.PageType || (hasGoods && DataTools.CheckButtonOpen(tab.For)
                && (tab.PageType != StubTab || DataTools.GetSystemId("是否显示专用碎片兑换商店") == 1));
        }
    }

    /// <summary>Null for a shop that is open.</summary>
    private static string? WhyClosed(int shopId)
    {
        var shop = DatasManager.TryGet1<ShopListData>(shopId);
        if (shop is not null && Purchases.IsOpen(shop, DataCenter.Data.User.Level, DataTools.JudgeStageComplate))
            return null;
        return shop?.ShopOpenType switch
        {
            ShopOpenType.CorpsLevel => DataTools.GetLanguageString(LevelText, shop.ShopName, shop.ShopOpenPara),
            ShopOpenType.StageCleared => DataTools.GetLanguageString(
                StageText, shop.ShopName, DatasManager.TryGet1<StageData>(shop.ShopOpenPara)?.Title),
            _ => DataTools.GetLanguageString(ClosedText),
        };
    }

    /// <summary>Shells and salt are always on show.</summary>
    private void ShowPurse(int money)
    {
        special.itemIndex = money;
        special.Node.Active = money != ItemIds.Gold && money != ItemIds.Diamonds;
        special.Change();
    }

    /// <summary>Packs that are sold out come last.</summary>
    private void ShowPacks() => Fill(GetShopDataList(PackShop, packTags.Chosen)
        .OrderBy(pack => Purchases.Left(pack, DataTools.GetShopItemBuyCount(pack.ID)) < 1).ToList());

    /// <summary>The stubs of all the player's pilots, or of those of one profession.</summary>
    private void ShowStubs() => Fill(GetShopDataList(Tabs[toggleTools.CurrentIndex].Shop)
        .Where(stub => professions.CurrentIndex < 1
            || (int?)DatasManager.TryGet1<GirlData>(Stubs.OwnerOf(stub.ItemID))?.ProfessionType == professions.CurrentIndex - 1)
        .ToList(), DataTools.GetLanguageString(NobodyText));

    /// <param name="reason">Stands on the wall when there is nothing on the shelf.</param>
    private void Fill(IList goods, string reason = "")
    {
        emptyTxt.Text = goods.Count == 0 ? reason : "";
        clerk.Node.Active = goods.Count < 3;
        loopList.data = goods;
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsASecond);
    }

    /// <summary>What has been bought for the last time stays there, and says so.</summary>
    private void ShowPosters()
    {
        if (pageType != Front)
        {
            shelfPoster.Show(Recommended);
            return;
        }

        seasonPoster.Show([Poster.Of(Chosen("商店首页本季主打商品ID"), ShowPosters, TryText)]);
        centerPoster.Show(FreeGoods.AreWaiting
            ? [new(
                DataTools.GetLanguageString(FreeTitle), DataTools.GetLanguageString(FreeText), "item_pack_welcome",
                DataTools.GetLanguageString(TakeAllText), () => Run(TakeFree()))]
            : Recommended);
    }

    private void ShowFront()
    {
        ShowPosters();
        firstShopItems.Show(
            new[] { Chosen("商店首页热销商品ID"), Chosen("商店首页必购商品ID") }.Concat(Specials).OfType<ShopData>(), ShowFront);
    }

    private IEnumerator<Wait> TakeFree()
    {
        yield return Wait.For(FreeGoods.TakeAll());
        ShowFront();
        ShowMark();
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
    }

    /// <summary>After a purchase everything stays in its place.</summary>
    private void Restock()
    {
        loopList.Refresh();
        special.Change();
        if (packTags.Node.Active)
            packTags.Refresh(GetShopDataList(PackShop));
        ShowMark();
    }

    /// <summary>Whether something free is waiting there.</summary>
    private void ShowMark()
    {
        Mark(PackTab, GetShopDataList(PackShop).Exists(PackTags.IsFree));
        foreach (var tab in (int[])[FerryTab, ParcelTab])
        {
            Mark(tab, Products(tab == ParcelTab).Exists(FreeGoods.IsFree));
        }

        void Mark(int tab, bool isLit) =>
            toggleTools.toggles[Array.FindIndex(Tabs, each => each.PageType == tab)].Node.Find("mark")!.Active = isLit;
    }
}
