namespace Tideward.Features.Social;

public sealed class FriendDoor() : Door(ButtonOpenType.Friend)
{
    public override bool IsLit =>
        DataCenter.Data.protoFriends.Values.Any(friend => friend.FriendType == FriendTypes.ByRequest) || FriendPageUI.HasPresents;

    public override IEnumerable<Source> SourcesOf(int item) => item == ItemIds.FriendPoint ? [new(SourceKind.Pay, Feature)] : [];

    public override bool LeadsTo(OLUIPage page) => page is FriendPage;

    public override void Open() => OLUIPage.ShowPage<FriendPage>();
}
