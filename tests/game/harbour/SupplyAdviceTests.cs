/*
 * Plays the base for 16 visits, 6 hours apart, by following its advice, and checks that this is
 * enough to keep it supplied. The first test turns the advice into requests through Obey and looks
 * at the hours that are left. The second presses the buttons on the pages and looks at the crews.
 * In both, a visit ends when there is no more advice to follow, and then the clock moves and the
 * server is asked, so that the next visit starts from new data.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

/// <summary>A player who looks in now and then, and does only what the strip under her supplies says.</summary>
public sealed class SupplyAdviceTests : OnlineTest
{
    private const int Visits = 16, HoursBetween = 6, MostDeeds = 6, Stock = 200;

    [Fact]
    public void Whoever_does_what_the_strip_says_keeps_the_base_going_with_three_pilots()
    {
        LogIn();
        foreach (var pilot in Enumerable.Range(5016, 5))
            Give(pilot, 1);
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        // Giving the difference brings each supply to exactly 200, whatever the base began with;
        // from 50 it gives 150.
        foreach (var supply in BaseRules.Supplies)
            Give(supply, Stock - DataTools.GetItemNum(supply));
        Do(ServerManager.GetMCVInfo());
        Assert.Equal(3, BaseCarManager.GetGirlListIsFree().Count);

        for (var visit = 0; visit < Visits; visit++)
        {
            // Obey is asked again after each deed is done, since its advice depends on what the
            // last one changed.
            for (var deeds = 0; Obey() is { } deed; deeds++)
            {
                Do(deed);
                // Six deeds in a visit pass and a seventh fails, so advice that goes round in
                // circles ends the test with its text instead of running forever.
                Assert.True(deeds < MostDeeds, $"visit {visit}: {BaseCarManager.SupplyTip().Text}");
            }

            // Checked once the advice is done and before time passes. A supply without a number of
            // hours fails too, as Value throws on null.
            Assert.All(BaseRules.Supplies, supply => Assert.InRange(
                BaseCarManager.HoursLeft(supply)!.Value, BaseCarManager.FewHours, int.MaxValue));
            Calendar.Now += TimeSpan.FromHours(HoursBetween);
            Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
            Do(ServerManager.GetMCVInfo());
        }
    }

    /// <summary>She presses what the strip offers, and agrees to whom it has chosen.</summary>
    [Fact]
    public void Each_shift_takes_two_presses_that_lead_back_to_the_house()
    {
        LogIn();
        foreach (var pilot in Enumerable.Range(5016, 7))
            Give(pilot, 1);
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        foreach (var supply in BaseRules.Supplies)
            Give(supply, Stock - DataTools.GetItemNum(supply));
        HashSet<SupplyWay> ways = [];
        for (var visit = 0; visit < Visits; visit++)
        {
            Do(ServerManager.GetMCVInfo());
            if (BaseCarManager.GetOrderWithSourceRoom() is { Count: > 0 } ready)
                Do(ServerManager.QuickCollectMCVRoom([.. ready]));
            OLUIPage.ShowPage<BaseCarPage>();
            Until(IsShown<BaseCarPage>);
            Seconds(1);
            // Need is read anew for each shift, and the loop ends when it names no room.
            for (var shifts = 0; BaseCarManager.Need() is { Room: { RoomPos: var room } } need; shifts++)
            {
                Assert.True(shifts < MostDeeds, need.Text);
                ways.Add(need.Way);
                // Taken before the presses, as Crew reads the room's pilots at the time of the
                // call. The sets are compared by content, so a shift that leaves the same pilots
                // there fails.
                var before = Crew();
                Hand.Tap(ScreenQuery.Find("btn_shift").Single().Node);
                Until(IsShown<BaseCarRoomPage>);
                Seconds(1);
                Hand.Tap(ScreenQuery.Find("btnConfirm").Single().Node);
                Until(IsShown<BaseCarPage>);
                Seconds(1);
                Assert.NotEqual(before, Crew());

                HashSet<int> Crew() => [.. BaseCarManager.GetGirlsInRoomByPostion(room).Select(pilot => pilot.Id)];
            }

            Calendar.Now += TimeSpan.FromHours(HoursBetween);
            Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        }

        // Without this the test could pass on one kind of advice alone, or on none.
        Assert.All([SupplyWay.Send, SupplyWay.Change, SupplyWay.Sleep], way => Assert.Contains(way, ways));
    }

    /// <summary>What is ready she collects first. Null when nothing is left to do.</summary>
    private static HttpManager.Operation? Obey()
    {
        // The order of these cases matters: collecting comes before recovering, then a room that
        // lacks hands, then one that needs a shift, and sleep is last.
        if (BaseCarManager.GetOrderWithSourceRoom() is { Count: > 0 } ready)
            return ServerManager.QuickCollectMCVRoom([.. ready]);
        if (BaseCarManager.SupplyTip().CanRecover)
            return ServerManager.MCVRecoverLeakSourceStatus();
        if ((BaseCarManager.RoomThatNeedsHands ?? BaseCarManager.RoomThatNeedsAShift) is { } room)
        {
            // Those at rest are candidates as well as the free ones, and whoever has the most
            // energy goes: of 40, 90 and 70 it is the one with 90.
            var fresh = BaseCarManager.GetGirlListIsFree().Concat(BaseCarManager.GetGirlListInRest()).MaxBy(pilot => pilot.Energy)!;
            return ServerManager.MCVDispatchGirl(room.RoomPos, [fresh.Id]);
        }

        if (BaseCarManager.RoomToSleepIn is not { } bunks)
            return null;
        var tired = BaseCarManager.GetGirlListInWork().MinBy(pilot => pilot.Energy)!;
        // The pilots already in the bunks are sent along in the list, with the tired one added:
        // sleepers 3 and 5 and a tired 8 make 3, 5, 8. Somebody must be at work, or there is
        // nobody to pick.
        return ServerManager.MCVDispatchGirl(bunks.RoomPos, [.. bunks.DispatchedGirls.Keys, tired.Id]);
    }
}
