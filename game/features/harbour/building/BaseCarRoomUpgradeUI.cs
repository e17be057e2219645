/*
 * Fills the panel that offers a room's next level. Refresh takes the row of the present level and
 * the one after it, writes the comparison, and hands plan a Build with the costs, the condition
 * id, the time and the three server requests. From then on plan picks the button to show and the
 * request to send. If no row follows, the panel gives way through ShowWork.
 */
namespace Tideward.Features.Harbour;

/// <summary>The next level of a room.</summary>
public sealed class BaseCarRoomUpgradeUI : RoomPanel
{
    private const int CaptionText = 10070208, StaffText = 10070209;
    private const int TooFewText = 10013258, HurryText = 10013223, IsRebuiltText = 10013256;

    [Part] public BuildPlan plan = null!;
    [Part] private Label curLevel = null!, nextLevel = null!, staff = null!, featureUnlock = null!;

    public override void Refresh()
    {
        var (room, level) = (Room!, Room!.LevelRow()!);
        if (BaseRules.LevelRow(room.RoomID, room.RoomLevel + 1) is not { } next)
        {
            ui.ShowWork();
            return;
        }

        (curLevel.Text, nextLevel.Text) = ($"LV.{room.RoomLevel}", $"LV.{room.RoomLevel + 1}");
        staff.Text = DataTools.GetLanguageString(StaffText, level.GirlNumLimit, next.GirlNumLimit);
        featureUnlock.Text = next.FunctionUnlock.Replace(";", "\n");
        // Cost, condition and time stand in the present level's row, not the next one's. The start
        // is passed only in status LevelUP; otherwise it is null, and plan offers to begin.
        plan.Show(new(
            [.. Goods.In(level.ItemCost)], level.UnlockCond, level.TimeCostId,
            room.CurStatus == (int)MCVBaseStatus.LevelUP ? room.StartTimestamp : null)
        {
            Caption = DataTools.GetLanguageString(CaptionText),
            TooFewText = TooFewText,
            HurryText = HurryText,
            Obstacle = room.CurStatus == (int)MCVBaseStatus.Reform ? DataTools.GetLanguageString(IsRebuiltText) : null,
            Begin = () => ServerManager.MCVRoomLevelUp(Pos),
            Hurry = () => ServerManager.FastCompleteMCVRoomLevelUp(Pos),
            Complete = () => ServerManager.CompleteMCVRoomLevelUp(Pos),
            Done = () =>
            {
                ui.ShowWork();
                // Room is read again here while level is still the row from Refresh, so the page
                // can compare before with after.
                OLUIPage.ShowPage<BaseCarUpgradeCompletePage>(BuildResult.Of(room.Row()!.RoomName, Room!, level));
            },
        });
    }

    public override void StepOn() => plan.StepOn();
}
