namespace Tideward.Features.Harbour;

/// <summary>
/// One of the panels on the sheet of a room. It shows the room from the records, and is updated after each answer.
/// </summary>
public abstract class RoomPanel : Component
{
    private BaseCarRoomDetailUI? view;

    protected BaseCarRoomDetailUI ui => view ??= Node.GetAbove<BaseCarRoomDetailUI>()!;

    protected int Pos => ui.Pos;

    /// <summary>The bridge has none.</summary>
    protected ProtoMCVRoom? Room => BaseCarManager.GetProtoMCVRoomByPos(Pos);

    public abstract void Refresh();

    /// <summary>What the red button does, or the golden one when there is none.</summary>
    public abstract void StepOn();
}
