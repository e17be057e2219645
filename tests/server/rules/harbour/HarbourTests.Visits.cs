/*
 * Checks that the outcome in a base does not depend on how often somebody looks in. BeginAnyBase
 * makes up a base by dice and saves it, and Look visits it at a moment, catches up with the time
 * passed and returns its records as text. The first look at the end is not saved, so the visits
 * that follow start from the same stored base. The text of the last visit must then equal that of
 * the first.
 */
using System.Text.Json;

namespace Tideward.Tests;

// Any base, looked at once or often.
public partial class HarbourTests
{
    /// <summary>More visits in between must not change the stores, the orders or the sleepers.</summary>
    [Fact]
    public void Ten_hours_away_leave_the_same_as_any_ten_visits_in_any_base()
    {
        // The fixed seed makes the same forty bases on each run, so a failure can be repeated.
        var dice = new Random(11);
        for (var id = 1L; id <= 40; id++)
        {
            var begin = Start + TimeSpan.FromMinutes(dice.Next(0, 3000));
            BeginAnyBase(id, begin, dice);
            var end = begin + TimeSpan.FromHours(dice.Next(5, 60));
            var once = Look(id, end, save: false);
            var whole = (end.Milliseconds - begin.Milliseconds) / 1000;
            // Nine seconds between begin and end, sorted because time may only go forwards from
            // one saved visit to the next. The tenth visit is the one at the end.
            foreach (var second in Enumerable.Range(0, 9).Select(_ => dice.NextInt64(whole)).Order())
                Look(id, begin + TimeSpan.FromSeconds(second), save: true);
            Assert.Equal(once, Look(id, end, save: true));
        }
    }

    private void BeginAnyBase(long id, Moment now, Random dice)
    {
        var player = Visit(now, id, seed: dice.Next());
        Server.NewPlayer.Equip(player, skipTutorial: true);
        foreach (var pilot in Crew)
            player.Enlist(pilot);
        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattleGroupId = 0;
        foreach (var supply in new[] { Water, Food, Power })
            Have(player, supply, dice.Next(20, 400));
        foreach (var item in new[] { 1014, 1015, 2011, 2014, 2016 })
            Have(player, item, 50);
        Harbour.Open(player);
        if (dice.Next(2) == 0)
            Harbour.Rise(player);
        foreach (var node in DatasManager.Gets<MCVTechTreeData>())
            player.Only<ProtoTechTree>().TechDic[node.ID] = dice.Next(6);

        var rooms = player.All<ProtoMCVRoom>().ToList();
        foreach (var pilot in player.All<ProtoGirl>())
        {
            // Energy from 0 to 100, so some pilots are spent at once and others last.
            pilot.Energy = dice.Next(101);
            var room = rooms[dice.Next(rooms.Count)];
            room.RoomLevel = dice.Next(1, 6);
            // The level is set before the limit is read. The list for Post holds those already in
            // the room as well, since it replaces the whole staff.
            if (dice.Next(5) > 0 && room.DispatchedGirls.Count < RoomWork.RowOf(room).GirlNumLimit)
                Post(player, room.RoomPos, [.. room.DispatchedGirls.Keys, pilot.Id]);
        }

        foreach (var room in rooms.Where(room => room.ProduceOrderInfo is not null))
        {
            // Rooms with ideas of their own draw from those, the others from their order group.
            // There must be at least one order to draw from.
            var offered = room.ProduceOrderInfo!.OrderConfIds.Values.SelectMany(ids => ids).ToList();
            if (offered.Count == 0)
                offered = [.. DatasManager.Gets<MCVOrderGroupData>()
                    .Where(row => row.GroupID == RoomWork.RowOf(room).OrderGroupID)
                    .Select(row => row.OrderId)];
            // Up to three orders, written straight into the list, so that neither cost nor space
            // can refuse them.
            foreach (var _ in Enumerable.Range(0, dice.Next(4)))
                room.ProduceOrderInfo.OrderList.Add(new() { OrderID = offered[dice.Next(offered.Count)] });
        }

        if (dice.Next(4) == 0)
            PowerSaving.Begin(player, dice.Next(1, 9));
        // Rooms and orders were changed by hand above, so the base is settled once more before it
        // is saved as the common starting point.
        Harbour.Settle(player);
        player.Save();
    }

    private string Look(long id, Moment now, bool save)
    {
        // The seed comes from the moment, so two looks at the same moment throw the same dice and
        // can be compared.
        var player = Visit(now, id, seed: (int)now.Milliseconds);
        PassingTime.CatchUp(player);
        var state = string.Join('\n',
        [
            .. StateOf<ProtoMCVBase>(), .. StateOf<ProtoMCVRoom>(), .. StateOf<ProtoGirl>(), .. StateOf<ProtoItem>(),
            .. StateOf<ProtoGirlBubble>(),
        ]);
        if (save)
            player.Save();
        return state;

        // Sorted as text, so the order in which a store hands out its records makes no difference.
        IEnumerable<string> StateOf<T>() where T : class, IStoredRecord =>
            player.All<T>().Select(record => $"{typeof(T).Name} {JsonSerializer.Serialize(record)}").Order();
    }
}
