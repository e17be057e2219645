namespace Tideward.Features.Harbour;

/// <summary>The house as it is now, behind a list of what is in it.</summary>
public sealed class HouseBehind : Component
{
    [Part("House")] private BaseCarRoomManage rooms = null!;
    [Part("Stage")] private HouseCamera stage = null!;

    public void Show()
    {
        stage.ShowAll();
        foreach (var room in rooms.roomList)
            room.Hint();
        rooms.ShowCrew();
    }
}
