/*
 * Offers to turn a room back into the one its place had at first, and shows what is returned for
 * it. Refresh looks for an objection, and only without one does it list the goods and enable the
 * button. The button asks first, then sends the request, and on success shows the room's work and
 * any awards.
 */
namespace Tideward.Features.Harbour;

/// <summary>The removal of a room, after a question. Its place becomes what it was at the beginning.</summary>
public sealed class BaseCarRoomDestroyUI : RoomPanel
{
    private const int NeededText = 10070203, NothingBackText = 10070204, AskText = 10070205;
    private const int UntouchedText = 10070238, BusyText = 10070239;

    [Part] public Button btnDestroy = null!;
    [Part] private Image centerImage = null!;
    [Part] private Label becomes = null!, none = null!;
    [Part] private Node returns = null!, caption = null!;
    [Part] private BackPackCell cell = null!;

    public override void Refresh()
    {
        var (room, row) = (Room!, Room!.Row()!);
        var first = BaseCarManager.GetInitMCVRoomDataByRoomPos(Pos)!;
        // 0 means that nothing speaks against removal; otherwise this is the text that says why.
        // The first match wins, so a needed room is called needed even when it is busy too.
        var objection = row.IsBaseRoom == 1 ? NeededText
            : room.RoomLevel == 1 && room.RoomID == first.ID ? UntouchedText
            : room.CanBeDestroyed() ? 0
            : BusyText;
        var goods = objection == 0 ? Goods.In(room.LevelRow()!.RoomRemoveReturn).ToList() : [];
        centerImage.Sprite = Game.Load<Sprite>(BaseCarRoom.LitImage(row));
        becomes.Text = objection != 0 ? "" : $"{row.RoomName} LV.{room.RoomLevel} → {first.RoomName} LV.1";
        BackPackCell.Fill(returns, cell, [.. goods.Select(each => each.Id)]);
        // Fill must come first, as it is given the ids that the cells are for; the counts are then
        // added by pairing goods and cells in order.
        foreach (var (each, shown) in goods.Zip(returns.GetAllBelow<BackPackCell>()))
            shown.ShowDropItem(each.Id, each.Count);
        caption.Active = objection == 0;
        none.Text = objection != 0 ? DataTools.GetLanguageString(objection)
            : goods.Count == 0 ? DataTools.GetLanguageString(NothingBackText)
            : "";
        btnDestroy.Interactable = objection == 0;
    }

    /// <summary>
    /// The key does nothing here, so a removal starts only from the button.
    /// </summary>
    public override void StepOn() { }

    protected override void OnCreate() => btnDestroy.OnClick = _ => UGUITools.Ask(
        BaseCarManager.AskForRoom(AskText, Room!),
        () => ui.Send(ServerManager.MCVDestroyRoom(Pos), () =>
        {
            ui.ShowWork();
            AwardAlertPage.ShowIfAny();
        }));
}
