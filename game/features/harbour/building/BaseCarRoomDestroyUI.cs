namespace Tideward.Features.Harbour;

/// <summary>The removal of a room, after a question. Its place becomes what it was at the beginning.</summary>
public sealed class BaseCarRoomDestroyUI : RoomPanel
{
    private const int NeededText = 10070203, NothingBackText = 10070204, AskText = 10070205;

    [Part] public Button btnDestroy = null!;
    [Part] private Image centerImage = null!;
    [Part] private Label becomes = null!, none = null!;
    [Part] private Node returns = null!;
    [Part] private BackPackCell cell = null!;

    public override void Refresh()
    {
        var (room, row) = (Room!, Room!.Row()!);
        var first = BaseCarManager.GetInitMCVRoomDataByRoomPos(Pos)!;
        var goods = Goods.In(room.LevelRow()!.RoomRemoveReturn).ToList();
        centerImage.Sprite = Game.Load<Sprite>(row.RoomImage);
        becomes.Text = row.IsBaseRoom == 1 ? "" : $"{row.RoomName} LV.{room.RoomLevel} → {first.RoomName} LV.1";
        BackPackCell.Fill(returns, cell, [.. goods.Select(each => each.Id)]);
        foreach (var (each, shown) in goods.Zip(returns.GetAllBelow<BackPackCell>()))
            shown.ShowDropItem(each.Id, each.Count);
        none.Text = row.IsBaseRoom == 1 ? DataTools.GetLanguageString(NeededText)
            : goods.Count == 0 ? DataTools.GetLanguageString(NothingBackText)
            : "";
        btnDestroy.Interactable = room.CanBeDestroyed();
    }

    public override void StepOn() { }

    protected override void OnCreate() => btnDestroy.OnClick = _ => UGUITools.ShowGeneralAlter(
        DataTools.GetLanguageString(AskText, Room!.Row()!.RoomName), cancel: "",
        okEvent: _ => ui.Send(ServerManager.MCVDestroyRoom(Pos), () =>
        {
            ui.ShowWork();
            if (DataCenter.Data.protoView.Exists(award => award.Num > 0))
                OLUIPage.ShowPage<AwardAlertPage>();
        }));
}
