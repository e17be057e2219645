/*
 * Lets the player choose a number of gifts for one guest, sends them, and hands out the award of
 * each stage that is reached. Refresh turns the stage ID it was opened with into a row, and Show
 * loads all stages of that row's pilot; Pilot, Likeability and MaxCount depend on this list, so
 * Show has to come first. Likeability is looked up anew at each use. After a successful gift the
 * window redraws itself and then the room below.
 */
namespace Tideward.Features.Collaboration;

/// <summary>A visitor by herself: what she says, what can be given to her, and what she leaves in return.</summary>
public sealed class VestaBattleRoomPropPage : OLUIPage<VestaBattleRoomPropUI>
{
    public VestaBattleRoomPropPage()
        : base(UIType.PopUp, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(VestaBattleRoomPropUI);
        destoryOnDisable = true;
    }

    /// <summary>Shown with the first stage of the guest's friendship.</summary>
    public override void Refresh() => ui.Show(DatasManager.Get<VestaPilotFriendshipData>((int)data!)!);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_sendGifts.Press();
}

public sealed class VestaBattleRoomPropUI : BaseUI
{
    private const int FullText = 10014117;
    private const float NumberSeconds = 0.5f;

    [Part] public Button btn_sendGifts = null!;
    [Part] private Button btn_back = null!, btn_max = null!, btn_min = null!, btn_add = null!, btn_sub = null!;
    [Part] private PilotPicture pilotParent = null!;
    [Part] private BackPackCell itemCell1 = null!;
    [Part] private Label nameTx = null!, jobTx = null!, msg = null!, crtGoodWillText = null!;
    [Part] private Label currentItemNumText = null!, gainTx = null!;
    [Part] private Meter progressLight = null!;
    [Part] private VestaAwardStage[] icons = [];

    /// <summary>
    /// Must be sorted by rising FriendShip: the last entry serves as the highest threshold, and
    /// RefreshMsg takes the last one that matches.
    /// </summary>
    private VestaPilotFriendshipData[] pilotDataList = [];
    private int currentItemNum;

    private int Pilot => pilotDataList[0].Pilot;

    private int Likeability => DataTools.GetVestaLikeability(Pilot);

    /// <summary>
    /// Depends on the likeability and on the stock, both of which a gift can change, so it is
    /// worked out at each use and not kept.
    /// </summary>
    private int MaxCount => GuestPilots.MostGifts(Likeability, DataTools.GetItemNum(GuestPilots.Gift));

    public void Show(VestaPilotFriendshipData data)
    {
        pilotDataList = GuestPilots.StagesOf(data.Pilot);
        var row = DatasManager.Get<GirlData>(data.Pilot)!;
        pilotParent.Show(DatasManager.Get<GirlSkinData>(row.BasicSkin), Mood.Smile);
        (nameTx.Text, jobTx.Text) = (row.Name, row.GirlJob);
        crtGoodWillText.SetNumber(Likeability);
        RefreshMsg();
        RefreshProgress(isAnim: false);
        ChangeItemNum(0);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_add.OnClick = _ => ChangeItemNum(currentItemNum + 1);
        btn_sub.OnClick = _ => ChangeItemNum(currentItemNum - 1);
        btn_max.OnClick = _ => ChangeItemNum(MaxCount);
        btn_min.OnClick = _ => ChangeItemNum(0);
        btn_sendGifts.Price = Payment.Goods;
        btn_sendGifts.OnClick = _ => Run(SendGifts());
    }

    private void ChangeItemNum(int count)
    {
        // The buttons may ask for one too many or too few, and the clamp brings them back: with a
        // MaxCount of 5, adding at 5 asks for 6 and stays at 5, and subtracting at 0 stays at 0.
        // MaxCount must not be negative, or Math.Clamp throws.
        currentItemNum = Math.Clamp(count, 0, MaxCount);
        itemCell1.ShowDropItem(GuestPilots.Gift, DataTools.GetItemNum(GuestPilots.Gift));
        currentItemNumText.SetNumber(currentItemNum);
        gainTx.Text = $"+{currentItemNum * TechRoom.WorthOf(GuestPilots.Gift)}";

        // A visitor with whom everything is said answers to the button herself.
        btn_sendGifts.Interactable = currentItemNum > 0 || Likeability >= pilotDataList[^1].FriendShip;
    }

    /// <summary>The line of the last stage that is reached; until then the first.</summary>
    private void RefreshMsg() =>
        msg.Text = (pilotDataList.LastOrDefault(stage => stage.FriendShip <= Likeability) ?? pilotDataList[0]).Chat;

    private void RefreshProgress(bool isAnim)
    {
        // The cast keeps this from being a whole-number division, which would give 0 for
        // everything below the maximum. 150 of 200 gives 0.75, and anything above the maximum
        // stays at 1.
        var share = Math.Min(1, (float)Likeability / GuestPilots.MostLikeability);
        if (isAnim)
            progressLight.GlideTo(share);
        else
            progressLight.Value = share;
        foreach (var (icon, stage) in icons.Zip(pilotDataList))
            icon.Show(stage, () => Run(GetAward(stage)));
    }

    private IEnumerator<Wait> SendGifts()
    {
        // This has to be answered before a request is made, since the button can be pressed here
        // with a count of 0.
        if (Likeability >= pilotDataList[^1].FriendShip)
        {
            GuestTexts.Tell(FullText);
            yield break;
        }

        // Read before the request, because Likeability follows the live data and the old number
        // would be lost as the start of the count below.
        var before = Likeability;
        var given = ServerManager.GiveGiftsToVestaGirl(Pilot, currentItemNum);
        yield return given;
        if (!given.IsSuccess())
            yield break;
        // Also reads the stock again and sets the button to match what is left.
        ChangeItemNum(0);
        RefreshProgress(isAnim: true);
        RefreshMsg();
        pilotParent.Mood = Mood.Joy;
        // The cast drops fractions, so the label runs through whole numbers only, from the old
        // likeability to the new one.
        Tween.To(before, Likeability, NumberSeconds, number => crtGoodWillText.SetNumber((int)number))
            .On(crtGoodWillText).InRealTime();
        // This page hides others while it is open, so the room has to be looked for among inactive
        // pages too. If there is none, nothing happens.
        OLUIPage.GetUIPage<VestaBattleRoomPage>(includeInactive: true)?.ui?.RefreshLikeabilityIcon();
    }

    private IEnumerator<Wait> GetAward(VestaPilotFriendshipData stage) => GuestAwards.Take(
        () => ServerManager.RecieveVestaLikeabilityAward(Pilot, stage.ID),
        () =>
        {
            RefreshProgress(isAnim: false);
            OLUIPage.GetUIPage<VestaBattleRoomPage>(includeInactive: true)?.ui?.RefreshLikeabilityIcon();
        });
}

/// <summary>What a visitor leaves at one stage of her friendship.</summary>
public sealed class VestaAwardStage : Component
{
    [Part] private BackPackCell award = null!;
    [Part] private Label likeabilityText = null!;
    [Part] private Button btn_award = null!;

    public void Show(VestaPilotFriendshipData stage, Action take)
    {
        // Reached shows the button, Taken marks the cell, and any other state shows neither.
        var state = GuestPilots.StateOf(stage);
        // Only the first item of the award is drawn, and First throws on an empty one, so each
        // stage must have an award.
        var goods = Goods.In(stage.Award).First();
        award.ShowDropItem(goods.Id, goods.Count, taken: state == GuestPilots.StageState.Taken);
        likeabilityText.SetNumber(stage.FriendShip);
        btn_award.Node.Active = state == GuestPilots.StageState.Reached;
        btn_award.OnClick = _ => take();
    }
}
