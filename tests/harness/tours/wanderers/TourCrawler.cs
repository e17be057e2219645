using Tideward.Features.Anniversary;
using Tideward.Features.Christmas;
using Tideward.Features.Garage;
using Tideward.Features.Main;
using Tideward.Features.SpringFestival;
using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>
/// Goes through every door and back, as a player who looks round. It fails if she comes back to another page than she has left, or
/// finds it changed, if keys or a second click have made her poorer, if she has paid more than stood on the screen, if that shows what
/// the server has since changed, and if a lesson points at what she can't tap.
/// </summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
/// <param name="staysUntil">
/// She stays so long on each page that she reaches. It must then read as if it had just been opened. Null if she goes on at once.
/// </param>
internal sealed class TourCrawler(Random dice, TourHand hand, Func<string, string?> play, Func<DateTime, DateTime>? staysUntil)
    : TourWanderer(play)
{
    private const float LookSeconds = 0.3f, ReadSeconds = 1.5f, TurnSeconds = 5;
    private const int MorningHour = 5;
    private const double MinutesPastTurn = 1, HoursOfWaiting = 2;
    private const float DeafSeconds = 60, BattleSeconds = 400;
    private const int Curiosity = 8, DeepestPage = 5, MostStrokes = 6, MostSteps = 12, LongestAway = 20;

    /// <summary>A page may just be opening over what a lesson points at.</summary>
    private const float PointingSeconds = 1;

    private const string LogoutButton = "btn_logout";

    /// <summary>A notice of a task. The next one speaks of another, and leads there.</summary>
    private const string Notice = "TaskAlertPageUI";

    /// <summary>The way out of a battle, and through what follows it.</summary>
    private static readonly string[] WayOut =
    [
        "skipBtn", "BattleGameStopPage/btn_back", "GeneralAlert/Btn01", "bgButton", "tapHint", "btn_next", "RecruitShowUI/closeBtn",
        "nextDialogBtn",
    ];

    private readonly ShownNumbers numbers = new();
    private readonly OldRecords records = new();

    /// <summary>The pages behind her since the first, each as she left it.</summary>
    private readonly List<Sight> way = [];

    /// <summary>Where the crawl has begun: home, or the front of a season, which she doesn't leave by herself.</summary>
    private Type? first;

    /// <summary>She has just paid for something there, and a held button settles it later.</summary>
    private Type? paidOn;

    /// <summary>What a lesson points at although it lies covered, and since when.</summary>
    private (Node Target, float Since)? covered;

    private static bool IsCalm => Sight.Front is { IsIdle: true } and not BattleEndPage && Pointer.Enabled && HttpCall.InFlight == 0
        && OLUIPage.waitLoadPageNames.Count == 0 && !IsInScene
        && Sight.Front is not SpringFestivalPage { ui.springFestivalScene.IsClimbing: true };

    private static bool IsInScene => OLUIPage.GetLastPage() is DialogPage or AnniversaryPage;

    /// <summary>A cell of the soup may cost whoever comes to it.</summary>
    private static bool IsOnBoard => Sight.Front is ChristmasPage;

    /// <summary>The way back from there only leads to the tower.</summary>
    private static bool IsInTowerWindow => Sight.Front is SpringFestivalPage { ui: { inStage: true } or { stateStack.Count: > 0 } };

    private Type? Here => Sight.Front?.GetType();

    /// <summary>The next moment at which a day begins, for tasks or for stages.</summary>
    public static DateTime NextDay(DateTime now) =>
        (now.Hour < MorningHour ? now.Date.AddHours(MorningHour) : now.Date.AddDays(1)).AddMinutes(MinutesPastTurn);

    /// <summary>Orders end meanwhile, and energy returns.</summary>
    public static DateTime Later(DateTime now) => now.AddHours(HoursOfWaiting);

    public void Crawl(float seconds)
    {
        Settle();
        first = Here;
        while (Passed < seconds)
        {
            Act();
            LookForOldRecords();
        }

        while (way.Count > 0)
            GoBack();

        // The steps that follow begin on a page without windows, chat or console.
        while (OLUIPage.GetLastPage() is { type: UIType.PopUp } or MainPage { IsAside: true })
        {
            Strike(Key.Escape);
            Settle();
        }

        Console.WriteLine($"The crawler has tapped {Taps.Count} things, on {string.Join(", ", Pages)}.");
    }

    protected override void Pass(float seconds)
    {
        base.Pass(seconds);
        if (Game.battle is not null || GuideUI.instance is not { IsSettled: true, cmd: { } step, target: { } target }
            || target.Get<Box>() is not { } box || !Pointer.Enabled || ScreenQuery.IsInReach(box))
            covered = null;
        else if (covered?.Target != target)
            covered = (target, Passed);
        else if (Passed - covered.Value.Since > PointingSeconds)
            Fail($"step {step.step} of lesson {step.group?.id} points at {target.Path}: {ScreenQuery.Obstacle(box)}");
    }

    private void Act()
    {
        var left = Sight.Now()!;
        switch (dice.Next(20))
        {
            case 0 when OLUIPage.GetLastPage() is not { type: UIType.PopUp }:
                left = StrikeOn(left);
                if (IsOnWay() || Here == left.Page)
                    break;
                if (!left.IsPassing)
                    way.Add(left);
                GoBack(overSeveral: true);
                break;
            case < 4 when way.Count > 0:
                GoBack();
                break;
            case 4:
                LookElsewhere(dice.Next(1, LongestAway), minimises: dice.Next(2) == 0);
                Settle();

                // Small things go on by themselves.
                if (left.Missing(Sight.Now(), part: 3) is { } change)
                    Fail($"after a look into another window, {change}");
                break;
            default:
                if (Choose() is not { } control)
                {
                    Strike(Key.Escape);
                    Settle();
                    Arrive(left, by: null);
                    break;
                }

                var means = new Means(
                    control.Node.Path, CellOf(control.Node), control.Node.GetAbove<MenuBarView>() is not null, control is ReturnButton);
                Tap(control);
                if (Here == left.Page && dice.Next(staysUntil is null ? 6 : 2) == 0)
                    ReadAgain();
                Arrive(left, means);
                break;
        }
    }

    /// <summary>What she sees is what the server has said last.</summary>
    private void LookForOldRecords()
    {
        records.Look();
        if (records.Keeper() is null)
            return;
        Pass(ReadSeconds);
        Settle();
        records.Look();
        if (records.Keeper() is { } keeper)
            Fail($"the server has sent another since, but {keeper}");
    }

    /// <summary>No row of strokes makes her poorer, unless it begins in a window that she has opened by hand.</summary>
    /// <returns>The page as it was before the stroke that led away. Those before it may have changed it.</returns>
    private Sight StrikeOn(Sight left)
    {
        var purse = new Purse();
        for (var strokes = dice.Next(1, MostStrokes + 1); strokes > 0; strokes--)
        {
            // One that is still changing tells nothing.
            if (Here == left.Page)
                left = IsCalm ? Sight.Now()! : left with { Texts = [], Tabs = [] };
            Strike(Key.Enter);
            Pass(dice.NextSingle());
        }

        Settle();
        if (!IsOnBoard && purse.Loss() is { } loss)
            Fail($"strokes of Enter have cost {loss}");
        return left;
    }

    /// <summary>
    /// What she has opened on a page is still open when it reads anew where it stands, as after midnight. Its lists may have another
    /// order. If she has stayed there for a while, it has followed all that has changed meanwhile.
    /// </summary>
    private void ReadAgain()
    {
        Pass(ReadSeconds);
        Settle();
        if (!DayWatch.IsIdle() || OLUIPage.GetLastPage()!.gameObject!.GetBelow<SortOptionUI>() is not null)
            return;
        if (staysUntil is not null)
            Wait();
        if (!DayWatch.IsIdle())
            return;
        Listen(Here);
        var front = OLUIPage.GetLastPage()!;
        var (left, offered) = (Sight.Of(front), Offers(front));
        Note("the page reads anew");
        OLUIPage.ReadAgain();
        Settle();
        Pass(ReadSeconds);
        if (staysUntil is not null)
            Compare(OLUIPage.GetLastPage()!, left, offered);
        else if (left.Missing(Sight.Of(OLUIPage.GetLastPage()!), part: 3) is { } change)
            Fail($"once it has read anew, {change}");
    }

    /// <summary>
    /// Now and then twice, which is one click. What names no price takes nothing, unless it is the very thing that she uses or gives.
    /// </summary>
    private void Tap(Control control)
    {
        var isTwice = dice.Next(3) == 0;
        var isFree = control is not (Button { Price: not Payment.None } or Button { IsAnswer: true })
            && OLUIPage.GetLastPage() is not { type: UIType.PopUp };
        var purse = new Purse();
        var spot = ScreenQuery.VisibleRect(control.Box).Center;

        // Posters change and offers end by themselves, and hardly twice in the same moment.
        if (!isTwice)
            Click(isTwice: false);
        else if (TakesBack() && TakesBack())
            Fail("a click changes what is chosen or open, and a double click takes that back");

        if (isFree && paidOn != Here && !IsOnBoard && purse.Loss() is { } loss)
            Fail($"a click that names no price has cost {loss}");
        paidOn = isFree && paidOn != Here ? null : Here;

        bool TakesBack()
        {
            var (left, choices) = (Sight.Now()!, Choices());
            Click(isTwice: true);
            if (Here != left.Page || Choices() != choices || !Sight.Now()!.Texts.SetEquals(left.Texts)
                || ScreenQuery.Obstacle(control.Box) is not null)
                return false;
            Click(isTwice: false);
            return Here == left.Page && Choices() != choices && ScreenQuery.Obstacle(control.Box) is null;
        }

        void Click(bool isTwice)
        {
            var before = new Purse();
            for (var clicks = isTwice ? 2 : 1; clicks > 0; clicks--)
            {
                numbers.Read(Passed);
                Note(control.Node.Path);
                Tap(spot);
            }

            Settle();
            if (before.Paid() is > 1 and var paid && !numbers.Allow(paid) && !(isTwice && numbers.Allow(paid / 2)))
                Fail($"{paid} of something were paid, and no number on the screen was higher than {numbers.Most}");

            // A list appears cell by cell, and the second click has begun that anew.
            Pass(isTwice ? 2 * LookSeconds : LookSeconds);
        }
    }

    /// <summary>The buttons that work on that page, apart from lists, whose order may have changed.</summary>
    private static HashSet<string> Offers(OLUIPage page) =>
    [
        .. ScreenQuery.Controls().Where(box => box.Node.Get<Button>() is { Interactable: true }
                && box.Node.IsWithin(page.gameObject!) && !Sight.IsRestless(box.Node, page.gameObject!)
                && box.Node.GetAbove<LoopList>() is null && ScreenQuery.IsInReach(box))
            .Select(box => box.Node.Path),
    ];

    /// <summary>
    /// The controls that she sees, and which of them are chosen or on. The others in a list don't count: one that sways at its end comes
    /// and goes.
    /// </summary>
    private static string Choices() => string.Join('\n', ScreenQuery.Controls().Select(box => box.Node.Get<Control>()!)
        .Select(control => (control.Node, IsOn: control.Selected || control is CheckButton { IsOn: true }))
        .Where(control => control.IsOn || control.Node.GetAbove<LoopList>() is null)
        .Select(control => $"{control.Node.Path} {control.IsOn}"));

    /// <summary>Of a few controls within reach the one that was tapped least.</summary>
    private Control? Choose()
    {
        var controls = ScreenQuery.Controls().ToArray();
        dice.Shuffle(controls);
        var found = controls.Where(box => ScreenQuery.Obstacle(box) is null).Select(box => box.Node.Get<Control>()!)
            .Where(control => !LeadsOut(control) && !GoesOn(control)).Take(Curiosity)
            .MinBy(control => Taps.GetValueOrDefault(control.Node.Path));
        if (found is not null)
            Taps[found.Node.Path] = Taps.GetValueOrDefault(found.Node.Path) + 1;
        return found;
    }

    /// <summary>Refits that go on by themselves change and use up things that nobody has touched.</summary>
    private static bool GoesOn(Control control) => control.Node.Name == "btn_auto" && control.Node.GetAbove<RefitPanel>() is not null;

    private bool LeadsOut(Control control) => control.Node.Name == LogoutButton
        || (first != typeof(MainPage) && (control.Node.GetAbove<MenuBarView>() is not null
            || control.Node.Get<DoorButton>()?.feature == ButtonOpenType.Home
            || (way.Count == 0 && control is ReturnButton && OLUIPage.GetLastPage() is not { type: UIType.PopUp } && !IsInTowerWindow)));

    /// <summary>Where she is now, after she has left a page or has stayed there.</summary>
    /// <param name="by">What has led there; null for a key.</param>
    private void Arrive(Sight left, Means? by)
    {
        if (Here == left.Page)
            return;
        if (by is { IsReturn: true } && way is [.., var below] && below.Page == Here)
        {
            CheckReturn(left.Page);
            return;
        }

        if (IsOnWay() || HasLeftFirst())
            return;
        if (by is { IsRail: true } && way.Count > 0)
            way.RemoveRange(1, way.Count - 1);
        else if (!left.IsPassing)
            way.Add(left);

        Note($"on {Here?.Name}, {way.Count} pages from the first");
        Listen(left.Page);
        if (staysUntil is not null && by is not null && !by.Path.Contains(Notice))
            Stay(by);
        if (way.Count >= DeepestPage || (way.Count > 0 && dice.Next(2) == 0))
            GoBack();
    }

    /// <summary>Whether she has come to a page through which she went before, which cuts the way.</summary>
    private bool IsOnWay()
    {
        if (way.FindIndex(sight => sight.Page == Here) is not (>= 0 and var known))
            return false;
        way.RemoveRange(known, way.Count - known);
        return true;
    }

    /// <summary>A season that is over, or a door to somewhere else, has led her out. She goes on from there.</summary>
    private bool HasLeftFirst()
    {
        if (OLUIPage.Way.Any(visit => visit.Page == first))
            return false;
        first = Here;
        way.Clear();
        return true;
    }

    /// <summary>She stays on a page that she has just opened, and then opens it anew.</summary>
    /// <param name="door">What leads there.</param>
    private void Stay(Means door)
    {
        var page = Here;
        Wait();
        if (Here != page)
        {
            // It belonged to a season that is over.
            if (!IsOnWay() && !HasLeftFirst())
                Fail($"to stay has led from {page?.Name} to {Here?.Name}");
            return;
        }

        var (stayed, offered) = (Sight.Now()!, Offers(Sight.Front!));
        var below = way[^1];
        var steps = GoBack();
        if (ScreenQuery.Controls().FirstOrDefault(box => box.Node.Path == door.Path && CellOf(box.Node).SetEquals(door.Cell)
                && ScreenQuery.Obstacle(box) is null) is not { } found)
            return;
        Tap(found.Node.Get<Control>()!);
        if (Here == below.Page || IsOnWay())
            return;
        way.Add(below);

        // A page that takes several steps to leave has gone back to its front meanwhile.
        if (Here != page || steps > 1)
            return;
        Pass(ReadSeconds);
        Compare(Sight.Front!, stayed, offered);
    }

    /// <summary>What the cell of a list reads in which that lies. Tomorrow another may have its place, and lead elsewhere.</summary>
    private static HashSet<string> CellOf(Node control) =>
        control.GetAbove<LoopList>()?.cells.FirstOrDefault(control.IsWithin) is { } cell ? [.. Sight.TextsOf(cell)] : [];

    private void Wait()
    {
        var now = DataCenter.Data.ServerLocalTime;
        Step(FormattableString.Invariant($"later {(staysUntil!(now) - now).TotalHours}"));
        Pass(TurnSeconds);
        Settle();

        // What the pages below read may have changed as well.
        for (var place = 0; place < way.Count; place++)
            way[place] = way[place] with { Texts = [] };
    }

    private void Compare(OLUIPage opened, Sight stayed, HashSet<string> offered)
    {
        var offers = Offers(opened);
        if (Sight.Of(opened).Missing(stayed) is { } change)
            Fail($"opened anew on {DataCenter.Data.ServerLocalTime:MMMM d, H:mm}, {change}");
        if (!offers.SetEquals(offered))
            Fail($"opened anew on {DataCenter.Data.ServerLocalTime:MMMM d, H:mm}, {opened.name} offers "
                + $"[{string.Join(" | ", offers.Except(offered))}] and no longer [{string.Join(" | ", offered.Except(offers))}]");
    }

    /// <summary>Strikes Esc until this page is gone. It must lead to the page before it, as she has left that.</summary>
    /// <param name="overSeveral">Keys have led her here, perhaps through other pages, which she goes back through.</param>
    /// <returns>How many strokes it took.</returns>
    private int GoBack(bool overSeveral = false)
    {
        var (from, goal, steps, vain) = (Here, way[^1].Page, 0, 0);
        for (; Here == from || (overSeveral && Here != goal && Here != typeof(MainPage)); steps++)
        {
            if (vain == MostSteps)
                Fail($"Esc doesn't leave [{Tour.OpenPages()}], which reads [{string.Join(" | ", ScreenQuery.Texts())}]");
            var shown = Sight.Now();
            Strike(Key.Escape);
            Settle();

            // Of ten new pilots, each takes her time.
            vain = shown!.Texts.SetEquals(Sight.Now()!.Texts) ? vain + 1 : 0;

            // The hangar can't be left while a mecha lacks a piece.
            if (steps == MostSteps / 2 && Here == typeof(GaragePage))
                DataCenter.Data.WidgetGroup.Keys.ToList().ForEach(mecha => ServerManager.AutoEquip(mecha));

            // Some pages ask first, and Esc would answer that she stays.
            if (steps > 0 && Here == from && OLUIPage.GetLastPage() is GeneralAlertPage)
                hand.TapAny(["Btn01", "Btn00"]);
            Settle();
        }

        CheckReturn(from);
        return steps;
    }

    private void CheckReturn(Type? from)
    {
        Pass(ReadSeconds);
        Settle();
        var expected = way[^1];
        way.RemoveAt(way.Count - 1);
        if (Here != expected.Page && (IsOver(expected.Page) || IsOver(first!)) && (IsOnWay() || HasLeftFirst()))
            return;

        // A map on which she leaves her squads leads home, which begins anew.
        if (from == typeof(MapInfoPage) && HeldRun.Stage is not null && Here == typeof(MainPage))
        {
            _ = IsOnWay() || HasLeftFirst();
            return;
        }

        if (expected.Missing(Sight.Now()) is { } change)
            Fail($"back from {from?.Name} to [{Tour.OpenPages()}], {change}");
        Listen(from);
    }

    /// <summary>What she has come from must not leave its music behind on a page that has its own.</summary>
    private void Listen(Type? from)
    {
        var heard = Game.instance.criManager.CurrentMusic;
        OLUIPage.GetTopPage()?.PlayBGM();
        if (Game.instance.criManager.CurrentMusic != heard)
            Fail($"after {from?.Name}, {Here?.Name} plays {heard?.cueSheet}");
    }

    /// <summary>It belonged to a season that has ended meanwhile, and its windows and hangars have gone with it.</summary>
    private static bool IsOver(Type page) =>
        Doors.Before(OLUIPage.PageOf(page)) is { Event: not ActivityType.None } door && !door.IsInSeason(out _);

    /// <summary>Until she is on a page that takes input. A battle, a scene and a film on the way are left.</summary>
    private void Settle()
    {
        var fighter = hand.Fighter;
        Pass(LookSeconds);
        for (var start = Passed; !IsCalm;)
        {
            if (Passed > start + (Game.battle is null && !IsInScene ? DeafSeconds : BattleSeconds))
                Fail($"nothing can be tapped on [{Tour.OpenPages()}], which reads [{string.Join(" | ", ScreenQuery.Texts())}]");
            if (Sight.Front is null or BattleEndPage || IsInScene)
            {
                // There is no retreat from the first fight of all.
                var mustWin = Battle.instance?.sortie.Stage.ID == GameTools.firstStageIndex;
                if (mustWin)
                    hand.Fighter ??= Hands.Named("Playing");
                if (Sight.Front is BattleEndPage || (mustWin && OLUIPage.GetUIPage<BattleGameStopPage>() is not null))
                    Strike(Key.Escape);
                else if (!mustWin && Game.battle is { levelController.levelStatus: LevelStatus.Running }
                    && OLUIPage.GetUIPage<BattleGameStopPage>() is null)
                    Strike(Key.P);
                hand.TapAny(WayOut);
            }

            Pass(LookSeconds);
        }

        hand.Fighter = fighter;
    }

    /// <param name="Path">Of the control that she has tapped.</param>
    /// <param name="Cell">What is read beside it, if it lies in a list.</param>
    /// <param name="IsRail">It begins a new way from home.</param>
    /// <param name="IsReturn">It leads back, as Esc does.</param>
    private sealed record Means(string Path, HashSet<string> Cell, bool IsRail, bool IsReturn);
}
