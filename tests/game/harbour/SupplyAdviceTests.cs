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
        foreach (var supply in BaseRules.Supplies)
            Give(supply, Stock - DataTools.GetItemNum(supply));
        Do(ServerManager.GetMCVInfo());
        Assert.Equal(3, BaseCarManager.GetGirlListIsFree().Count);

        for (var visit = 0; visit < Visits; visit++)
        {
            for (var deeds = 0; Obey() is { } deed; deeds++)
            {
                Do(deed);
                Assert.True(deeds < MostDeeds, $"visit {visit}: {BaseCarManager.SupplyTip().Text}");
            }

            Assert.All(BaseRules.Supplies, supply => Assert.InRange(
                BaseCarManager.HoursLeft(supply)!.Value, BaseCarManager.FewHours, int.MaxValue));
            Calendar.Now += TimeSpan.FromHours(HoursBetween);
            Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
            Do(ServerManager.GetMCVInfo());
        }
    }

    /// <summary>What is ready she collects first. Null when nothing is left to do.</summary>
    private static HttpManager.Operation? Obey()
    {
        if (BaseCarManager.GetOrderWithSourceRoom() is { Count: > 0 } ready)
            return ServerManager.QuickCollectMCVRoom([.. ready]);
        if (BaseCarManager.SupplyTip().CanRecover)
            return ServerManager.MCVRecoverLeakSourceStatus();
        if ((BaseCarManager.RoomThatNeedsHands ?? BaseCarManager.RoomThatNeedsAShift) is { } room)
        {
            var fresh = BaseCarManager.GetGirlListIsFree().Concat(BaseCarManager.GetGirlListInRest()).MaxBy(pilot => pilot.Energy)!;
            return ServerManager.MCVDispatchGirl(room.RoomPos, [fresh.Id]);
        }

        if (BaseCarManager.RoomToSleepIn is not { } bunks)
            return null;
        var tired = BaseCarManager.GetGirlListInWork().MinBy(pilot => pilot.Energy)!;
        return ServerManager.MCVDispatchGirl(bunks.RoomPos, [.. bunks.DispatchedGirls.Keys, tired.Id]);
    }
}
