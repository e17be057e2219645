/*
 * Drives the page of tasks and awards as a player would, by taps, presses and calls, and checks
 * the client's model and what stands on the screen afterwards. Every test but the one about the
 * knots gets its page from Open, which logs in, shows the page at a chosen bookmark and returns it
 * once it is there. A claimed award ends in AwardAlertPage, so the tests wait for that page before
 * they read the model, and close it where they need the page beneath. Unusual states are made by
 * writing to Model, by Give or by a request to the server.
 */
using Tideward.Features.Tasks;

namespace Tideward.Tests.Tasks;

public sealed class WelfareTests : OnlineTest
{
    private const int Lamps = 1;

    [Fact]
    public void A_chapter_of_the_handbook_begins_when_its_two_pilots_have_spoken()
    {
        var page = Open(RechargeActivePageName.NoviceTask);
        Assert.Equal(RookieTaskState.WaitAccept, Model.protoRookieTasks[0].FirstState);
        // Three taps on the same node carry the talk to its end, and the half second lets each
        // line come up before the next tap. Only then may all tasks stand at Progress together.
        for (var line = 0; line < 3; line++)
        {
            Hand.Tap(World.Find("talk")!);
            Seconds(0.5f);
        }

        Assert.All(Model.protoRookieTasks, task => Assert.Equal(RookieTaskState.Progress, task.FirstState));
        Assert.Contains("五件事，順序不限。我會依順序記錄。", ScreenQuery.Texts());

        // A look at another bookmark and back does not begin it again.
        page.ui.Click(RechargeActivePageName.SignInAward);
        page.ui.Click(RechargeActivePageName.NoviceTask);
        Seconds(1);
        Assert.Null(World.Find("talk"));
    }

    [Fact]
    public void A_leaf_is_torn_off_once_a_day()
    {
        var page = Open(RechargeActivePageName.SignInAward);
        page.StepOn();
        Until(IsShown<AwardAlertPage>);
        // The claim is counted and its button goes with it, so nothing is left to press for a
        // second claim on the same day.
        Assert.Equal(1, Model.protoSignInMonth!.Count);
        Assert.Null(World.Find("btn_award"));
    }

    [Fact]
    public void Who_cannot_pay_for_a_missed_day_is_told_so_in_place_of_the_question()
    {
        var page = Open(RechargeActivePageName.SignInAward);
        page.StepOn();
        Until(IsShown<AwardAlertPage>);
        OLUIPage.ClosePage<AwardAlertPage>();
        Seconds(1);
        (Model.protoSignInMonth!.SignDay, Model.Items[ItemIds.Diamonds].Num) = (20, 0);
        // The model was changed behind the page's back. Day 20 with a single day claimed leaves
        // days to make up, and no diamonds are there to pay for one.
        page.ui.RefreshWindow();
        Hand.Tap(World.Find("btn_ExtraSign")!);
        Until(IsShown<GeneralAlertPage>);
        Assert.Contains("鹽晶不夠，補不齊。要去商店看看嗎？", ScreenQuery.Texts());
    }

    [Fact]
    public void The_page_opens_where_something_waits_but_comes_back_as_it_was_left()
    {
        var page = Open(RechargeActivePageName.SignInAward);
        page.StepOn();
        Until(IsShown<AwardAlertPage>);
        OLUIPage.ShowPage<ShopPage>();
        Seconds(2);
        InputFeed.Tap(Key.Escape);
        Seconds(2);
        Assert.IsType<MonthlyLoginAwardUI>(page.ui.Shown);
        OLUIPage.ShowPage<ShopPage>();
        Seconds(2);
        // Without a bookmark the page chooses for itself. The leaf of the day is gone already,
        // while the first talk of the novice tasks has not been held, so it must land there and
        // not where it was left.
        RechargeActivePage.WaitAndShow();
        Seconds(2);
        Assert.IsType<NoviceTaskUI>(OLUIPage.GetUIPage<RechargeActivePage>()!.ui.Shown);
    }

    [Fact]
    public void All_that_waits_behind_the_bookmarks_is_taken_at_once()
    {
        var page = Open(RechargeActivePageName.SignInAward);
        DataTools.GetOpenFunctionDataByStr("七日奖励")!.OpenCondition = 3;
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "newcomer" }));
        page.ui.RefreshWindow();
        // Two awards wait now, the leaf of the month and the first of the seven days. One press
        // must take both, which shows below as a Count of 1 and day 1 at Received.
        Assert.True(page.ui.btn_all.Node.Active);
        page.ui.btn_all.Press();
        Until(IsShown<AwardAlertPage>);
        Assert.Equal((1, RewardGetState.Received), (Model.protoSignInMonth!.Count, Model.protoSevenLogins[1].SevenSigninStatus));
        page.ui.RefreshWindow();
        Assert.False(page.ui.btn_all.Node.Active);
    }

    [Fact]
    public void The_first_crystals_that_she_spends_there_bring_the_bookmark_of_the_dishes()
    {
        var page = Open(RechargeActivePageName.SignInAward);
        page.StepOn();
        Until(IsShown<AwardAlertPage>);
        OLUIPage.ClosePage<AwardAlertPage>();
        Give(ItemIds.Diamonds, 1000);
        // To own crystals is not enough: after the gift of 1000 the bookmark is still missing. It
        // may appear only once a missed day has been paid for.
        Assert.Null(World.Find("SpecialAgreement"));
        World.Find("btn_ExtraSign")!.Get<Button>()!.Press();
        AnswerAlert("確定");
        Until(IsShown<AwardAlertPage>);
        Assert.NotNull(World.Find("SpecialAgreement"));
    }

    [Fact]
    public void Claiming_all_knots_goes_on_through_the_steps_and_ends_with_a_refusal()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<AchievementPage>();
        Until(IsShown<AchievementPage>);
        Seconds(1);

        // The client believes more than the server knows.
        Model.protoAchievements[Lamps].AchvState = RewardGetState.Completed;
        var ui = OLUIPage.GetUIPage<AchievementPage>()!.ui;
        ui.RefreshData(null);
        var rope = World.Find("subTypeToggleGroupHandler")!.Get<ToggleGroupHandler>()!;
        Assert.True(rope.toggles[0].Node.Find("newPoint")!.Active);
        // The server has no completed achievement on record, so it refuses the claim that the
        // client offers. No award may show, only an alert, and once that is answered the way back
        // must be open again, or the player would be stuck on the page.
        ui.oneclickpickupButton.Press();
        Seconds(1.5f);
        Assert.False(IsShown<AwardAlertPage>());
        AnswerAlert("確定");
        Assert.True(ui.backButton.Interactable);
    }

    private RechargeActivePage Open(RechargeActivePageName tab)
    {
        LogIn();
        // Needs the id of the user, so it has to follow the login.
        LocalUserStorage.Init(Model.User.UserId);
        RechargeActivePage.WaitAndShow(tab);
        Until(IsShown<RechargeActivePage>);
        Seconds(1);
        return OLUIPage.GetUIPage<RechargeActivePage>()!;
    }
}
