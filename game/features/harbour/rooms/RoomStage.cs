namespace Tideward.Features.Harbour;

/// <summary>A room seen from the side, with the pilots in it and what they are doing.</summary>
public sealed class RoomStage : Component
{
    /// <summary>How far the floor lies below the middle of the drawing.</summary>
    private const float Floor = -76;

    [Part] private Image room = null!;
    [Part] private Node crew = null!;
    [Part] private RoomNeighbours neighbours = null!;
    [Part] private BaseCarRole figure = null!;

    private readonly Dictionary<int, BaseCarRole> figures = [];
    private int shown;

    /// <summary>Raised when a pilot is tapped.</summary>
    public event Action<int>? Met;

    public void Show(MCVRoomData row, ProtoMCVRoom? record)
    {
        room.Sprite = Game.Load<Sprite>(BaseCarRoom.CloseUp(BaseCarRoom.OpenImage(row)));
        neighbours.Show(record?.RoomPos ?? row.RoomPos);
        var staff = record?.Staff() ?? [];
        foreach (var gone in figures.Keys.Where(id => shown != row.ID || !staff.Exists(pilot => pilot.Id == id)).ToList())
        {
            figures[gone].Node.Destroy();
            figures.Remove(gone);
        }

        shown = row.ID;
        foreach (var (place, pilot) in staff.Index())
        {
            if (!figures.TryGetValue(pilot.Id, out var each))
                figures[pilot.Id] = each = UGUITools.CloneUIGameObject(figure, crew);
            each.touch.OnClick = _ => Met?.Invoke(pilot.Id);
            each.Live(pilot, row, record, new(0, Floor, 0), place);
        }
    }
}
