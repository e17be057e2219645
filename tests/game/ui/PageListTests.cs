/*
 * Checks that a page which needs lists from the server opens only when they have arrived, and that
 * a refusal leaves the present page as it was. Board takes its needs from a static field, so a
 * test sets that field before it calls ShowPage; Pier needs nothing and serves as the page to stay
 * on.
 */
namespace Tideward.Tests.UI;

public class PageListTests : OnlineTest
{
    /// <summary>
    /// Static because ShowPage creates the Board itself and a test has no instance to set it on
    /// beforehand.
    /// </summary>
    private static OperationCode[] needs = [];

    public PageListTests() => Assets.Add("pages.view", "TestView : Page");

    [Fact]
    public void A_page_opens_when_all_its_lists_are_in()
    {
        LogIn();
        needs = [OperationCode.GetAllMail, OperationCode.GetCollectList];
        var isEarly = false;
        // Built is raised from Awake, so this notes whether the view was built while a list was
        // still missing.
        OLUIPage.ShowPage<Board>(initCallBack: board => board.Built += () => isEarly = !needs.All(DataTools.HasOperation));
        Assert.True(DataTools.CheckOperation(OperationCode.GetAllMail));
        Assert.False(DataTools.HasOperation(OperationCode.GetAllMail));
        Until(IsShown<Board>);
        Assert.False(isEarly);
    }

    [Fact]
    public void A_refused_list_leaves_the_player_where_she_was_and_is_asked_for_anew()
    {
        LogIn();
        OLUIPage.ShowPage<Pier>();
        Until(IsShown<Pier>);
        // Twice, since a refusal must not be remembered: the second try has to ask and be refused
        // again, and the page can still open afterwards.
        for (var tries = 0; tries < 2; tries++)
        {
            needs = [OperationCode.GetAllMail, OperationCode.GetGiftByCode];
            OLUIPage.ShowPage<Board>();
            Until(IsShown<GeneralAlertPage>);
            Assert.True(IsShown<Pier>());
            Assert.Null(OLUIPage.GetUIPage<Board>());
            InputFeed.Tap(Key.Escape);
            Seconds(1);
            Assert.True(Pointer.Enabled);
        }

        needs = [OperationCode.GetAllMail];
        OLUIPage.ShowPage<Board>();
        Until(IsShown<Board>);
    }

    /// <summary>Her file needs the room of the menu bar.</summary>
    [Fact]
    public void What_lies_open_on_a_page_keeps_its_room_when_the_next_page_is_refused()
    {
        LogIn();
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        // Opens her file, which switches the menu bar off; the refused page below must not switch
        // it on again.
        Hand.Tap(ScreenQuery.Find("Pilot12").First().Node);
        Seconds(1);
        Assert.False(MenuBar.enabled);
        needs = [OperationCode.GetGiftByCode];
        OLUIPage.ShowPage<Board>();
        Until(IsShown<GeneralAlertPage>);
        Assert.False(MenuBar.enabled);
    }

    private sealed class Board : OLUIPage
    {
        public Board() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";

        public event Action? Built;

        protected override OperationCode[] Needs => needs;

        public override void Awake(Node view)
        {
            base.Awake(view);
            Built?.Invoke();
        }
    }

    private sealed class Pier : OLUIPage
    {
        public Pier() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";
    }
}
