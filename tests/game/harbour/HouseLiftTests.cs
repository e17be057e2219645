/*
 * Moves two pilots between rooms of the house and checks who is on the lift and at what height
 * they end. The test puts them in the lower room, calls the lift for both to the same height, then
 * posts them to the upper room and waits until nobody walks. MoveTo writes their posts into the
 * shared room data, and ShowCrew has the house take them up.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class HouseLiftTests : GameTest
{
    private const int Below = 18, Above = 6;
    private const float LongestWay = 40;

    [Fact]
    public void People_wait_for_the_lift_and_those_with_the_same_way_ride_together()
    {
        TestContent.LoadTables();
        foreach (var pos in (int[])[Below, Above])
            DataCenter.Data.MCVRoomsDic[pos] = new() { RoomID = BaseRules.FirstRoomAt(pos)!.ID, RoomLevel = 1, RoomPos = pos };
        var house = Game.Load<Template>("House")!.Spawn<BaseCarRoomManage>(OLUIRoot.Create().normalRoot);
        var lift = house.Node.GetBelow<HouseLift>()!;
        MoveTo(Below);
        var people = house.Node.GetAllBelow<BaseCarRole>();
        var start = people[0].At.Y;
        foreach (var each in people)
            lift.Call(each, start + 100);
        // The wait ends when the first is aboard, so the next check fails if the other was left
        // for a second ride.
        Until(() => lift.Carries(people[0]), LongestWay);
        Assert.All(people, each => Assert.True(lift.Carries(each)));
        Until(() => !lift.Carries(people[0]), LongestWay);
        Assert.All(people, each => Assert.Equal(start + 100, each.At.Y));

        MoveTo(Above);
        Until(() => people.All(each => !each.IsWalking), LongestWay);
        Assert.All(people, each => Assert.True(each.At.Y > start + 100 && !lift.Carries(each)));

        void MoveTo(int pos)
        {
            // Emptied first, or the second move would leave both pilots listed in room 18 as well
            // as in room 6.
            foreach (var room in DataCenter.Data.MCVRoomsDic.Values)
                room.DispatchedGirls.Clear();
            foreach (var pilot in (int[])[12, 13])
            {
                DataCenter.Data.Girls[pilot] = new() { Id = pilot, CurrentSKinId = pilot * 100 + 1, Energy = 100, RoomPos = pos };
                DataCenter.Data.MCVRoomsDic[pos].DispatchedGirls[pilot] = new();
            }

            house.ShowCrew();
        }
    }
}
