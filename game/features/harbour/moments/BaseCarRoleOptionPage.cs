/*
 * Runs the talk with one pilot, from her question through the player's answer to a reward or a
 * wait. RefreshData takes her id and draws what is known, then asks the server for a question if
 * her bubble has only just appeared. Choose, AskForOthers and the rest button send requests, and
 * their success either draws the page anew with Refresh or closes it with Leave. Pilot and Bubble
 * are looked up at each use, so Refresh works from the present data. Each MomentAnswer draws one
 * slot, open or locked.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Harbour;

/// <summary>
/// A moment with a pilot in the house: what she wants, how the player can answer, and where she could go. Its data is her id.
/// </summary>
public sealed class BaseCarRoleOptionPage : OLUIPage<BaseCarRoleOptionUI>
{
    public BaseCarRoleOptionPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarRoleOptionUI);

    /// <summary>Lets the house check again who wants what.</summary>
    public Action? closed { get; set; }

    /// <summary>
    /// Goes through the close button, so that stepping back also ends in Leave and closed is
    /// raised.
    /// </summary>
    public override void StepBack() => ui.btn_close.Press();
}

public sealed class BaseCarRoleOptionUI : BaseUI
{
    private const int TooFewText = 10011800, RollText = 10013203, RollEndText = 10013204;
    private const int NoBedText = 10073906, AsleepText = 10073907;

    [Part] public Button btn_close = null!;
    [Part] private PilotPicture figure = null!;
    [Part] private Label pilotName = null!, line = null!;
    [Part] private MomentAnswer[] answers = [];
    [Part] private Button btn_rest = null!, btn_info = null!, btn_switch = null!;
    [Part] private Node progress = null!;
    [Part] private Label chosen = null!;
    [Part] private Meter progressImg = null!;
    [Part] private BaseCarTimeCount left = null!;

    private int currentGirlid;

    private ProtoGirl Pilot => DataCenter.Data.Girls[currentGirlid];

    /// <summary>
    /// Null when she has no bubble; Refresh then shows neither answers to choose nor progress.
    /// </summary>
    private ProtoGirlBubble? Bubble => DataCenter.Data.MCVProtoGirlBubbleDic.GetValueOrDefault(currentGirlid);

    private bool IsInBed => BaseCarManager.GetProtoMCVRoomByPos(Pilot.RoomPos)?.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest;

    /// <summary>Where the pilot could sleep: the first rest room with a free bed, unless she is already in one.</summary>
    private int RestRoom =>
        IsInBed ? 0
        : DataCenter.Data.MCVRoomsDic.Values.FirstOrDefault(room => room.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest
            && room.DispatchedGirls.Count < room.LevelRow()?.GirlNumLimit)?.RoomPos ?? 0;

    public override void RefreshData(object? data)
    {
        // The data has to be a boxed int, and has to be set first: Pilot, Bubble and RestRoom all
        // depend on it.
        currentGirlid = (int)data!;
        var skin = DatasManager.Get<GirlSkinData>(Pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(currentGirlid)!;
        figure.Show(skin, Mood.Smile);
        pilotName.Text = DatasManager.Get<GirlData>(currentGirlid)!.Name;
        // RestRoom is 0 both when she is in a rest room already and when no bed is free. The
        // explanation set in OnCreate tells the two apart.
        btn_rest.Interactable = RestRoom != 0;
        Refresh();
        if (Bubble?.Status == BubbleProcessStatus.Bubble)
            Send(ServerManager.MCVClickRandomBubble(currentGirlid), Refresh);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close.OnClick = _ => Leave();
        btn_rest.Node.Get<GreyButton>()!.Explain = () =>
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(IsInBed ? AsleepText : NoBedText));
        btn_rest.OnClick = _ => Send(ServerManager.SwitchGirlRoom(RestRoom, currentGirlid), Leave);
        btn_info.OnClick = _ =>
        {
            Leave();
            OLUIPage.ShowPage<CharacterPage>(new CharacterShowData(Pilot, isShare: false, CharacterShowData.FromBase));
        };
        btn_switch.OnClick = _ => AskForOthers();
        foreach (var (index, answer) in answers.Index())
            answer.button.OnClick = _ => Choose(index + 1);
    }

    /// <summary>
    /// Runs done only on success and ignores the reply itself; the callbacks read DataCenter again
    /// instead.
    /// </summary>
    private static void Send(HttpManager.Operation request, Action done) => request.successAction = _ => done();

    private void Leave()
    {
        // Fetched before the page closes but called after it, so the house checks its pilots with
        // the page already closed.
        var closed = (page as BaseCarRoleOptionPage)?.closed;
        OLUIPage.ClosePage(page);
        closed?.Invoke();
    }

    private void Refresh()
    {
        // At most one of these two holds, as they need different statuses. If neither does, the
        // line falls back to what she is doing in her room.
        var isAsking = Bubble?.Status == BubbleProcessStatus.AlreadyRandom;
        var isWaiting = Bubble is { Status: BubbleProcessStatus.Selected, BubbleInfo: not null };
        progress.Active = isWaiting;
        btn_switch.Node.Active = isAsking && Bubble!.RefreshNum == 0;
        var nature = DatasManager.Get<GirlData>(currentGirlid)!.MainNature;
        foreach (var (index, answer) in answers.Index())
        {
            // Slots count from 1 and the array from 0, so the first answer is slot 1. The same
            // number goes to Choose and on to the server.
            var id = isAsking ? Bubble!.RandomBubbleDic.GetValueOrDefault(index + 1) : 0;
            var isOpen = Bubble?.UnlockSlots.Contains(index + 1) == true;
            answer.Show(DatasManager.TryGet1<MCVGirlBubbleData>(id), index + 1, isOpen, nature);
        }

        // Her line hangs on the moment of an answer: the first one on offer while she asks, the
        // chosen one while she waits.
        var asked = DatasManager.TryGet1<MCVGirlBubbleData>(
            isAsking ? Bubble!.RandomBubbleDic.Values.FirstOrDefault() : isWaiting ? Bubble!.BubbleInfo!.BubbleId : 0);
        line.Text = DatasManager.TryGet1<MCVGirlBubbleMomentData>(asked?.Moment ?? 0)?.Line ?? WhatSheIsAbout();
        if (isWaiting)
            ShowProgress(asked!);
    }

    /// <summary>What a pilot is doing who wants nothing.</summary>
    private string WhatSheIsAbout()
    {
        // A row written for this pilot goes before the common one, which has GirlID 0. With
        // neither, the line stays empty.
        var act = BaseCarManager.GetMCVRoomDataByRoomPosition(Pilot.RoomPos)?.SpecialAct;
        var acts = DatasManager.Gets<MCVIdleData>().Where(idle => idle.Act == act).ToList();
        var own = acts.Find(idle => idle.GirlID == currentGirlid) ?? acts.Find(idle => idle.GirlID == 0);
        return own is null ? "" : $"（{own.Sees}）";
    }

    private void ShowProgress(MCVGirlBubbleData answer)
    {
        var whole = TimeSpan.FromMinutes(answer.TimeLength);
        chosen.Text = answer.Desc;
        left.StartCountDown(Remaining(), Leave, ShowShare);
        // Fills the meter at once. With 15 of 60 minutes remaining, it stands at 1 - 0.25 = 0.75.
        ShowShare();

        TimeSpan Remaining() => -DataTools.DeltaTime(Bubble!.BubbleInfo!.CanRecieveTS);

        void ShowShare() => progressImg.Value = Math.Clamp(1 - (float)(Remaining() / whole), 0, 1);
    }

    private void Choose(int slot)
    {
        // Read before the request, because the success callback needs the chosen answer for the
        // reward page even if the bubble has changed by then.
        var answer = DatasManager.Get<MCVGirlBubbleData>(Bubble!.RandomBubbleDic[slot])!;
        Send(ServerManager.MCVSelectBubble(currentGirlid, slot), () =>
        {
            // Either status means the answer was settled at once, so the reward follows. Otherwise
            // the page stays open, and Refresh can show the progress.
            if (Bubble?.Status is BubbleProcessStatus.Normal or BubbleProcessStatus.Received)
            {
                Leave();
                OLUIPage.ShowPage<MCVroleAwardAlertPage>(new Moment(currentGirlid, answer));
            }
            else
            {
                Refresh();
            }
        });
    }

    private void AskForOthers()
    {
        // Only the first step's cost is read, which fits Refresh: it offers this button only while
        // RefreshNum is 0.
        var price = Goods.In(DatasManager.Gets<MCVGirlBubbleStepData>()[0].RefreshCost).First();
        var name = DatasManager.Get<ItemData>(price.Id)!.Name;
        if (!price.IsHeld)
            UGUITools.Tell(name + DataTools.GetLanguageString(TooFewText), refusal: InterfaceSound.Error);
        else
            UGUITools.Ask(
                DataTools.GetLanguageString(RollText) + name + DataTools.GetLanguageString(RollEndText),
                () => Send(ServerManager.MCVRefreshBubble(currentGirlid), Refresh));
    }
}

/// <summary>One possible answer, or the price of thinking of it.</summary>
public sealed class MomentAnswer : Component
{
    private const int NatureText = 10070213, FondnessText = 10070214;

    private static readonly Color Open = Palette.Foam, Locked = Color.FromHex(0x39445F);
    private static readonly Color Pale = Color.FromHex(0xC8D0E0);

    /// <summary>Behind the possible results: a thing, an idea, or an improved nature.</summary>
    private static readonly Color Gold = Palette.Buoy;
    private static readonly Color Copper = Color.FromHex(0xF2A25C), Closed = Color.FromHex(0x6B7794);

    [Part(".")] public Button button = null!;
    [Part] private Image face = null!, icon = null!;
    [Part("Disc/Gold")] private Image disc = null!;
    [Part] private Label words = null!;

    /// <param name="nature">What the pilot is good at.</param>
    public void Show(MCVGirlBubbleData? answer, int slot, bool isOpen, int nature)
    {
        // A slot without an answer is hidden, and its old look is left alone.
        Node.Active = answer is not null;
        if (answer is null)
            return;
        button.Interactable = isOpen;
        face.Color = isOpen ? Open : Locked;
        words.Color = isOpen ? Palette.Text : Pale;
        // A locked slot gets the closed colour whatever its award, so the disc doesn't give away
        // the kind of result.
        disc.Color = !isOpen ? Closed : answer.AwardShow switch
        {
            BubbleAward.Item => Gold,
            BubbleAward.Skill => Palette.Glass,
            _ => Copper,
        };
        // A locked slot shows its conditions in place of the answer, so its slot row must exist.
        words.Text = isOpen ? answer.Desc : ConditionOf(DatasManager.Get<MCVGirlBubbleSlotData>(slot)!, nature);
        icon.Sprite = Game.Load<Sprite>(isOpen ? answer.IconShow : "icon_padlock");
    }

    /// <summary>
    /// A condition of 0 or less is left out. A slot that needs 30 of her nature and no fondness
    /// gives the first phrase alone, without a separator.
    /// </summary>
    private static string ConditionOf(MCVGirlBubbleSlotData slot, int nature) => string.Join('、', new[]
    {
        slot.MainNatureCond > 0
            ? DataTools.GetLanguageString(NatureText, DatasManager.Get<MCVNatureIdData>(nature)?.Desc, slot.MainNatureCond)
            : "",
        slot.LikabilityCond > 0 ? DataTools.GetLanguageString(FondnessText, slot.LikabilityCond) : "",
    }.Where(condition => condition != ""));
}
