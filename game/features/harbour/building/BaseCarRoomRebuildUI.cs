/*
 * Lets the player pick another kind of room for this place and follow its building. Refresh
 * settles which plan is chosen, draws the choice in the cells, compares the old room with the new
 * one, and hands costs, obstacles and server requests to BuildPlan. Choosing a cell sets Target
 * and runs Refresh again. When the building is done, the panel returns to the room's work and
 * shows the result.
 */
namespace Tideward.Features.Harbour;

/// <summary>What else a room could be.</summary>
public sealed class BaseCarRoomRebuildUI : RoomPanel
{
    private const int CaptionText = 10070206, ResultText = 10070207;
    private const int TooFewText = 10013252, HurryText = 10013249, IsUpgradedText = 10013247;
    private const int OpposedText = 10013245, PossibleText = 10013246, RunningText = 10013208, OpponentText = 10051008;
    private const int AskedForText = 10070242, AskText = 10073104;

    [Part] public BuildPlan plan = null!;
    [Part] private RebuildCell[] targets = [];
    [Part] private Label result = null!, leftovers = null!;

    /// <summary>The room that she has chosen, or that is being built; 0 for the first.</summary>
    public int Target { get; private set; }

    public void SetTargetRoomId(int target)
    {
        Target = target;
        Refresh();
    }

    public override void Refresh()
    {
        var room = Room!;
        var plans = BaseCarManager.GetRebuildTargetList(room.RoomID);
        var isRunning = room.CurStatus == (int)MCVBaseStatus.Reform;
        // A rebuild that is under way overrides the choice, so the plan shown is the one being
        // built.
        if (isRunning)
            Target = room.DesRoom;
        // A Target that is not among the plans, such as 0, falls back to the first plan. Use
        // chosen from here on, since Target itself keeps its old value in that case.
        if ((plans.Find(each => each.DesRoom == Target) ?? plans.FirstOrDefault()) is not { } chosen)
        {
            // Without any plan there is nothing to draw, so the panel gives way to the room's
            // work.
            ui.ShowWork();
            return;
        }

        foreach (var (index, cell) in targets.Index())
        {
            cell.Node.Active = index < plans.Count;
            if (index >= plans.Count)
                continue;
            var each = plans[index];
            // Running concerns only the chosen plan; the others still say whether a room in the
            // base rules them out.
            var state = isRunning && each == chosen ? RunningText : OpponentOf(each) is not null ? OpposedText : PossibleText;
            // While a rebuild runs the cells get no action, so the choice can't be changed.
            cell.Show(
                each, DataTools.GetLanguageString(state), each == chosen, isRunning ? null : () => SetTargetRoomId(each.DesRoom));
        }

        // The new room is compared at level 1, whatever level the old one has. The old row is also
        // kept for Done, because by then Room is already the new one.
        var (before, after) = (room.LevelRow()!, BaseRules.LevelRow(chosen.DesRoom, 1)!);
        result.Text = DataTools.GetLanguageString(
            ResultText, chosen.FeatureUnlock.Replace(';', '、'), before.GirlNumLimit, after.GirlNumLimit);
        // What would be lost matters only before the start. Texts that are empty are left out
        // below, so no blank lines appear.
        string[] lost = isRunning ? [] : [BaseCarManager.FateOfWork(room), AskedFor(room)];
        leftovers.Text = string.Join('\n', lost.Where(text => text != ""));
        // The time already spent is counted from the room's own start time; null marks a plan that
        // has not begun.
        plan.Show(new(
            [.. Goods.In(chosen.ItemCost)], chosen.UnlockCond, chosen.TimeCostId, isRunning ? room.StartTimestamp : null)
        {
            Caption = DataTools.GetLanguageString(CaptionText),
            TooFewText = TooFewText,
            HurryText = HurryText,
            Obstacle = room.CurStatus == (int)MCVBaseStatus.LevelUP ? DataTools.GetLanguageString(IsUpgradedText)
                : OpponentOf(chosen) is { } opponent
                    ? DataTools.GetLanguageString(OpponentText, opponent.RoomName)
                : null,
            Question = room.RoomLevel > 1 ? BaseCarManager.AskForRoom(AskText, room) : null,
            Begin = () => ServerManager.MCVReformRoom(Pos, chosen.DesRoom),
            Hurry = () => ServerManager.FastCompleteMCVReformRoom(Pos),
            Complete = () => ServerManager.CompleteMCVReformRoom(Pos),
            Done = () =>
            {
                // Room is read anew after this, for the name and level of what now stands here,
                // while before still describes the old room.
                ui.ShowWork();

                // What lay in the old room comes after the new one.
                OLUIPage.ShowPage<BaseCarUpgradeCompletePage>(
                    BuildResult.Of(Room!.Row()!.RoomName, Room!, before),
                    initCallBack: window => window.closeHandler = AwardAlertPage.ShowIfAny);
            },
        });
    }

    public override void StepOn() => plan.StepOn();

    /// <summary>What she has chosen for one room must not be built in the next.</summary>
    protected override void OnEnable() => Target = 0;

    /// <summary>Which levels of the base ask for the room that would go; "" if none does.</summary>
    private static string AskedFor(ProtoMCVRoom room) => BaseCarManager.LevelsThatNeed(room) is { Count: > 0 } levels
        ? DataTools.GetLanguageString(AskedForText, string.Join('、', levels), room.Row()!.RoomName)
        : "";

    /// <summary>The room beside which the new one can't be; null when there is none.</summary>
    private static MCVRoomData? OpponentOf(MCVReformData plan) => DataCenter.Data.MCVRoomsDic.Values
        .FirstOrDefault(room => plan.OppsiteRoom.Contains(room.RoomID))?.Row();
}

/// <summary>One thing that a room could become.</summary>
public sealed class RebuildCell : Component
{
    [Part(".")] public Button button = null!;
    [Part] private Image roomImage = null!;
    [Part] private Label roomName = null!, state = null!;

    public void Show(MCVReformData plan, string state, bool isChosen, Action? choose)
    {
        // The target must have a row in the room table, as its image and name are read without a
        // check.
        var target = DatasManager.Get<MCVRoomData>(plan.DesRoom)!;
        roomImage.Sprite = Game.Load<Sprite>(BaseCarRoom.LitImage(target));
        (roomName.Text, this.state.Text) = (target.RoomName, state);
        button.Selected = isChosen;
        // The handler is set anew with each Show, so a cell answers for the plan it shows now;
        // without an action a click does nothing.
        button.OnClick = _ => choose?.Invoke();
    }
}
