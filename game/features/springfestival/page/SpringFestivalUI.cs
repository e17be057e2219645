/*
 * Runs the tower's main view: points, crystals and energy at the edge, the scene with its floors,
 * and the child windows over it. RefreshData resets the view and starts listening for item and
 * tower messages; ClearChildWindow ends that. What is open is held in chosen and stateStack, which
 * CloseExtra undoes one at a time and Place saves and restores. Energy is worked out anew in
 * OnStep from the tower record and the server's clock, and drawn only when it has changed.
 */
using Tideward.Features.Chapters;
using Tideward.Features.Pilots;
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>The tower, and round it what the player has, what time it is, and the ways to its windows.</summary>
public sealed partial class SpringFestivalUI : BaseUI
{
    private const int PointsText = 12815, RefillText = 12816, SeedsTitle = 10013614;
    private const string ClockPattern = @"hh\:mm\:ss";

    [Part] public Button backButton = null!;
    [Part] public StageInfoBox stageInfoBox = null!;
    [Part] public StagePoint stagePoint = null!;
    [Part] public SpringFestivalScene springFestivalScene = null!;

    /// <summary>The windows that are open, each by its number, counted from 1.</summary>
    public readonly Stack<int> stateStack = [];

    [Part] private Button addPointButton = null!, addCrystalButton = null!, addPowerButton = null!;
    [Part] private Button[] rightButtons = [];
    [Part] private SpringFestivalChildWindow[] springFestivalChildWindows = [];
    [Part("Edge")] private StateMachine animator = null!;
    [Part("addPointButton/Amount")] private Label pointText = null!;
    [Part("addCrystalButton/Amount")] private Label crystalText = null!;
    [Part] private Label powerText = null!, powerRecoveryTimeText = null!;
    [Part("powerSlider")] private Meter powerSlider = null!;
    [Part] private Node achievementDot = null!;

    private TowerStage? chosen;
    /// <summary>
    /// What the energy display last drew. Null forces the next update to draw.
    /// </summary>
    private (int Energy, long Seconds)? powerShown;

    public ProtoTower? protoTower => DataCenter.Data.protoTower;

    /// <summary>Whether a stage is chosen.</summary>
    public bool inStage => chosen is not null;

    /// <summary>The floor and its tab, and the stage that is chosen there or the window over them.</summary>
    public override object? Place
    {
        // Zero stands for no stage and for no window, which works for windows because the stack
        // counts them from 1. Only the topmost window is kept.
        get => (springFestivalScene.Tier, springFestivalScene.IsExtra, chosen?.Stage.ID ?? 0, stateStack.FirstOrDefault());
        set
        {
            // A win leads on to what it has opened.
            if (page?.data is true)
                return;
            // The cast unboxes the very tuple that get returns, so the types and their order must
            // change in both together.
            var (floor, isExtra, stage, window) = ((int, bool, int, int))value!;
            springFestivalScene.ShowAgain(floor, isExtra, stage);
            if (window > 0)
                ShowChild(window - 1);
        }
    }

    private static ProtoTowerStage? Progress => DataCenter.Data.protoTowerStage;

    public override void RefreshData(object? data)
    {
        chosen = null;
        powerShown = null;
        springFestivalScene.SetSelect(false);
        // Messages tell only of later changes, so both handlers are also called once by hand to
        // fill the view.
        Listen(isOn: true);
        ItemChanged();
        ProtoTowerChanged();
        springFestivalScene.Initialize(
            EventOpening.ActivitysOpen(
                out _, out _, out _, ActivityType.SpringFestival1, ActivityType.SpringFestival2, ActivityType.SpringFestival3,
                ActivityType.SpringFestival4)!.ActivityType,
            this);
        // The answer comes after the scene is set up, so the properties are drawn separately when
        // it arrives.
        ServerManager.GetTowerBossProperty().successAction = _ => springFestivalScene.ShowProperties();
        OfferSweep();
    }

    public void StepOn()
    {
        if (inStage)
            stageInfoBox.startBtn.Press();
    }

    public void ShowChild(int index)
    {
        // Windows are numbered from 1 on the stack but from 0 in the array: index 2 is pushed as
        // 3, and CloseExtra takes 1 off again.
        stateStack.Push(index + 1);
        animator.Play("HideEdge");
        springFestivalChildWindows[index].Show();
    }

    /// <summary>
    /// The caller must have popped the window from stateStack first, as CloseExtra does. Otherwise
    /// the count is not yet zero and the edge stays hidden after the last window closes.
    /// </summary>
    public void CloseChild(int index)
    {
        if (stateStack.Count == 0)
            animator.Play("ShowEdge");
        springFestivalChildWindows[index].Hide();
    }

    /// <summary>Takes back one thing: the chosen stage, or else the window that was opened last. False if there is none.</summary>
    public bool CloseExtra()
    {
        if (inStage)
            CloseStage();
        else if (stateStack.TryPop(out var window))
            CloseChild(window - 1);
        else
            return false;
        return true;
    }

    /// <summary>
    /// Switches the windows off directly instead of through CloseChild, and empties the stack to
    /// match. The chosen stage is left to RefreshData, which clears it at the next showing.
    /// </summary>
    public void ClearChildWindow()
    {
        Array.ForEach(springFestivalChildWindows, window => window.Node.Active = false);
        stageInfoBox.Node.Active = stagePoint.Node.Active = false;
        stateStack.Clear();
        animator.Play("ShowEdge");
        Listen(isOn: false);
    }

    /// <summary>Melon seeds while there are any, else diamonds.</summary>
    public void RecoveryPower()
    {
        var seeds = FestivalTower.PowerRecoveryItemID;
        if (DataTools.GetItemNum(seeds) > 0)
        {
            OLUIPage.ShowPage<CharactorFavorableUseItemPage>(new CharactorFavorableUseItemPage.InitData(
                seeds, 1, () => ServerManager.ItemUse(seeds, 1), GetLanguageString(SeedsTitle)));
            return;
        }

        var price = FestivalTower.RefillPrice;
        CurrencyExchangeAlert.AskToPay(
            price, GetLanguageString(RefillText, price, FestivalTower.MaximumPower), () => ServerManager.RecoverTowerEnergy());
    }

    protected override void OnCreate()
    {
        backButton.OnClick = _ =>
        {
            // The back button leaves the page only when no stage is chosen and no window is open.
            if (!CloseExtra())
                OLUIPage.ClosePage(page);
        };
        addCrystalButton.OnClick = _ => ShopPage.OpenAt(ShopUI.SaltTab);
        addPointButton.OnClick = _ => UGUITools.Tell(PointsText, refusal: PressSound.None);
        addPowerButton.OnClick = _ => RecoveryPower();
        foreach (var (index, button) in rightButtons.Index())
            button.OnClick = _ => ShowChild(index);
    }

    protected override void OnStep()
    {
        base.OnStep();
        PowerRecoveryTimeUpdate();
    }

    private void Listen(bool isOn)
    {
        // One list of messages serves both ways, so that whatever is added is also removed.
        Action<MsgType, Action> change = isOn ? MessageCenter.AddListener : MessageCenter.RemoveListener;
        change(MsgType.ProtoItemChanged, ItemChanged);
        change(MsgType.ProtoTower, ProtoTowerChanged);
    }

    private void ItemChanged()
    {
        crystalText.SetNumber(DataTools.GetCrystal());
        pointText.SetNumber(DataTools.GetItemNum(FestivalTower.PointID));
    }

    private void ProtoTowerChanged()
    {
        // A new record may bring another cap while energy and seconds stay the same. The
        // comparison would miss that, so it is made to fail.
        powerShown = null;
        PowerRecoveryTimeUpdate();
        achievementDot.Active = SpringFestivalAchievementUI.IsAnyComplete;
    }

    /// <summary>Energy comes back while the player looks on, by the same rule as on the server.</summary>
    private void PowerRecoveryTimeUpdate()
    {
        if (protoTower is null)
            return;
        // Milliseconds since the Unix epoch by the server's time, so a wrong clock on the device
        // does not change the energy shown.
        var now = (long)(DataCenter.Data.UTCServerTime - DateTime.UnixEpoch).TotalMilliseconds;
        var energy = FestivalTower.EnergyOf(protoTower).At(now);
        var left = energy.UntilFull(now);
        // Runs at every step, but the time left is compared in whole seconds, so the texts are
        // rebuilt about once a second at most while energy refills.
        if (powerShown == (energy.Value, (long)left.TotalSeconds))
            return;
        powerShown = (energy.Value, (long)left.TotalSeconds);
        powerText.Text = $"{energy.Value}<size=16><color=textOnDarkSoft> /{energy.Cap}</color></size>";
        powerRecoveryTimeText.Text = left.ToString(ClockPattern);
        // Energy may exceed the cap: 150 of 120 would give 1.25, and the slider stays at 1. The
        // cast keeps 60 of 120 from dividing to 0.
        powerSlider.Value = MathF.Min(1, (float)energy.Value / energy.Cap);
    }
}
