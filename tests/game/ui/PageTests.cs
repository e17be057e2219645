namespace Tideward.Tests.UI;

public class PageTests : GameTest
{
    private static readonly List<string> Diary = [];

    public PageTests()
    {
        Diary.Clear();
        Assets.Add("pages.view", "TestView : Page");
    }

    [Fact]
    public void A_page_waits_for_its_data_with_input_locked_and_a_second_tap_opens_nothing()
    {
        Quay page = null!;
        OLUIPage.ShowPage<Quay>(callback: () => Diary.Add("shown"), initCallBack: quay => (page = quay).Loading = true);
        OLUIPage.ShowPage<Quay>();
        Seconds(1);
        Assert.Equal(["Quay.StartLoad"], Diary);
        Assert.False(Pointer.Enabled);

        page.Loading = false;
        Settle();
        Assert.Equal(["Quay.StartLoad", "Quay.Awake", "Quay.Refresh", "shown"], Diary);
    }

    [Theory]
    [InlineData(UIMode.HideOther, true)]
    [InlineData(UIMode.DisableOther, false)]
    public void The_back_key_leads_to_the_page_below_also_in_a_pause(UIMode mode, bool isRefreshed)
    {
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

    [Fact]
    public void The_way_back_survives_a_battle_and_leads_to_no_page_that_she_only_passed_through()
    {
        Open<Quay>();
        var errand = new Errand();
        OLUIPage.ShowPage<Dock>(errand);
        Settle();
        OLUIPage.DestroyAllPage();
        Open<Result>();
        Assert.Equal(typeof(Dock), OLUIPage.GetUIPage<Result>()!.prevPage);

        var dock = Open<Dock>();
        Assert.Equal((true, errand, typeof(Quay)), (dock.IsComingBack, dock.data, dock.prevPage));
        OLUIPage.ClosePage(dock);
        Settle();
        Assert.Equal([typeof(Quay)], OLUIPage.Way.Select(visit => visit.Page));
        Assert.True(OLUIPage.GetUIPage<Quay>()!.IsComingBack);
    }

    [Fact]
    public void Pages_that_open_each_other_trap_nobody_unless_one_is_opened_for_something_else()
    {
        Open<Quay>();
        Open<Dock>();
        Open<Shed>();
        Assert.False(Open<Dock>().IsComingBack);
        Assert.Equal([typeof(Quay), typeof(Dock)], OLUIPage.Way.Select(visit => visit.Page));

        var errand = new Errand();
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
        UGUITools.ShowGeneralAlter("message");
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
        quay.Tide = "high";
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
        quay.gameObject!.MoveToFront();
        Assert.Same(quay, OLUIPage.GetLastPage());
    }

    [Fact]
    public void A_page_whose_view_is_missing_is_reported_and_leaves_the_old_page_usable()
    {
        var quay = Open<Quay>();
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
        OLUIPage.CountEnded = () => OLUIPage.GetTopPage() is Dock ? 1 : 0;
        try
        {
            var quay = Open<Quay>();
            OLUIPage.ShowPage<Dock>();
            Seconds(2);
            Assert.Same(quay, OLUIPage.GetTopPage());
            Assert.Equal(1, quay.gameObject!.Find("Content")!.Get<Group>()!.Alpha);
        }
        finally
        {
            OLUIPage.CountEnded = before;
        }
    }

    [Fact]
    public void The_hole_of_an_alert_stays_over_what_it_shows()
    {
        var door = ShowButton();
        door.Get<Box>()!.At = new(-350, 200);
        UGUITools.ShowGeneralAlter("here", hole: door.Get<Box>());
        Seconds(1);
        Screen.Resize(1600, 700);
        Frames(2);
        var obstacle = ScreenQuery.Obstacle(door.Get<Box>()!);
        Assert.True(obstacle is null, obstacle);
    }

    /// <summary>As after a scene that leads back to the chart. Within one, presses go on through it.</summary>
    [Fact]
    public void Nobody_presses_through_the_black_what_is_not_to_be_seen_yet()
    {
        var button = ShowButton();
        Seconds(1);
        Game.instance.CreateTransition(() => { });
        Seconds(1.2f);
        Press();
        Assert.DoesNotContain("click", Diary);
        Assert.DoesNotContain("Quay.StepOn", Diary);
        Seconds(1.5f);
        Press();
        Assert.Contains("click", Diary);
        Assert.Contains("Quay.StepOn", Diary);

        void Press()
        {
            InputFeed.Tap(Hand.CenterOf(button));
            InputFeed.Tap(Key.Space);
            Seconds(0.1f);
        }
    }

    [Fact]
    public void A_page_destroyed_while_it_loads_never_appears_and_frees_the_input()
    {
        OLUIPage.ShowPage<Quay>(initCallBack: quay => quay.Loading = true);
        OLUIPage.DestroyAllPage();
        Settle();
        Assert.Equal(["Quay.StartLoad"], Diary);
    }

    [Theory]
    [InlineData(UIPageAnimType.Fade)]
    [InlineData(UIPageAnimType.BlackScreen)]
    public void A_game_that_ends_while_a_page_opens_starts_no_other(UIPageAnimType animType)
    {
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
        early.Dispose();
        Assert.False(Pointer.Enabled);
    }

    /// <summary>She may still be hammering for what was there before.</summary>
    [Fact]
    public void A_page_hears_no_key_before_she_has_seen_it_and_let_go()
    {
        var held = Key.W;
        InputFeed.Press(held);
        using (Deed.Begin())
            Open<Quay>();
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.DoesNotContain("Quay.StepOn", Diary);

        InputFeed.Release(held);
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.Contains("Quay.StepOn", Diary);

        Seconds(0.5f);
        using (Deed.Begin())
            OLUIPage.ShowPage<Dock>();
        Until(() => Pointer.Enabled && OLUIPage.GetUIPage<Dock>() is { isActived: true });
        InputFeed.Tap(Key.Enter);
        Seconds(0.3f);
        Assert.DoesNotContain("Dock.StepOn", Diary);
        Seconds(0.1f);
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.Contains("Dock.StepOn", Diary);
    }

    /// <summary>
    /// She may still be busy with what was there before, and yet no page may seem dead to who goes on clicking. What costs
    /// something, or has to be read first, waits for her.
    /// </summary>
    [Theory]
    [InlineData(3, false, Payment.None)]
    [InlineData(5, false, Payment.None)]
    [InlineData(3, true, Payment.None)]
    [InlineData(4, true, Payment.None)]
    [InlineData(5, false, Payment.Goods)]
    [InlineData(3, false, Payment.Salt)]
    public void A_page_that_opens_by_itself_takes_clicks_after_a_second_and_answers_once_she_pauses(
        int clicksPerSecond, bool isAnswer, Payment price)
    {
        var button = ShowButton();
        (button.Get<Button>()!.IsAnswer, button.Get<Button>()!.Price) = (isAnswer, price);
        var waits = isAnswer || price != Payment.None;
        Frames(1);
        Assert.Equal(waits, button.Get<Image>()!.Tint.A < 1);
        ClickFor(seconds: 0.9f);
        Assert.DoesNotContain("click", Diary);
        ClickFor(seconds: 1);
        Assert.Equal(!waits, Diary.Contains("click"));

        Diary.Clear();
        Seconds(0.55f);
        Assert.Equal(1, button.Get<Image>()!.Tint.A);
        Click();
        Assert.Contains("click", Diary);

        void ClickFor(float seconds)
        {
            for (var clicks = 0; clicks < seconds * clicksPerSecond; clicks++)
            {
                Click();
                Seconds(1f / clicksPerSecond - 2 / 60f);
            }
        }

        void Click()
        {
            Hand.Press(Hand.CenterOf(button));
            Hand.Release();
        }
    }

    /// <summary>She fires by A, gives an order on a map, or wants to pause.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    [InlineData(Key.PadA)]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadB)]
    public void Nor_does_it_take_a_key_before_she_pauses_or_has_seen_it_for_a_second(Key key)
    {
        Open<Quay>();
        OLUIPage.ShowPage<Dock>();
        Until(() => Pointer.Enabled && OLUIPage.GetUIPage<Dock>() is { isActived: true });
        for (var strokes = 0; strokes < 3; strokes++)
            Strike();
        Assert.False(HasAnswered());
        for (var strokes = 0; strokes < 3; strokes++)
            Strike();
        Assert.True(HasAnswered());

        static bool HasAnswered() => Diary.Contains("Dock.StepOn") || OLUIPage.GetTopPage() is not Dock;

        void Strike()
        {
            InputFeed.Tap(key);
            Seconds(0.3f);
        }
    }

    /// <summary>Each stroke would lead on from a page that she has not read.</summary>
    [Fact]
    public void A_row_of_strokes_ends_with_the_page_on_which_it_began()
    {
        Open<Road>();
        Seconds(1);
        for (var strokes = 0; strokes < 10; strokes++)
            Strike();
        Assert.Equal(1, Diary.Count(line => line == "Road.StepOn"));
        Assert.DoesNotContain("Dock.StepOn", Diary);

        Seconds(0.2f);
        Strike();
        Assert.Contains("Dock.StepOn", Diary);

        static void Strike()
        {
            InputFeed.Tap(Key.Enter);
            Seconds(0.3f);
        }
    }

    /// <summary>Who strikes on and on sees the title, and what she has won, for a second, and not for ever.</summary>
    [Theory]
    [InlineData(3, Key.Enter)]
    [InlineData(5, Key.Space)]
    [InlineData(4, Key.PadA)]
    public void A_row_of_strokes_gets_on_where_a_page_only_tells_something(int strokesPerSecond, Key key)
    {
        Open<Pier>();
        Seconds(1);
        StrikeFor(seconds: 1);
        Assert.Contains("Pier.StepOn", Diary);
        Assert.DoesNotContain("Sign.StepOn", Diary);
        StrikeFor(seconds: 1);
        Assert.Contains("Sign.StepOn", Diary);
        StrikeFor(seconds: 3);
        Assert.DoesNotContain("Dock.StepOn", Diary);

        void StrikeFor(float seconds)
        {
            for (var strokes = 0; strokes < seconds * strokesPerSecond; strokes++)
            {
                InputFeed.Tap(key);
                Seconds(1f / strokesPerSecond);
            }
        }
    }

    [Fact]
    public void What_she_merely_holds_keeps_a_page_from_taking_clicks_for_a_second()
    {
        InputFeed.Press(Key.J);
        var button = ShowButton();
        Click();
        Assert.DoesNotContain("click", Diary);
        Seconds(1.5f);
        Click();
        Assert.Contains("click", Diary);

        void Click()
        {
            Hand.Press(Hand.CenterOf(button));
            Hand.Release();
        }
    }

    /// <summary>The way may lead by a server that takes its time.</summary>
    [Fact]
    public void A_page_that_she_has_opened_by_a_click_takes_the_next_one_at_once()
    {
        var door = ShowButton();
        Seconds(1);
        door.Get<Button>()!.OnClick = _ => Game.instance.Run(GoIn());
        Hand.Tap(door);
        Seconds(2);
        Until(() => Pointer.Enabled);
        Hand.Press(Hand.CenterOf(ScreenQuery.Find("Door").First().Node));
        Hand.Release();
        Assert.Contains("click", Diary);

        static IEnumerator<Wait> GoIn()
        {
            using (OLUIRoot.LockInput())
                yield return Wait.RealSeconds(2);
            OLUIPage.ShowPage<Dock>(callback: Listen);
        }
    }

    /// <summary>As after a story, which has begun long before, and fades once she has read its last line.</summary>
    [Fact]
    public void A_page_that_has_waited_for_her_click_takes_the_next_one_at_once()
    {
        var door = ShowButton();
        var (isRead, isOpen) = (false, false);
        door.Get<Button>()!.OnClick = _ => isRead = true;
        Game.instance.Run(Tell());
        Seconds(3);
        Hand.Tap(door);
        Until(() => isOpen && Pointer.Enabled);
        Hand.Press(Hand.CenterOf(ScreenQuery.Find("Door").First().Node));
        Hand.Release();
        Assert.Contains("click", Diary);

        IEnumerator<Wait> Tell()
        {
            yield return Wait.For(Game.instance.Run(Read()));
            Tween.Over(1, _ => { }).InRealTime().OnComplete(() => OLUIPage.ShowPage<Dock>(callback: () =>
            {
                Listen();
                isOpen = true;
            }));
        }

        IEnumerator<Wait> Read()
        {
            yield return Wait.Until(() => isRead);
            yield return Wait.RealSeconds(0.3f);
        }
    }

    [Fact]
    public void On_a_page_that_opens_by_itself_the_cross_of_a_gamepad_leads_on_at_once()
    {
        var door = ShowButton().Get<Box>()!;
        Assert.NotNull(ScreenQuery.Obstacle(door));
        Assert.Same(door, PadHand.After(null, Vector2.UnitY));
    }

    [Fact]
    public void Whatever_opens_takes_the_keyboard_from_the_field_below()
    {
        Assets.Add("form.view", "Form : Field size=200,40");
        var field = Assets.Load<Template>("Form")!.Spawn(OLUIRoot.Create().normalRoot).GetBelow<TextField>()!;
        field.Submitted += _ => Diary.Add("signed");
        Frames(2);
        Hand.Tap(field.Node);
        Assert.True(field.IsFocused);
        UGUITools.ShowGeneralAlter("question", cancel: "");
        Settle();
        InputFeed.Tap(Key.Enter);
        Settle();
        Assert.Empty(Diary);
        Assert.Contains("question", ScreenQuery.Texts());
        InputFeed.Tap(Key.Escape);
        Settle();

        Assets.Add("pages.view", "TestView : Page\n  Name : Field size=200,40\n    +TextField takesFocus=true");
        Open<Quay>();
        Assert.True(TextField.IsTyping);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    public void Enter_puts_a_message_away_but_answers_no_question_by_which_something_could_be_lost(Key key)
    {
        UGUITools.ShowGeneralAlter("message", okEvent: _ => Diary.Add("fine"));
        UGUITools.ShowGeneralAlter("way", cancel: "", okEvent: _ => Diary.Add("there"), isHarmless: true);
        UGUITools.ShowGeneralAlter("question", cancel: "", okEvent: _ => Diary.Add("yes"), cancelEvent: _ => Diary.Add("no"));
        for (var strokes = 0; strokes < 3; strokes++)
        {
            Settle();
            InputFeed.Tap(key);
        }

        Settle();
        Assert.Equal(["fine", "there"], Diary);
        Assert.Contains("question", ScreenQuery.Texts());
    }

    /// <summary>Three clicks a second open a question, and go on where its answer comes to lie.</summary>
    [Theory]
    [InlineData(false, "Btn01")]
    [InlineData(false, "Btn02")]
    [InlineData(true, "btn_ok")]
    public void Clicks_that_go_on_answer_no_question(bool isGuests, string answer)
    {
        Ask();
        Settle();
        var spot = Hand.CenterOf(OLUIPage.GetLastPage()!.gameObject!.FindDeep(answer)!);
        OLUIPage.ClosePage(OLUIPage.GetLastPage());
        Settle();

        Assets.Add("door.view", "Door dock=Fill\n  +Catcher\n  +Button");
        Assets.Load<Template>("Door")!.Spawn(OLUIRoot.Create().normalRoot).GetBelow<Button>()!.OnClick = _ => Ask();
        Frames(2);
        for (var click = 0; click < 6; click++)
            Click();
        Assert.Empty(Diary);
        Seconds(0.6f);
        for (var click = 0; click < 6; click++)
            Click();
        Assert.Equal(["answered"], Diary);
        Assert.Contains("question", ScreenQuery.Texts());

        void Click()
        {
            Hand.Press(spot);
            Hand.Release();
            Seconds(0.3f);
        }

        void Ask()
        {
            if (isGuests)
                UGUITools.ShowVestaAlert("question", "yes", "no", AskAgain);
            else
                UGUITools.ShowGeneralAlter("question", cancel: "", okEvent: _ => AskAgain(), cancelEvent: _ => AskAgain());
        }

        void AskAgain()
        {
            Diary.Add("answered");
            Ask();
        }
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadB)]
    public void Queued_alerts_show_one_by_one_and_the_back_key_takes_the_way_out_of_each(Key key)
    {
        UGUITools.ShowGeneralAlter("first", cancel: "", okEvent: _ => Diary.Add("yes"), cancelEvent: _ => Diary.Add("no"));
        UGUITools.ShowGeneralAlter("second", okEvent: _ => Diary.Add("fine"));
        foreach (var message in new[] { "first", "second" })
        {
            Settle();
            Assert.Contains(message, ScreenQuery.Texts());
            InputFeed.Tap(key);
        }

        Settle();
        Assert.Equal(["no", "fine"], Diary);
        Assert.Null(OLUIPage.GetLastPage());
    }

    [Fact]
    public void A_hide_asked_for_during_the_show_animation_follows_it()
    {
        Assets.Add("panel.view", "TestPanel\n  +Group\n  +BaseUI\n  +StateMachine graph=PanelMotion");
        var panel = Assets.Load<Template>("TestPanel")!.Spawn<BaseUI>(OLUIRoot.Create().normalRoot);
        panel.SetActive(true, ViewMotion.Show);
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
        Assert.InRange(curtain.Get<Image>()!.Alpha, 0.95f, 1);
        Settle();
        Assert.False(curtain.Active);
    }

    [Fact]
    public void A_page_is_not_seen_before_it_is_filled_and_leaves_nothing_if_it_never_is()
    {
        OLUIPage.ShowPage<Quay>(initCallBack: quay => quay.Loading = true);
        Seconds(1);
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
        UGUITools.ShowGeneralAlter("…");
        Settle();
        Assert.True(OLUIPage.CheckHasLastPageNodes(nameof(Quay), includeOwn: false));
        Assert.Equal((1, 1), (closed, OLUIRoot.Create().GetAllPopupObjCount()));

        OLUIPage.DestroyAllClosedPage();
        Assert.Equal([nameof(Dock), nameof(GeneralAlertPage)], OLUIPage.allPages.Select(page => page.name));
        OLUIPage.HideAllPage(nohideType: UIType.PopUp);
        Settle();
        Assert.Equal((false, true, 1), (dock.isActive(), OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)), closed));
    }

    [Fact]
    public void A_pinned_waiting_indicator_holds_one_lock_until_it_is_unpinned()
    {
        GUIScreenManagerShow.LoadingWaitUI();
        GUIScreenManagerShow.FocusShow(true);
        GUIScreenManagerShow.CloseLoadingUI();
        Assert.False(Pointer.Enabled);
        OLUIRoot.ForceActiveEventSystem(true);
        Assert.True(Pointer.Enabled);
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
        Assert.Equal("monster_hermit", scenery.Name);
        root.UnLoadUnusedScene();
        Assert.True(scenery.IsGone);
    }

    private static T Open<T>(Action<T>? adjust = null)
        where T : OLUIPage, new()
    {
        OLUIPage.ShowPage(initCallBack: adjust);
        Settle();
        return OLUIPage.GetUIPage<T>()!;
    }

    /// <summary>A page with a button, which nobody has called.</summary>
    private Node ShowButton()
    {
        Assets.Add("pages.view", "TestView : Page\n  Door : ButtonPlain at=0,100 size=200,40");
        OLUIPage.ShowPage<Quay>(callback: Listen);
        Until(() => Pointer.Enabled);
        return ScreenQuery.Find("Door").First().Node;
    }

    private static void Listen() => ScreenQuery.Find("Door").First().Node.Get<Button>()!.OnClick = _ => Diary.Add("click");

    private static void Settle()
    {
        Seconds(1);
        Assert.True(Pointer.Enabled);
        Assert.False(OLUIRoot.Create().hidingTransition.isRunning);
    }

    private class Quay : OLUIPage
    {
        public Quay()
            : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";

        public bool Loading { get; set; }

        public string Tide { get; set; } = "low";

        public override object? Situation => Tide;

        public override void Awake(Node view) => Diary.Add($"{name}.Awake");

        public override void Refresh() => Diary.Add($"{name}.Refresh");

        public override void StepBack() => ClosePage(this);

        public override void StepOn() => Diary.Add($"{name}.StepOn");

        public override bool IsLoading() => Loading;

        protected override void StartLoad() => Diary.Add($"{name}.StartLoad");
    }

    private sealed class Dock : Quay;

    private sealed class Shed : Quay;

    private sealed class Road : Quay
    {
        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Dock>();
        }
    }

    private sealed class Pier : Quay
    {
        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Sign>();
        }
    }

    private sealed class Sign : Quay
    {
        protected override bool OnlyTells => true;

        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Dock>();
        }
    }

    private sealed class Result : Quay
    {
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

        protected override bool StaysWithOwner => true;
    }
}
