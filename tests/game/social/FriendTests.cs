using Tideward.Features.Social;

namespace Tideward.Tests.Social;

public sealed class FriendTests : GameTest
{
    [Fact]
    public void Presents_that_the_player_can_take_only_tomorrow_light_no_dot_today()
    {
        TestContent.LoadTables();
        var player = DataCenter.Data.User = new() { DailyGetFriendGiftNum = FriendPageUI.GiftReceiveMaxTimes - 1 };
        DataCenter.Data.protoFriends[1] =
            new() { Id = 1, FriendType = FriendTypes.Friend, FriendGiftState = RewardGetState.Completed };
        Assert.True(new FriendDoor().IsLit);
        player.DailyGetFriendGiftNum++;
        Assert.False(new FriendDoor().IsLit);
    }
}
