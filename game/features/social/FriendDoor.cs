namespace Tideward.Features.Social;

public sealed class FriendDoor() : Door(ButtonOpenType.Friend)
{
    public override bool IsLit => DataCenter.Data.protoFriends.Values.Any(friend => friend
        is { FriendType: FriendTypes.ByRequest }
        or { FriendType: FriendTypes.Friend, FriendGiftState: RewardGetState.Completed });

    public override bool LeadsTo(OLUIPage page) => page is FriendPage;

    public override void Open() => OLUIPage.ShowPage<FriendPage>();
}
