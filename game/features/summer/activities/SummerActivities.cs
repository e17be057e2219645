/*
 * Runs the tabbed screen of the side activities. A tap on a tab starts Switch, which covers the
 * screen with a grabbed photo, swaps the panels and refreshes the new one through SummerTab. Tabs,
 * dots and the children of panelList are matched by position alone, so their orders must agree. A
 * panel keeps the screen it was refreshed by, and Claim uses that to bring the dots up to date
 * after an award.
 */
using Tideward.Features.Recruiting;
using Tideward.Features.Tasks;
namespace Tideward.Features.Summer;

/// <summary>The four tabs of the side activities. The first leads on; the others are panels of their own.</summary>
public sealed class SummerActivities : BaseUI
{
    private const int GiftTab = 3;
    private static readonly int[] TabNames = [10060030, 10060031, 10060032, 10060033];
    private const float photoDuration = 0.3f;

    [Part] public Button btn_back = null!;
    [Part] private ToggleGroupHandler btn_menuList = null!;
    [Part] private Node panelList = null!;
    [Part] private GrabRawImage photoImg = null!;
    [Part] private Label time_text = null!;
    [Part] private Button btn_recomm1 = null!, btn_recomm2 = null!, btn_recomm3 = null!, btn_recomm4 = null!;

    private Routine? switching;

    public void Show()
    {
        btn_menuList.Click(0, mute: true);
        RefreshMenuButtonDot();
    }

    public void RefreshMenuButtonDot()
    {
        // One entry for each tab, in tab order. The first tab has no state of its own, so its dot
        // stays dark.
        bool[] dots =
        [
            false, SummerOtherActivitiesPage.CheckMachineCollectionDot(), SummerOtherActivitiesPage.CheckBigSaleDot(),
            SummerOtherActivitiesPage.CheckGiftSaleDot(),
        ];
        foreach (var (tab, isLit) in btn_menuList.toggles.Zip(dots))
            tab.Node.Find("dot")!.Active = isLit;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_menuList.RegisterButton([.. TabNames.Select(DataTools.GetLanguageString)], autoSelect: -1);
        btn_menuList.action = tab =>
        {
            // An earlier switch is stopped first, so that two of them never set the panels in
            // turn.
            switching?.Stop();
            switching = Run(Switch(tab));
        };
        btn_recomm1.OnClick = _ => RechargeActivePage.WaitAndShow(RechargeActivePageName.SummerInvitation);
        btn_recomm2.OnClick = _ => OLUIPage.ShowPage<RecruitCharapterPage>();
        btn_recomm3.OnClick = _ => ShopPage.OpenAt(ShopUI.ClothesTab);
        btn_recomm4.OnClick = _ => btn_menuList.Click(GiftTab);
    }

    private IEnumerator<Wait> Switch(int tab)
    {
        // Held across the wait below, so the lock lasts until the photo reports its end and not
        // just until the panels are swapped.
        using var inputLock = OLUIRoot.LockInput();
        var isOver = false;
        photoImg.StartGrabPhoto(blur: false, photoDuration, () =>
        {
            foreach (var (index, panel) in panelList.Children.Index())
                panel.Active = index == tab;
            time_text.Node.Active = tab != GiftTab;
            // A child without a SummerTab is simply shown, with nothing to refresh.
            panelList.Children[tab].Get<SummerTab>()?.Refresh(this);
        }, () => isOver = true);
        yield return Wait.Until(() => isOver);
    }
}

/// <summary>A panel of the side activities, which is refreshed whenever it comes to the front.</summary>
public abstract class SummerTab : Component
{
    protected SummerActivities Activities { get; private set; } = null!;

    public void Refresh(SummerActivities activities)
    {
        // Set before the panel's own Refresh, because Claim reads it later.
        Activities = activities;
        Refresh();
    }

    protected abstract void Refresh();

    /// <summary>Shows what the request brought, and then the panel as it is now.</summary>
    protected IEnumerator<Wait> Claim(Func<HttpManager.Operation> request)
    {
        var claim = request();
        yield return claim;
        if (!claim.IsSuccess())
            yield break;
        // Set before the award page opens. The dots don't wait for that page and are redrawn at
        // once; a failed request reaches neither.
        AwardAlertPage.closeBack = Refresh;
        OLUIPage.ShowPage<AwardAlertPage>();
        Activities.RefreshMenuButtonDot();
    }
}
