namespace Tideward.Tests.Account;

/// <summary>Several players on one machine.</summary>
public sealed class ProfileTests : OnlineTest
{
    public ProfileTests()
        : base(skipTutorial: false)
    {
    }

    [Fact]
    public void Who_begins_anew_by_mistake_finds_the_way_back_to_herself()
    {
        EnterGame();
        Do(ServerManager.SetPlayerNickName("甲"));
        ZEVavaDor.logout();
        Until(IsShown<ProfilePage>);
        Hand.Tap(World.Find("newProfile")!);
        ReachTitle();
        Seconds(1);
        InputFeed.Tap(Screen.Size / 2);
        Until(() => ScreenQuery.Find("nameField").Any() && OLUIPage.HearsKeys, seconds: 60);
        InputFeed.Tap(Key.Escape);
        Until(IsShown<ProfilePage>);
        Hand.Tap(World.Find("newProfile")!);
        EnterGame();

        Restart();
        Game.OpenLoginScene();
        Until(IsShown<ProfilePage>);
        Hand.Tap(World.Find("Profile1")!);
        EnterGame();
        Assert.Equal("甲", DataCenter.Data.User!.Name);
    }
}
