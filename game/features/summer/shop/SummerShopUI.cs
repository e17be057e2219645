/*
 * Shows the summer shops behind five tabs, four trolleys and the dining car. RefreshWindow sets
 * which tabs are open and clicks the remembered one; the tab action stores the index, and
 * RefreshView picks the goods of that shop for the list. Each cell gets Bought as its callback,
 * which thanks the player and redraws.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>The goods of the chosen trolley, each for the bowls of its own stop.</summary>
public sealed class SummerShopUI : BaseUI
{
    private const int DiningCar = 4;
    private const int FirstStop = 2;
    private const int TrolleyText = 10011783, DiningCarText = 10011092;

    /// <summary>What each trolley is named after.</summary>
    private const int FirstNameText = 10060020;

    private const int WelcomeText = 10060025, ThanksText = 10060026;

    /// <summary>月台, as she walks through the train.</summary>
    private const int Keeper = 2202;

    private const float CellsASecond = 20;

    /// <summary>The sheet is as high as its goods, which stand in pairs.</summary>
    private const float SheetHead = 54, RowHeight = 120;

    [Part] public Button btn_Back = null!;
    [Part] private ToggleGroupHandler shopBtnList = null!;
    [Part] private Label lbl_ShopNameTxt = null!, lbl_HaveCount = null!, greeting = null!;
    [Part] private Image coinIcon = null!;
    [Part] private PilotPicture keeper = null!;
    [Part] private LoopList ShopItemList = null!;

    [Part("Sheet")] private Box sheet = null!;

    private int selectIndex;

    /// <summary>The dining car keeps the hours of the first stop.</summary>
    public static bool JudgeChapterOpen(int index) =>
        DatasManager.TryGet1<ActivityListData>(index == DiningCar ? FirstStop : FirstStop + index) is { } season
        && Timestamps.IsNow(season.ActivityOpenTime, season.ActivityCloseTime);

    public void RefreshWindow()
    {
        // Tabs 0 to 3 go by activities 2 to 5 and tab 4 by activity 2 again, so the first trolley
        // and the dining car open and close together.
        shopBtnList.Active([.. Enumerable.Range(0, DiningCar + 1).Where(JudgeChapterOpen)], localClickIndex: -1);
        keeper.Show(DatasManager.Get<GirlSkinData>(Keeper), Mood.Smile);
        greeting.Text = GetLanguageString(WelcomeText);
        shopBtnList.Click(selectIndex, mute: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        shopBtnList.RegisterButton([.. Enumerable.Range(0, DiningCar + 1).Select(NameOf)], autoSelect: -1);
        shopBtnList.action = index =>
        {
            selectIndex = index;
            RefreshView();
            ShopItemList.ResetPosition();
            ShopItemList.PlayCellShowAnim(CellsASecond);
        };
        ShopItemList.DataChangeCallback = (cell, good) => cell.Get<SummerShopCell>()!.Show((ShopData)good, Bought);
    }

    private static string NameOf(int index) => index == DiningCar
        ? GetLanguageString(DiningCarText)
        : GetLanguageString(TrolleyText, GetLanguageString(FirstNameText + index));

    private void RefreshView()
    {
        // Tabs count from 0 and chapters from 1, so tab 0 takes the shop of chapter 1; the dining
        // car gets its shop from SummerLine instead.
        var shop = selectIndex == DiningCar ? SummerLine.SpoonShop : DatasManager.Get<BikiniChapterData>(selectIndex + 1)!.ShopID;
        List<ShopData> goods =
            [.. DatasManager.Gets<ShopData>().Where(good => good.ShopID == shop && good.IfDisplay && DataTools.JudgeShopDataOpen(good))];
        lbl_ShopNameTxt.Text = NameOf(selectIndex);
        // The header takes its currency from the first good, so there has to be one.
        if (goods.Count > 0)
        {
            lbl_HaveCount.Text = $"{DataTools.GetMoneyValue(goods[0].MoneyType)}";
            coinIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(goods[0].MoneyType)) ?? "");
        }

        ShopItemList.data = goods;
        // Whole-number division gives an odd good a row of its own: 5 goods make 3 rows and a
        // height of 54 + 3 * 120 = 414, and no goods leave 54.
        sheet.Size = sheet.Size with { Y = SheetHead + (goods.Count + 1) / 2 * RowHeight };
    }

    /// <summary>
    /// Calls RefreshView directly and not through the tab action, so a purchase updates the money
    /// and the goods without resetting the list's position or playing the cell animation again.
    /// </summary>
    private void Bought()
    {
        greeting.Text = GetLanguageString(ThanksText);
        RefreshView();
    }
}
