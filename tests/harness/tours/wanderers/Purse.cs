namespace Tideward.Harness.Tours;

/// <summary>What the player owned when it was made, by the ids of items and pieces.</summary>
internal sealed class Purse
{
    private readonly Dictionary<int, long> goods = Count();
    private readonly (int, int) others = Others;

    /// <summary>She has won, spent or begun something since, or said goodbye to a friend.</summary>
    public bool HasChanged => others != Others || !Count().ToHashSet().SetEquals(goods);

    private static (int Voyages, int Friends) Others =>
        (DataCenter.Data.protoExpeditionMission.Values.Count(voyage => voyage.MissionStatus == ExpeditionMissionStatus.Accepted),
            DataCenter.Data.protoFriends.Count);

    /// <summary>What she has less of by now; null for nothing.</summary>
    public string? Loss()
    {
        var now = Count();
        var lost = goods.Where(each => now.GetValueOrDefault(each.Key) < each.Value && !IsOfSeason(each.Key))
            .Select(each => $"{each.Value - now.GetValueOrDefault(each.Key)} of {each.Key}");
        return string.Join(", ", lost) is [_, ..] loss ? loss : null;
    }

    /// <summary>The most that she has less of by now of any one item.</summary>
    public long Paid()
    {
        var now = Count();
        return goods.Where(each => DatasManager.TryGet1<ItemData>(each.Key) is not null)
            .Select(each => each.Value - now.GetValueOrDefault(each.Key)).DefaultIfEmpty().Max();
    }

    /// <summary>A season's dice and draws are there to be thrown and drawn.</summary>
    private static bool IsOfSeason(int id) => DatasManager.TryGet1<ItemData>(id)?.ItemType
        is ItemType.EventItem or ItemType.ChristmasEventItem or ItemType.SpringFestivalEventItem;

    private static Dictionary<int, long> Count() => DataCenter.Data.Items.Values.Select(item => (item.Id, Count: (long)item.Num))
        .Concat(DataCenter.Data.Widgets.Values.Select(piece => (Id: piece.WidgetConfigId, Count: 1L)))
        .GroupBy(each => each.Id).ToDictionary(each => each.Key, each => each.Sum(one => one.Count));
}
