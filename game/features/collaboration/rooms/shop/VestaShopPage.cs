/*
 * Runs the visitors' shop, with a ladder of donation awards above a shelf of goods. Refresh calls
 * RefreshWindow, which draws both from DataCenter and the tables. Donations move the slider along
 * the ladder and also give the level that unlocks goods. Taking an award redraws the whole window,
 * while a purchase calls back RefreshShopList alone, which renews the money and the shelf.
 */
using Tideward.Features.Tasks;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The visitors' own shop. What the player has given for the repairs decides what is put on the shelf for her.</summary>
public sealed class VestaShopPage : FreshPage<VestaShopPageUI>
{
    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void Refresh() => ui.RefreshWindow();

    protected override IEnumerable<HttpManager.Operation> Ask() => [ServerManager.GetProtoVestaBaseInfo()];
}

public sealed class VestaShopPageUI : BaseUI
{
    private const int GreetingText = 10050752;

    /// <summary>The row in the list of shops.</summary>
    private const int Shop = 2016;

    [Part] private Button btn_Back = null!, btn_BuySkin = null!;
    [Part] private Label lbl_battleTimes = null!, lbl_bounce = null!, greeting = null!;
    [Part] private Image coinIcon = null!;
    [Part] private Meter slider = null!;
    [Part] private Node VestaDonationTrans = null!, shopItemparent = null!;

    private static ProtoVestaBase? Visit => DataCenter.Data.protoVestaBase;

    public void RefreshWindow()
    {
        // The button is there only while the skin offer is among the open tabs.
        btn_BuySkin.Node.Active = WelfareTab.Open.Any(tab => tab.Name == RechargeActivePageName.SkinOffer);
        greeting.Text = GetLanguageString(GreetingText);
        RefreshBounceAward();
        RefreshShopList();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => page!.StepBack();
        btn_BuySkin.OnClick = _ => RechargeActivePage.WaitAndShow(RechargeActivePageName.SkinOffer);
    }

    private void RefreshBounceAward()
    {
        var (given, steps) = (AreaRepairs.Donated(Visit), DatasManager.Gets<VestaDonationLevelData>());
        lbl_bounce.SetNumber(given, "N0");
        slider.GlideTo(ShareOf(given, steps));
        foreach (var (icon, step) in VestaDonationTrans.GetAllBelow<VestaDonationStep>().Zip(steps))
        {
            // Without base info the comparison with true gives false, so a step then counts as not
            // taken.
            icon.Show(
                step, given, Visit?.ShopAwardFlag.Contains(step.ID) == true,
                () => Run(GuestAwards.Take(() => ServerManager.RecieveShopAward(step.ID), RefreshWindow)));
        }
    }

    private void RefreshShopList()
    {
        var money = DataTools.GetSystemId("VestaShopMoney");
        coinIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
        lbl_battleTimes.SetNumber(DataTools.GetItemNum(money), "N0");
        var goods = DataTools.GetShopDataListByShopId(Shop).ToList();
        // Inactive cells are included because this loop switches off those beyond the number of
        // goods, and a longer list must be able to bring them back.
        foreach (var (index, cell) in shopItemparent.GetAllBelow<VestaShopItem>(includeInactive: true).Index())
        {
            cell.Node.Active = index < goods.Count;
            if (cell.Node.Active)
                cell.Show(goods[index], AreaRepairs.DonationLevel(Visit), RefreshShopList);
        }
    }

    /// <summary>The steps stand at equal distances, however far apart their points are.</summary>
    private static float ShareOf(int given, VestaDonationLevelData[] steps)
    {
        // With steps at 100, 300 and 700 points and 200 given, one step is reached and before is
        // 100. The part is (200 - 100) / (300 - 100) = 0.5, and the share (1 + 0.5) / 3 = 0.5.
        var (before, reached) = (0, 0);
        // Steps must be sorted by rising Point, as the count ends at the first that is not
        // reached. Meeting a Point exactly reaches it.
        while (reached < steps.Length && steps[reached].Point <= given)
            before = steps[reached++].Point;
        // Past the last step there is no next one to index, so the part is 0 and the share 1.
        // Otherwise the next Point lies above given, which keeps the divisor above 0 as long as
        // given is not negative.
        var part = reached == steps.Length ? 0 : (float)(given - before) / (steps[reached].Point - before);
        // The number of steps is the divisor, so the table needs at least one.
        return (reached + part) / steps.Length;
    }
}

/// <summary>A step of the ladder of donations, with its award.</summary>
public sealed class VestaDonationStep : Component
{
    private const int NotYetText = 10014121;

    [Part] private BackPackCell award = null!;
    [Part] private Button Open = null!, Lock = null!;
    [Part] private Label point = null!, level = null!;
    [Part] private Node redDot = null!;

    /// <summary>
    /// A step not yet reached shows its lock, which tells the points needed; a reached one shows
    /// the open button and the dot; once taken it shows none of these. The award needs at least one
    /// item, since First throws on an empty one.
    /// </summary>
    public void Show(VestaDonationLevelData step, int given, bool isTaken, Action take)
    {
        var isReached = given >= step.Point;
        var goods = Goods.In(step.Award).First();
        award.ShowDropItem(goods.Id, goods.Count, taken: isTaken);
        point.SetNumber(step.Point, "N0");
        level.SetNumber(step.Level);
        redDot.Active = Open.Node.Active = isReached && !isTaken;
        Lock.Node.Active = !isReached;
        Open.OnClick = _ => take();
        Lock.OnClick = _ => GuestTexts.Tell(NotYetText, step.Point);
    }
}
