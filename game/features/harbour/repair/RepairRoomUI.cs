/*
 * Takes one room from the first talk about its damage to the moment when it is whole. Show sets
 * the Id, and Refresh chooses by the state of its record: an open room starts a talk whose last
 * line runs Begin, one in repair shows the list, any other gets a single remark. The list's button
 * runs Repair; closing the award alert runs Reveal, whose talk ends in Leave and the overview.
 * Begin, Repair and Reveal are coroutines, and the first two stop quietly when the server refuses.
 */
namespace Tideward.Features.Harbour;

/// <summary>
/// A room under repair, seen up close: who stands there, what is missing, and the moment when it is whole again.
/// </summary>
public sealed class RepairRoomUI : Component
{
    private const float FadeSeconds = 0.6f, ReadingSeconds = 2, GlideSeconds = 0.3f;

    /// <summary>How far the room moves aside for the list.</summary>
    private const float ListRoom = 188;
    private const int WholeText = 10013176, BrokenText = 10013177;

    private static readonly Color Whole = Color.FromHex(0x2C9C84), Broken = Palette.Alarm;

    [Part("Title/Words/Title")] private Label roomNameTxt = null!;
    [Part("Title/Words/Ornament")] private Label ornament = null!;
    [Part] private Label roomStateTxt = null!, roomIntro = null!;
    [Part] private Image statePlate = null!, picture = null!;
    [Part] private Group blackKeep = null!;
    [Part] private RepairTalkUI repairTalkUI = null!;
    [Part] public BaseCarRoomRepairListUI list = null!;
    [Part] private RoomNeighbours neighbours = null!;
    [Part] private Box stage = null!;

    /// <summary>The repair that is shown.</summary>
    public int Id { get; private set; }

    /// <summary>
    /// Looked up at each use, so a state that changed during a request is seen without being passed
    /// on. An Id without a record throws.
    /// </summary>
    private ProtoMCVPreTaskRoomInfo Record => DataCenter.Data.PreBaseCarRoomDic[Id];

    private MCVPreTaskData Row => DatasManager.Get<MCVPreTaskData>(Id)!;

    public void Show(int room)
    {
        // Id comes first, since Record and Row, and with them all of Refresh, depend on it.
        Id = room;
        Node.Active = true;
        blackKeep.Alpha = 0;
        Refresh();
    }

    /// <summary>Shows the present state, and lets somebody comment on it.</summary>
    public void Refresh()
    {
        ShowPicture();
        neighbours.Show(DatasManager.Get<MCVRoomData>(Record.RoomId)!.RoomPos);
        // An open room keeps its list closed until its talk reaches the last line and Begin has
        // succeeded.
        OpenList(Record.CurStatus == EPreCarRoomState.Repairing);
        switch (Record.CurStatus)
        {
            case EPreCarRoomState.Open:
                repairTalkUI.Talk(Row, Row.TaskChat1, isArrival: true, () => Run(Begin()));
                break;
            case EPreCarRoomState.Repairing:
                ShowList();
                break;
            default:
                repairTalkUI.SayOne(Row, Row.GirlStandTalk2[Whim.Range(0, Row.GirlStandTalk2.Length)]);
                break;
        }
    }

    public void StepOn()
    {
        if (list.Node.Active)
            list.RepairBtn.Press();
        else
            repairTalkUI.tap.Press();
    }

    /// <summary>As in every story, the key that fires goes on too.</summary>
    protected override void OnStep()
    {
        // The key only moves the talk on. With the list open it does nothing, so it cannot set off
        // a repair as StepOn does.
        if (Input.WentDown(Key.J) && !list.Node.Active && OLUIPage.TakesStrokes
            && OLUIPage.GetLastPage() is BaseCarRepairPage)
            repairTalkUI.tap.Press();
    }

    protected override void OnCreate() => list.RepairBtn.OnClick = _ =>
    {
        if (list.GetAward())
            Run(Repair());
    };

    private void ShowPicture()
    {
        var room = DatasManager.Get<MCVRoomData>(Record.RoomId)!;
        var isWhole = Record.CurStatus >= EPreCarRoomState.Repaired;
        (roomNameTxt.Text, ornament.Text) = (room.RoomName, room.Name);
        roomIntro.Text = isWhole ? Row.After : Row.RoomDesc;
        roomStateTxt.TextId = isWhole ? WholeText : BrokenText;
        statePlate.Color = isWhole ? Whole : Broken;
        picture.Sprite = Game.Load<Sprite>(
            BaseCarRoom.CloseUp(isWhole ? BaseCarRoom.OpenImage(room) : BaseCarRoom.BrokenImage(room)));
    }

    private void OpenList(bool isOpen)
    {
        list.Node.Active = isOpen;
        // A glide still under way is stopped first, or two would pull at the same box. The new one
        // starts from wherever the stage is, moves to -188 or back to 0, and leaves its height
        // alone.
        Tweens.StopAll(stage);
        Tween.To(stage.At.X, isOpen ? -ListRoom : 0, GlideSeconds, x => stage.At = new(x, stage.At.Y))
            .Eased(Ease.OutCubic).On(stage).InRealTime();
    }

    private void ShowList()
    {
        // The cells must be refreshed before Missing is read.
        list.Refrsh(Row);
        var missing = list.Missing;
        var waiting = Row.GirlStandTalk1;
        // The fewer things are missing, the later the line. With three lines, three missing things
        // give index 0, two give 1 and one gives 2; a fourth would give -1, which is clamped to 0.
        // An empty GirlStandTalk1 makes Clamp throw while something is missing.
        repairTalkUI.SayOne(
            Row, missing == 0 ? Row.GirlStandTalk3[0] : waiting[Math.Clamp(waiting.Length - missing, 0, waiting.Length - 1)]);
    }

    /// <summary>The pilots have told what is wrong. Their last words stay while the list appears.</summary>
    private IEnumerator<Wait> Begin()
    {
        var request = ServerManager.ChangePreBaseCarState(Id);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        OpenList(true);
        // ShowList would not do here: its SayOne clears the pilots and their last words.
        list.Refrsh(Row);
    }

    private IEnumerator<Wait> Repair()
    {
        var request = ServerManager.RepairPreBaseCar(Id);
        yield return request;
        // The room changes only once the alert is closed, so the player does not miss it behind
        // the awards.
        if (request.IsSuccess())
            OLUIPage.ShowPage<AwardAlertPage>(initCallBack: alert => alert.closeHandler = () => Run(Reveal()));
    }

    private IEnumerator<Wait> Reveal()
    {
        // The lock holds across both fades and is released before the talk, which needs the
        // player's taps.
        using (OLUIRoot.LockInput())
        {
            OpenList(false);
            blackKeep.FadeTo(1, FadeSeconds).InRealTime();
            repairTalkUI.FadeWords(FadeSeconds);
            yield return Wait.RealSeconds(FadeSeconds);
            repairTalkUI.Clear();
            // The picture is exchanged while the curtain is fully dark. ShowPicture reads the
            // record again, which by now has to say Repaired for the whole room to appear.
            ShowPicture();
            Node.GetAbove<BaseCarRepairUI>()!.ShowProcess();
            blackKeep.FadeTo(0, FadeSeconds).InRealTime();
            yield return Wait.RealSeconds(FadeSeconds);
        }

        // Leave starts as the last line begins, not after it, so its wait is the time for reading
        // that line.
        repairTalkUI.Talk(Row, Row.TaskChat2, isArrival: false, () => Run(Leave()));
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.RealSeconds(ReadingSeconds);
        Node.GetAbove<BaseCarRepairUI>()!.ShowOverview();
    }
}
