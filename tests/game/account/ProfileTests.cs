/*
 * Follows players who share one machine through logout, new profiles and a restart, by way of the
 * profile page and the form for the name. A profile is told apart by the name given to its player,
 * which must still be there after the restart.
 */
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
        Until(() => ScreenQuery.Find("nameField").Any() && OLUIPage.AnswersKeys, seconds: 60);
        // Escape on the form gives up the new player before she has a name and must lead back to
        // the choice of profiles.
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

    /// <summary>She still hammers for the title, and would sign with a name that she has never seen.</summary>
    [Fact]
    public void The_form_for_her_name_is_not_sent_by_the_key_that_has_led_to_it()
    {
        ReachTitle();
        // Forty strokes, a quarter of a second apart, hammer for ten seconds, well past the moment
        // when the form opens. It must still be there afterwards, and a stroke after a second's
        // pause must send it.
        for (var strokes = 0; strokes < 40; strokes++)
        {
            InputFeed.Tap(Key.Enter);
            Seconds(0.25f);
        }

        Assert.NotEmpty(ScreenQuery.Find("nameField"));
        Seconds(1);
        InputFeed.Tap(Key.Enter);
        Until(() => DataCenter.Data.User?.Name is { Length: > 0 });
    }
}
