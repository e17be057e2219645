/*
 * Offers the summer's outfits on a bookmark, one pack at a time with its price, time left and
 * gifts. RefreshWindow loads the packs, settles which one is shown and calls Show; a tap on a
 * small button reaches the same Show through SwitchDays. A position in shopDataList is the key
 * throughout: skinpageIndex, the buttons and Place share it, so the buttons must stand in the
 * order of the packs. ShowOutfit leaves its wish in the static field asked, which the next
 * RefreshWindow uses up.
 */
using Tideward.Features.Tasks;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>The bookmark of the summer's outfits, while one of them is offered and the player can go to the beach.</summary>
public sealed class SummerSkinTab() : WelfareTab(RechargeActivePageName.SummerInvitation, nameof(SummerSkinActiveUI))
{
    public override bool IsOpen =>
        DataTools.CheckButtonOpen(ButtonOpenType.SwimsuitEvent) && Doors.Of(ButtonOpenType.SwimsuitEvent)!.IsInSeason(out _)
        && SummerLine.OutfitPacks.Any(SummerSkinActiveUI.IsCurrent);
}

/// <summary>An outfit for each span of the summer, with a few things that go with it.</summary>
public sealed class SummerSkinActiveUI : RAUI
{
    private const int DaysLeftText = 10011727, LastDayText = 10010916, OverText = 10010917, AshoreText = 10060401;
    private const float PhotoSeconds = 0.2f;

    [Part] private Button btn_Receive = null!;
    [Part] private Label lbl_PriceTxt = null!, lbl_timeTxt = null!, skinName = null!, words = null!, ashore = null!;
    [Part] private Image moneyIcon = null!;
    [Part] private GrabRawImage photo = null!;
    [Part] private Node skinBtnList = null!, awardList = null!, owned = null!;
    [Part] private PilotPicture model = null!;
    [Part] private BackPackCell awardItemPrefab = null!;

    /// <summary>The outfit for which the player was sent here.</summary>
    private static int asked;

    private List<ShopData> shopDataList = [];
    private int skinpageIndex = -1;

    public static bool IsCurrent(ShopData pack) => DataTools.JudgeShopDataOpen(pack);

    /// <summary>Opens the bookmark at that outfit.</summary>
    public static void ShowOutfit(int item)
    {
        asked = item;
        RechargeActivePage.WaitAndShow(RechargeActivePageName.SummerInvitation);
    }

    /// <summary>The outfit she looks at.</summary>
    public override object? Place
    {
        get => skinpageIndex >= 0 ? skinpageIndex : null;
        set
        {
            // A place that is past the end of the list, or whose pack has closed meanwhile, is
            // ignored. Before the first RefreshWindow the list is empty, so nothing is restored
            // then.
            if ((int)value! is var day && day < shopDataList.Count && IsCurrent(shopDataList[day]))
                Show(day);
        }
    }

    public override void RefreshWindow()
    {
        shopDataList = [.. SummerLine.OutfitPacks];
        var current = shopDataList.Index().Where(pack => IsCurrent(pack.Item)).Select(pack => pack.Index).ToList();
        // The outfit in view is kept while several are current. With packs 1 and 2 current, a view
        // of 2 stays at 2; with just 1 current it moves to 1. At the first opening the first
        // current one is taken, or -1 if there is none.
        if (current.Count == 1 || skinpageIndex == -1)
            skinpageIndex = current.FirstOrDefault(-1);
        // An outfit that was asked for wins, provided it is current. The place found is one within
        // current, so it is turned back into a pack position: with current holding 1 and 3, place
        // 1 means pack 3.
        if (current.FindIndex(day => shopDataList[day].ItemID == asked) is >= 0 and var place)
            skinpageIndex = current[place];
        // Forgotten even when it was not found, so that a later refresh keeps the player's own
        // choice.
        asked = 0;
        skinBtnList.Active = current.Count > 1;
        // Buttons hidden by an earlier refresh must be counted too, or the positions of those
        // after them would shift.
        foreach (var (day, button) in skinBtnList.GetAllBelow<Button>(includeInactive: true).Index())
        {
            button.Node.Active = current.Contains(day);
            if (!button.Node.Active)
                continue;
            button.Node.Require<Image>("Icon").Sprite = Game.Load<Sprite>(SkinOf(shopDataList[day])?.StageHeadIcon ?? "");
            button.Node.Find("getedImage")!.Active = IsOwned(shopDataList[day]);
            button.OnClick = _ => SwitchDays(day);
        }

        // At -1 there is no outfit, and Show would index outside the list.
        if (skinpageIndex >= 0)
            Show(skinpageIndex);
    }

    public override void StepOn() => btn_Receive.Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        // The position is read at the tap, so the pack on offer is the one then in view. The
        // window is refreshed through the callback, which redraws the owned mark.
        btn_Receive.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = shopDataList[skinpageIndex].ID, exchangeCallBack = rechargeActiveUI.RefreshWindow });
    }

    private static GirlSkinData? SkinOf(ShopData pack) => DataTools.GirlSkinDataByItemUse(pack.ItemID);

    /// <summary>
    /// Any one of three traces is enough: the pack was bought, its item is held, or the girl
    /// already has the skin. A pack without a skin rests on the first two.
    /// </summary>
    public static bool IsOwned(ShopData pack) => DataTools.GetShopItemBuyCount(pack.ID) > 0 || DataTools.GetItemNum(pack.ItemID) > 0
        || (SkinOf(pack) is { } skin && DataCenter.Data.Girls.GetValueOrDefault(skin.GirlId)?.Skins.Contains(skin.ID) == true);

    /// <summary>The outfit before dissolves into this one.</summary>
    private void SwitchDays(int day) => photo.StartGrabPhoto(blur: true, PhotoSeconds, () => Show(day));

    private void Show(int day)
    {
        skinpageIndex = day;
        foreach (var (place, outfit) in skinBtnList.Children.Index())
            outfit.Find("select")!.Active = place == day;
        var pack = shopDataList[skinpageIndex];
        var skin = SkinOf(pack);
        model.Show(skin, Mood.Smile);
        skinName.Text = skin?.SkinName ?? "";
        ashore.Text = skin is null || DataCenter.Data.Girls.ContainsKey(skin.GirlId)
            ? ""
            : GetLanguageString(AshoreText, DatasManager.Get<GirlData>(skin.GirlId)?.Name);
        words.Text = DatasManager.Get<ItemData>(pack.ItemID)!.Description;
        lbl_PriceTxt.Text = $"{pack.Price}";
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(pack.MoneyType)) ?? "");

        // Days drops the part of a day: 50 hours left give 2, while 23 hours give 0 and so the
        // text for the last day, as long as the pack is current.
        var days = (Purchases.WindowOf(pack, DataCenter.Data.UTCServerTime).Closes - DataCenter.Data.UTCServerTime).Days;
        lbl_timeTxt.Text = IsCurrent(pack) && days >= 1
            ? GetLanguageString(DaysLeftText, days)
            : GetLanguageString(IsCurrent(pack) ? LastDayText : OverText);
        owned.Active = IsOwned(pack);
        btn_Receive.Node.Active = IsCurrent(pack) && !owned.Active;
        BackPackCell.Fill(awardList, awardItemPrefab, [new Goods(pack.ItemID, 1), .. Goods.In(pack.GiftItem)]);
    }
}
