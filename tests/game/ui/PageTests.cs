/*
 * Checks the life of pages: loading, covering, the way back, windows on top, transitions and the
 * input lock. Most tests open the diary-writing pages of the base class, let them settle, and then
 * read the Diary, the page in front or OLUIPage.Way, the visits that lead back. The small pages at
 * the end each differ in one property that decides how they are kept. Pages, way and locks are
 * static state, so the order of the calls within a test matters.
 */
using System.Runtime.CompilerServices;

namespace Tideward.Tests.UI;

public sealed class PageTests : PageTest
{
    [Fact]
    public void A_page_waits_for_its_data_with_input_locked_and_a_second_tap_opens_nothing()
    {
        Quay page = null!;
        OLUIPage.ShowPage<Quay>(callback: () => Diary.Add("shown"), initCallBack: quay => (page = quay).Loading = true);
        // Comes while the first call still loads; the single StartLoad in the Diary shows that it
        // was dropped.
        OLUIPage.ShowPage<Quay>();
        Seconds(1);
        Assert.Equal(["Quay.StartLoad"], Diary);
        Assert.False(Pointer.Enabled);

        page.Loading = false;
        Settle();
        Assert.Equal(["Quay.StartLoad", "Quay.Awake", "Quay.Refresh", "shown"], Diary);
    }

    /// <summary>
    /// Both modes put the page below out of sight, but only HideOther makes it refresh on return.
    /// Its view is kept either way, so Awake must not come again.
    /// </summary>
    [Theory]
    [InlineData(UIMode.HideOther, true)]
    [InlineData(UIMode.DisableOther, false)]
    public void The_back_key_leads_to_the_page_below_also_in_a_pause(UIMode mode, bool isRefreshed)
    {
        // Stops game time, so page changes have to run on real time.
        Clock.Scale = 0;
        var quay = Open<Quay>();
        var dock = Open<Dock>(page => page.mode = mode);
        Assert.False(quay.gameObject!.Active);

        Diary.Clear();
        InputFeed.Tap(Key.Escape);
        Settle();
        Assert.Equal((true, false), (quay.gameObject.Active, dock.gameObject!.Active));
        Assert.Equal(isRefreshed, Diary.Contains("Quay.Refresh"));
        Assert.DoesNotContain("Quay.Awake", Diary);
    }

    [Fact]
    public void A_page_that_is_not_kept_while_another_covers_it_still_knows_the_way_back()
    {
        var quay = Open<Quay>();
        // This page is destroyed as soon as Shed covers it, so the way back has to remember its
        // type and build it anew.
        Open<Dock>(dock => dock.destoryOnDisable = true);
        Open<Shed>();
        foreach (var below in new[] { typeof(Dock), typeof(Quay) })
        {
            InputFeed.Tap(Key.Escape);
            Settle();
            Assert.IsType(below, OLUIPage.GetLastPage());
        }

        Assert.True(quay.IsIdle);
    }

    /// <summary>The title screen is covered by its pictures every minute, for as long as nobody comes.</summary>
    [Fact]
    public void What_has_been_covered_and_left_again_and_again_is_forgotten()
    {
        List<WeakReference> pages = [], views = [];
        for (var round = 0; round < 5; round++)
        {
            Visit<Shed>();
            Visit<Dock>();
        }

        GC.Collect();
        // Ten pages were opened; the one in front has to live, and a few may still be held, but
        // the number must not grow with the rounds.
        Assert.InRange(pages.Count(page => page.IsAlive), 1, 3);
        Assert.InRange(views.Count(view => view.IsAlive), 1, 3);

        // Kept as a call of its own so that no local of the test still holds a page or view when
        // the collector runs.
        [MethodImpl(MethodImplOptions.NoInlining)]
        void Visit<T>()
            where T : Quay, new()
        {
            var page = Open<T>(page => page.destoryOnDisable = true);
            // Ties page and view together in a ring: whoever still holds the view also holds the
            // page.
            page.gameObject!.Add<Button>().OnClick = _ => page.StepOn();
            pages.Add(new(page));
            views.Add(new(page.gameObject));
        }
    }

    [Fact]
    public void The_way_back_survives_a_battle_and_leads_to_no_page_that_she_only_passed_through()
    {
        Open<Quay>();
        var errand = new Errand();
        OLUIPage.ShowPage<Dock>(errand);
        Settle();
        // Removes the pages but not the way, so Dock is still known as the previous page, together
        // with its errand.
        OLUIPage.DestroyAllPage();
        Open<Result>();
        Assert.Equal(typeof(Dock), OLUIPage.GetUIPage<Result>()!.prevPage);

        var dock = Open<Dock>();
        Assert.Equal((true, errand, typeof(Quay)), (dock.IsComingBack, dock.data, dock.prevPage));
        OLUIPage.ClosePage(dock);
        Settle();
        // Result is a passing page, so it has left no visit behind.
        Assert.Equal([typeof(Quay)], OLUIPage.Way.Select(visit => visit.Page));
        Assert.True(OLUIPage.GetUIPage<Quay>()!.IsComingBack);
    }

    [Fact]
    public void Pages_that_open_each_other_trap_nobody_unless_one_is_opened_for_something_else()
    {
        Open<Quay>();
        Open<Dock>();
        Open<Shed>();
        // Opening a page that is already on the way cuts the way back to it: Quay, Dock, Shed
        // becomes Quay, Dock, so there is no circle to walk back through.
        Assert.False(Open<Dock>().IsComingBack);
        Assert.Equal([typeof(Quay), typeof(Dock)], OLUIPage.Way.Select(visit => visit.Page));

        var errand = new Errand();
        // The same page with another purpose counts as a new visit, so Quay stands on the way
        // twice and the back key passes all three.
        OLUIPage.ShowPage<Quay>(errand);
        Settle();
        Assert.Equal([typeof(Quay), typeof(Dock), typeof(Quay)], OLUIPage.Way.Select(visit => visit.Page));
        foreach (var (page, purpose) in new (Type, object?)[] { (typeof(Quay), errand), (typeof(Dock), null), (typeof(Quay), null) })
        {
            Assert.Equal((page, purpose), (OLUIPage.GetLastPage()!.GetType(), OLUIPage.GetLastPage()!.data));
            InputFeed.Tap(Key.Escape);
            Settle();
        }
    }

    [Fact]
    public void Windows_go_with_their_page_and_only_what_is_to_stay_comes_back_with_it()
    {
        Open<Quay>();
        OLUIPage.ShowPage<Choice>("chosen");
        OLUIPage.ShowPage<Note>();
        // The message belongs to no page: it is still in front after the change to Dock and has to
        // be closed first.
        UGUITools.Tell("message");
        Settle();
        Open<Dock>();
        Assert.False(OLUIPage.IsUIPageActive(typeof(Choice), typeof(Note)));
        Assert.IsType<GeneralAlertPage>(OLUIPage.GetLastPage());
        OLUIPage.GetLastPage()!.StepBack();
        Settle();

        OLUIPage.ClosePage<Dock>();
        Settle();
        Assert.Equal("chosen", Assert.IsType<Choice>(OLUIPage.GetLastPage()).data);
        Assert.False(OLUIPage.IsUIPageActive(typeof(Note)));

        // That of the page that is left does not come back in its place.
        Open<Dock>();
        OLUIPage.ShowPage<Choice>();
        // Closed before anything settles, so the window just opened on Dock could be mistaken for
        // the one that Quay left behind.
        OLUIPage.ClosePage<Dock>();
        Settle();
        Assert.Equal(typeof(Quay), OLUIPage.GetUIPage<Choice>()!.Owner);
    }

    [Fact]
    public void A_new_day_reads_the_page_and_its_windows_anew_where_they_stand()
    {
        Open<Quay>();
        OLUIPage.ShowPage<Choice>("chosen");
        Settle();
        Diary.Clear();
        // Loads and refreshes without Awake: the views stay, the window keeps its data, and no
        // transition is seen.
        OLUIPage.ReadAgain();
        Assert.False(OLUIRoot.Create().hidingTransition.isRunning);
        Settle();
        Assert.Equal(["Quay.StartLoad", "Quay.Refresh"], Diary);
        Assert.Equal("chosen", Assert.IsType<Choice>(OLUIPage.GetLastPage()).data);
    }

    /// <summary>A button would move away under her next click.</summary>
    [Fact]
    public void What_has_changed_by_itself_is_drawn_once_she_has_pressed_nothing_for_a_second()
    {
        ServerManager.IsPlaying = true;
        var quay = Open<Quay>();
        Diary.Clear();
        // Situation returns this value, so the page now differs from what was drawn.
        quay.Tide = "high";
        // Four strokes 0.9 s apart: 3.6 s pass, but never a full second without a key. The 0.5 s
        // after them bring the pause to 1.4 s, and only then is it drawn.
        for (var strokes = 0; strokes < 4; strokes++)
        {
            InputFeed.Tap(Key.X);
            Seconds(0.9f);
        }

        Assert.Empty(Diary);
        Seconds(0.5f);
        Assert.Contains("Quay.Refresh", Diary);
    }

    [Fact]
    public void The_back_key_acts_on_the_page_in_front_and_not_on_the_newest()
    {
        var quay = Open<Quay>();
        Open<Choice>();
        // Choice is newer, yet the order of the views decides which page is last.
        quay.gameObject!.MoveToFront();
        Assert.Same(quay, OLUIPage.GetLastPage());
    }

    [Fact]
    public void A_page_whose_view_is_missing_is_reported_and_leaves_the_old_page_usable()
    {
        var quay = Open<Quay>();
        // The path is changed before loading, so the view cannot be found. The failure must reach
        // both the log and the screen, and Dock must not enter the way.
        OLUIPage.ShowPage<Dock>(initCallBack: dock => dock.uiPath = "Nowhere");
        Settle();
        Assert.Contains(TakeErrors(), error => error.Contains("Nowhere"));
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("Nowhere"));
        Assert.True(quay.IsIdle);
        Assert.Same(quay, OLUIPage.GetTopPage());
        Assert.Equal([typeof(Quay)], OLUIPage.Way.Select(visit => visit.Page));
    }

    /// <summary>As home is, if she opens a season's page in the moment in which that ends.</summary>
    [Fact]
    public void A_page_that_is_called_back_while_it_makes_room_is_there_again()
    {
        var before = OLUIPage.CountEnded;
        // Reports an ended page for as long as Dock is on top, which calls Quay back while it is
        // still fading out. The hook is static, so the finally block has to restore it for other
        // tests.
        OLUIPage.CountEnded = () => OLUIPage.GetTopPage() is Dock ? 1 : 0;
        try
        {
            var quay = Open<Quay>();
            OLUIPage.ShowPage<Dock>();
            Seconds(2);
            Assert.Same(quay, OLUIPage.GetTopPage());
            // The interrupted fade must not leave the page active but see-through.
            Assert.Equal(1, quay.gameObject!.Find("Content")!.Get<Group>()!.Alpha);
        }
        finally
        {
            OLUIPage.CountEnded = before;
        }
    }

    [Fact]
    public void A_page_destroyed_while_it_loads_never_appears_and_frees_the_input()
    {
        OLUIPage.ShowPage<Quay>(initCallBack: quay => quay.Loading = true);
        OLUIPage.DestroyAllPage();
        Settle();
        // No Awake follows, and Settle has already checked that the lock taken for loading is
        // gone.
        Assert.Equal(["Quay.StartLoad"], Diary);
    }

    [Theory]
    [InlineData(UIPageAnimType.Fade)]
    [InlineData(UIPageAnimType.BlackScreen)]
    public void A_game_that_ends_while_a_page_opens_starts_no_other(UIPageAnimType animType)
    {
        // The page never finishes loading, so the game is destroyed in the middle of opening;
        // whatever still runs must not bring a new game to life.
        OLUIPage.ShowPage<Quay>(animType: animType, initCallBack: quay => quay.Loading = true);
        Seconds(0.5f);
        Game.instance.Node.Destroy();
        Assert.Null(Game.current);
    }

    [Fact]
    public void A_lock_released_after_a_reset_does_not_open_a_later_one()
    {
        var early = OLUIRoot.LockInput();
        OLUIRoot.Reset();
        OLUIRoot.SetEventSystem(true);
        OLUIRoot.SetEventSystem(false);
        // This lock was taken before the reset and no longer counts. If it lowered a shared
        // counter, it would undo the lock set just above.
        early.Dispose();
        Assert.False(Pointer.Enabled);
    }

    [Fact]
    public void A_hide_asked_for_during_the_show_animation_follows_it()
    {
        Assets.Add("panel.view", "TestPanel\n  +Group\n  +BaseUI\n  +StateMachine graph=PanelMotion");
        var panel = Assets.Load<Template>("TestPanel")!.Spawn<BaseUI>(OLUIRoot.Create().normalRoot);
        panel.SetActive(true, ViewMotion.Show);
        // Asked for while the show animation has only begun; it must neither be lost nor be undone
        // when that animation ends.
        panel.SetActive(false);
        Settle();
        Assert.False(panel.Node.Active);
    }

    [Fact]
    public void A_page_behind_a_black_screen_is_built_in_the_dark_and_then_uncovered()
    {
        OLUIPage.ShowPage<Quay>(animType: UIPageAnimType.BlackScreen);
        var curtain = OLUIRoot.Create().Node.GetBelow<OLUITransitionAnimator>()!.Node;
        Until(() => Diary.Contains("Quay.Awake"));
        // Awake may come only once the curtain is all but opaque, or the player would see the page
        // being built.
        Assert.InRange(curtain.Get<Image>()!.Alpha, 0.95f, 1);
        Settle();
        Assert.False(curtain.Active);
    }

    [Fact]
    public void A_page_is_not_seen_before_it_is_filled_and_leaves_nothing_if_it_never_is()
    {
        OLUIPage.ShowPage<Quay>(initCallBack: quay => quay.Loading = true);
        Seconds(1);
        // The view is already spawned but inactive, so it must be removed with the page although
        // it was never shown.
        var view = OLUIRoot.Create().normalRoot.Find("TestView")!;
        Assert.False(view.ActiveInTree);

        OLUIPage.DestroyAllPage();
        Settle();
        Assert.True(view.IsGone);
    }

    [Fact]
    public void A_long_frame_does_not_swallow_the_fade_between_pages()
    {
        OLUIPage.ShowPage<Quay>();
        Until(() => Diary.Contains("Quay.Refresh"));
        // Two frames of a full second each. The photo must still be half visible, so a long frame
        // may move the fade only by a limited step.
        World.Step(1);
        World.Step(1);
        Assert.InRange(OLUIRoot.Create().hidingTransition.photo.Alpha, 0.5f, 0.9f);
    }

    [Fact]
    public void A_page_that_is_left_while_it_still_comes_is_frozen_anew_and_stays_until_the_next_one_is_there()
    {
        var cover = OLUIRoot.Create().hidingTransition;
        OLUIPage.ShowPage<Quay>();
        Until(() => cover.photo.Alpha < 0.8f);
        // Starts over in the middle of the fade: the photo is opaque again and stays so, still
        // running, until StartHideAnim lets it go.
        Game.instance.Run(cover.StartAnim(stopAtStart: true));
        Seconds(1);
        Assert.Equal((true, 1f), (cover.isRunning, cover.photo.Alpha));

        cover.StartHideAnim();
        Seconds(1);
        Assert.False(cover.isRunning);
    }

    [Fact]
    public void Pages_are_hidden_and_destroyed_in_bulk_by_their_kind_and_state()
    {
        var closed = 0;
        Open<Quay>(quay => quay.closeHandler = () => closed++);
        var dock = Open<Dock>();
        UGUITools.Tell("…");
        Settle();
        Assert.True(OLUIPage.CheckHasLastPageNodes(nameof(Quay), includeOwn: false));
        // Opening Dock has closed Quay, hence one call of its handler; the message is the one
        // pop-up.
        Assert.Equal((1, 1), (closed, OLUIRoot.Create().GetAllPopupObjCount()));

        OLUIPage.DestroyAllClosedPage();
        Assert.Equal([nameof(Dock), nameof(GeneralAlertPage)], OLUIPage.allPages.Select(page => page.name));
        // Closes Dock but spares pop-ups. Quay is destroyed by now, so its handler is not called a
        // second time.
        OLUIPage.HideAllPage(nohideType: UIType.PopUp);
        Settle();
        Assert.Equal((false, true, 1), (dock.isActive(), OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)), closed));
    }

    [Fact]
    public void A_pinned_waiting_indicator_holds_one_lock_until_it_is_unpinned()
    {
        GUIScreenManagerShow.LoadingWaitUI();
        GUIScreenManagerShow.FocusShow(true);
        // The pin outlives this call, so the input stays locked.
        GUIScreenManagerShow.CloseLoadingUI();
        Assert.False(Pointer.Enabled);
        OLUIRoot.ForceActiveEventSystem(true);
        Assert.True(Pointer.Enabled);
        // Ends the override instead of adding a lock: the pinned one shows again, and a single
        // unpin is enough to free the input.
        OLUIRoot.ForceActiveEventSystem(false);
        Assert.False(Pointer.Enabled);
        GUIScreenManagerShow.FocusShow(false);
        Assert.True(Pointer.Enabled);
    }

    [Fact]
    public void The_root_keeps_one_scenery_until_it_is_unloaded()
    {
        var root = OLUIRoot.Create();
        foreach (var name in new[] { "monster_hermit", "mecha_mio" })
        {
            var load = root.Run(root.CreateScene(name));
            Until(() => load.IsDone);
        }

        var scenery = root.SceneObj!;
        // The second request changes nothing while a scenery is there; only unloading makes room.
        Assert.Equal("monster_hermit", scenery.Name);
        root.UnLoadUnusedScene();
        Assert.True(scenery.IsGone);
    }

    private sealed class Shed : Quay;

    private sealed class Result : Quay
    {
        /// <summary>
        /// Keeps the page out of the way back, as for a result screen that nobody should return to.
        /// </summary>
        protected override bool IsPassing => true;
    }

    private sealed class Errand : IPurpose;

    private class Note : OLUIPage
    {
        public Note()
            : base(UIType.PopUp, UIMode.DoNothing, UICollider.None) => uiPath = "TestView";
    }

    private sealed class Choice : OLUIPage
    {
        public Choice()
            : base(UIType.Normal, UIMode.DoNothing, UICollider.None) => uiPath = "TestView";

        /// <summary>
        /// Lets the window come back with the page it was opened on; Note, which lacks this, is
        /// gone for good.
        /// </summary>
        protected override bool StaysWithOwner => true;
    }
}
