/*
 * Shows one area under repair with its progress, award, stock of material and time left. Refresh
 * picks the area through Next and calls Show, which resets the bars and then runs RefreshProgress
 * and RefreshBottomItems; DonationPanel calls these two again after a donation. The selection
 * window and Place go through Choose instead, which also remembers the area as the player's
 * choice. OnStep keeps the countdown and the button's label up to date. Progress, IsTaken and
 * RefreshProgress need an area to be set first.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>The guest harbour is repaired, one area after the other, by everybody who brings material.</summary>
public sealed class VestaAreaRepairPage : FreshPage<VestaAreaRepairUI>
{
    private const int NoAreaText = 10014116;

    /// <summary>The first area whose award waits, or else the one whose turn it is.</summary>
    public static VestaAreaRepairData? Next =>
        VestaActivityPageUI.RepairsDone.FirstOrDefault() ?? AreaRepairs.OpenAreaAt(DataCenter.Data.UTCServerTime);

    public override void Refresh()
    {
        if (Next is { } area)
            ui.Show(area);
        else
            GuestTexts.Tell(GetLanguageString(NoAreaText), () => ClosePage(this));
    }

    public override void StepOn() => ui.btn_item.Press();

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetProtoVestaBaseInfo(), ServerManager.GetAreaRepairInfo()];
}

/// <summary>What is repaired fills with colour from below, as far as it is done.</summary>
public sealed class VestaAreaRepairUI : BaseUI
{
    private const int HelpText = 18268, ClaimText = 10011183, TakenText = 10010566, GiveText = 10050744, DonorsText = 10050745;
    private const float GrowSeconds = 0.8f;

    [Part] public Button btn_item = null!;
    [Part] private Button btn_tip = null!, btn_back = null!, btn_area = null!, btn_award = null!;
    [Part] private Image plan = null!, model = null!;
    [Part] private Label areaName = null!, areaDesc = null!, rightBottomTime = null!, progressText = null!;
    [Part] private Label itemNum1 = null!, itemNum2 = null!;
    [Part("btn_award/Text")] private Label awardText = null!;
    [Part("btn_item/Text")] private Label itemText = null!;
    [Part] private Meter progressLight = null!;
    [Part] private Node redDot = null!;
    [Part] private BackPackCell[] items = [], infoItems = [];

    /// <summary>
    /// The first is the area on display; the second equals it only after Choose and is null after a
    /// plain Show.
    /// </summary>
    private VestaAreaRepairData? area, chosen;
    private DateTime closes;
    /// <summary>
    /// The whole seconds last drawn. Show sets it to -1, which a count that stops at 0 can never
    /// equal, so the next step draws the clock of the new area at once.
    /// </summary>
    private long shownSecond;

    /// <summary>Where she has gone from the area whose turn it is.</summary>
    public override object? Place
    {
        get => chosen;
        set => Choose((VestaAreaRepairData)value!);
    }

    private static ProtoVestaBase? Visit => DataCenter.Data.protoVestaBase;

    private int Progress => DataCenter.Data.protoVestaAreaRepair?.AreaRepairInfo.GetValueOrDefault(area!.ID) ?? 0;

    private bool IsTaken => Visit?.AreaAwardFlags.Contains(area!.ID) == true;

    public void Choose(VestaAreaRepairData shown)
    {
        Show(shown);
        // Show clears this field, so it can only be set afterwards.
        chosen = shown;
    }

    public void Show(VestaAreaRepairData shown)
    {
        (area, chosen, shownSecond) = (shown, null, -1);
        closes = shown.WindowAt(DataCenter.Data.UTCServerTime).Closes;
        (areaName.Text, areaDesc.Text) = (shown.AreaName, shown.AreaDesc);
        plan.Sprite = model.Sprite = Game.Load<Sprite>($"guest_area_{shown.ID}");
        // A newly shown area fills from empty, whereas RefreshProgress alone goes on from where
        // the picture stands.
        model.FillAmount = 0;
        progressLight.Value = 0;
        RefreshProgress();
        RefreshBottomItems();
    }

    public void RefreshProgress()
    {
        // Donations beyond the target are cut off: 1,200 of 1,000 reads as 1,000 and 100%.
        var (current, target) = (Math.Min(Progress, area!.MaxDonation), area.MaxDonation);
        // Ready means that the target is met and the award not yet taken; this drives both the red
        // dot and the award button.
        var (share, isReady) = ((float)current / target, current >= target && !IsTaken);
        itemNum1.SetNumber(current, "N0");
        itemNum2.Text = $"/ {target:N0}";
        // The cast rounds down, so 999 of 1,000 reads 99%.
        progressText.Text = $"{(int)(share * 100)}%";
        progressLight.GlideTo(share);
        // An earlier tween may still be running, and two of them would write FillAmount against
        // each other.
        Tweens.StopAll(model);
        Tween.To(model.FillAmount, share, GrowSeconds, value => model.FillAmount = value)
            .Eased(Ease.OutCubic).On(model).InRealTime();
        GuestAwards.Fill(infoItems, area.Reward, IsTaken);
        redDot.Active = btn_award.Interactable = isReady;
        awardText.Text = GetLanguageString(IsTaken ? TakenText : ClaimText);
    }

    public void RefreshBottomItems()
    {
        foreach (var (cell, item) in items.Zip(DataTools.GetSystemDatas<int>("VestaDonationItem")))
            cell.ShowDropItem(item, DataTools.GetItemNum(item));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => page!.StepBack();
        btn_tip.OnClick = _ => GuestTexts.Explain(HelpText);
        btn_item.OnClick = _ => OLUIPage.ShowPage<VestaAreaRepairPopupPage>(area!.ID);
        btn_area.OnClick = _ => OLUIPage.ShowPage<VestaAreaRepairSelectPage>();
        btn_award.OnClick = _ =>
            Run(GuestAwards.Take(() => ServerManager.RecieveAreaRepairAward(area!.ID), GoOn));
    }

    /// <summary>An award is taken, and the next one may wait elsewhere.</summary>
    private void GoOn()
    {
        // Next is asked again because the award just taken may have changed it. If it is still
        // this area, or there is none, redrawing in place is enough and keeps the player's choice.
        if (VestaAreaRepairPage.Next is { } next && next != area)
            Show(next);
        else
            RefreshProgress();
    }

    protected override void OnStep()
    {
        base.OnStep();
        // Steps can come before the first Show, when closes holds no time yet.
        if (area is null)
            return;
        var left = closes - DataCenter.Data.UTCServerTime;
        // 12.7 seconds left count as 12, and after closing the value stays at 0.
        var second = (long)Math.Max(0, left.TotalSeconds);
        // Texts are written only when the whole second changes, not at each step.
        if (second == shownSecond)
            return;
        (shownSecond, rightBottomTime.Text) = (second, GuestTexts.Clock(left));
        // At 0 the label changes to the donors, whose tab the popup opens first for a closed area.
        itemText.TextId = second > 0 ? GiveText : DonorsText;
    }
}
