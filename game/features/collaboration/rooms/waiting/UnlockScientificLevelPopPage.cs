/*
 * Shows the room's current level and what it unlocks, read from the shared room data at each
 * refresh; all three buttons close it.
 */
namespace Tideward.Features.Collaboration;

/// <summary>What the level of the waiting room has brought.</summary>
public sealed class UnlockScientificLevelPopPage : GuestPopUpPage<UnlockScientificLevelPopUI>
{
    public override void StepOn() => ClosePage(this);
}

public sealed class UnlockScientificLevelPopUI : BaseUI
{
    [Part] private Button closeBtn = null!, okBtn = null!, backgroundBtn = null!;
    [Part] private Label levelNumTx = null!, unlockContentTx = null!;

    public override void RefreshData(object? data)
    {
        var level = VestaTechTaskUI.Room.Level;
        levelNumTx.SetNumber(level);
        // The level is capped at the highest so that the lookup finds a row. Commas part the
        // entries: "a,b" becomes two lines.
        unlockContentTx.Text =
            DatasManager.Get<VestaTechLevelData>(Math.Min(level, TechRoom.HighestLevel))!.Preview.Replace(',', '\n');
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBtn.OnClick = okBtn.OnClick = backgroundBtn.OnClick = _ => OLUIPage.ClosePage(page);
    }
}
