namespace Tideward.Features.Main;

/// <summary>
/// The pilots in the rooms of the harbour that walks behind the home page. Each day others are seen there, but never the one who
/// stands in front.
/// </summary>
public sealed class HarbourCrew : Component
{
    public void Refresh()
    {
        var host = DataCenter.Data.User.BgGirlId;
        var aboard = DataCenter.Data.Girls.Keys.Where(pilot => pilot != host).Order().ToList();
        var today = DataCenter.Data.ServerLocalTime.DayOfYear;
        foreach (var (place, room) in Node.Children.Index())
        {
            room.Active = place < aboard.Count;
            if (room.Active)
                room.Get<Image>()!.Sprite = SmallPilot.Of(aboard[(today + place) % aboard.Count]);
        }
    }
}
