/*
 * Shows the base's present and next level, what the next one unlocks, and the plan for building
 * it. Refresh looks up the table row of the next level and hands its costs, conditions and server
 * requests to BuildPlan, which the key is passed on to as well.
 */
namespace Tideward.Features.Harbour;

/// <summary>The bridge: from here the whole base reaches its next level.</summary>
public sealed class BaseCarJianQiaoRoomUI : RoomPanel
{
    private const int CaptionText = 10070202;
    private const int TooFewText = 10013228, HurryText = 10013223, HighestText = 10013214;

    [Part] public BuildPlan plan = null!;
    [Part] private Node arrow = null!;
    [Part] private Label curLevel = null!, nextLevel = null!, featureUnlock = null!;

    public override void Refresh()
    {
        var harbour = DataCenter.Data.MCVData!;
        var next = DatasManager.TryGet1<MCVCenterData>(harbour.CurLevel + 1);
        curLevel.Text = $"LV.{harbour.CurLevel}";
        nextLevel.Text = next is null ? "" : $"LV.{next.MCVLevel}";
        featureUnlock.Text = next?.FunctionUnlock.Replace(";", "\n") ?? DataTools.GetLanguageString(HighestText);
        // No row for the next level means that the highest is reached: plan and arrow disappear,
        // and only the text about it remains.
        plan.Node.Active = arrow.Active = next is not null;
        if (next is null)
            return;
        // A start time is passed only while the base is being upgraded; null tells the plan that
        // nothing runs.
        plan.Show(new(
            [.. Goods.In(next.ItemCost)], next.UnlockCond, next.TimeCostId,
            harbour.CurStatus == (int)MCVBaseStatus.LevelUP ? harbour.StartTimestamp : null)
        {
            Caption = DataTools.GetLanguageString(CaptionText),
            TooFewText = TooFewText,
            HurryText = HurryText,
            Begin = ServerManager.MCVLevelUp,
            Hurry = ServerManager.FastCompleteMCVLevelUp,
            Complete = ServerManager.CompleteMCVLevelUp,
            Done = () => OLUIPage.ShowPage<BaseCarUpgradeCompletePage>(BuildResult.Of(next)),
        });
    }

    public override void StepOn() => plan.StepOn();
}
