/*
 * Checks the window of the hangar in which a piece is strengthened up to its limit and then built
 * on to by feeding it others. OpenGrowth shows the hangar and opens the window for a given piece.
 * From there loopState tells what the window is doing: a ChoosingState while a piece is picked and
 * strengthened, a FeedingState while material is picked for it. Several tests leave the window for
 * other pages and come back, since the piece being built on to has to survive that and must not be
 * offered for dismantling meanwhile. The last two leave the window aside and check that the
 * materials can be had.
 */
using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public sealed class GrowthWindowTests : CampaignTest
{
    /// <summary>
    /// Launcher and Legs are kinds, and several pieces can share one. The tests therefore find a
    /// piece by its kind and afterwards compare by Id.
    /// </summary>
    private const int Launcher = 30041, Legs = 30043, Gold = 1001, Mission = 10111;

    /// <summary>What is fed may come from another place; afterwards the list is where the player had found her piece.</summary>
    [Fact]
    public void A_piece_is_strengthened_to_its_limit_and_then_the_same_place_builds_on_to_it()
    {
        OpenFeature("装备强化");
        WinStoryUpTo(Boss);
        // Building on opens with progress, so the mission is repeated until the hangar reports it
        // open, however many wins that takes.
        while (!GarageUI.CheckRemouldEnable())
            Win(Mission);
        // Enough gold that no hold below ends early for lack of it.
        Give(Gold, 200_000);
        // Two of the same kind: one is strengthened, and the other serves to look away from it.
        Give(Launcher, 2, WidgetQualityType.R);
        Give(Legs, 1, WidgetQualityType.R);
        var window = OpenGrowth(Model.Widgets.Values.First(piece => piece.WidgetConfigId == Launcher));
        var choice = (ChoosingState)window.loopState;
        // Building on is offered only at the limit, and this piece is still at level 0.
        Assert.False(choice.btn_gaizao.Node.Active);

        var limit = DataTools.GetWidgetMainProperty(window.selectWidget!)!.IntensifyMax;
        Tap("btn_startHeresyInherit");
        // The question names the price of the whole way to the limit. It is answered with no, as
        // the loop below starts from level 0.
        var price = HoldStrengthening.GoldFor(window.selectWidget!, limit);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains($"{price:N0}"));
        Tap("Btn02");

        // One hold of four seconds brings five levels, and the last one stops at the limit. With a
        // limit of 12 the levels would be 5, 10 and 12. A hold that brought nothing would fail the
        // check and so end the loop.
        for (var level = 0; level < limit; level = window.selectWidget!.StrengthLevel)
        {
            Hand.Press(World.Find("btn_upgrade")!);
            Seconds(4);
            Hand.Release();
            Settle();
            Assert.Equal(Math.Min(limit, level + 5), window.selectWidget!.StrengthLevel);
        }

        // She looks at another one, and comes back.
        var piece = window.selectWidget!;
        // Last finds the second launcher, as the first one was opened above.
        var other = Model.Widgets.Values.Last(other => other.WidgetConfigId == Launcher);
        foreach (var (looked, level) in new[] { (other, 0), (piece, limit) })
        {
            Hand.Tap(window.looplist.Seek(looked)!);
            Settle();
            Assert.Equal((looked.Id, level), (window.selectWidget!.Id, window.selectWidget.StrengthLevel));
        }

        // At the limit one button takes the place of the other.
        Assert.Equal((false, true), (choice.btn_upgrade.Node.Active, choice.btn_gaizao.Node.Active));

        // An SR piece isn't used up without a question, and bears the star that shows what the question is about.
        Give(Launcher, 1, WidgetQualityType.SR);
        Tap("btn_gaizao");
        var precious = Model.Widgets.Values.First(other => other.QualityType == WidgetQualityType.SR && other.WidgetGroupId == "");
        Assert.True(window.looplist.Seek(precious)!.Find("precious")!.Active);
        // From here on loopState is a different object from choice, which belongs to the state
        // before.
        window.loopState.Choose(precious);
        Tap("btn_tunshi");
        Assert.Contains("裡面有貴重的裝備：[SR] \n用掉以後拿不回來。還是要用嗎？", ScreenQuery.Texts());
        // This is the answer no, so the piece must still be in the stores.
        Tap("Btn02");
        Assert.Contains(precious.Id, Model.Widgets.Keys);

        var places = window.Node.GetBelow<ToggleGroupHandler>()!;
        // While feeding, the player looks for material under legs. Stepping back has to restore
        // the place of the piece as well as the piece itself.
        places.Click((int)EquipType.Leg);
        Settle();
        window.StepBack();
        Settle();
        Assert.Equal(((int)EquipType.Weapon, piece.Id), (places.CurrentIndex, window.selectWidget!.Id));

        // Under another place one of its own pieces is chosen, so that nobody pays for the wrong one.
        places.Click((int)EquipType.Leg);
        Settle();
        Assert.Equal(Legs, window.selectWidget!.WidgetConfigId);
        places.Click((int)EquipType.Weapon);
        Settle();
        Assert.Equal(piece.Id, window.selectWidget!.Id);
    }

    /// <summary>The server would refuse it, and she would have said yes for nothing.</summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void A_piece_that_the_team_has_to_keep_is_not_handed_over(int pieces, bool isSpare)
    {
        Give(Legs, pieces, WidgetQualityType.R);
        // ToList fixes the set before the loop below removes other pieces from the same
        // dictionary.
        var legs = Model.Widgets.Values.Where(piece => piece.WidgetConfigId == Legs).ToList();
        // With everything else gone, the number of legs alone decides what can be spared.
        foreach (var other in Model.Widgets.Values.Except(legs).ToList())
            Model.Widgets.Remove(other.Id);
        // At its limit the first piece can be built on to, which opens the choice of material.
        legs[0].StrengthLevel = ChoosingState.LimitOf(legs[0]);
        legs[1].HeresyBreakLevel = 3;
        var window = OpenGrowth(legs[0]);
        Tap("btn_startHeresyInherit");
        Hand.Tap(window.looplist.Seek(legs[1])!);
        Settle();
        // Feeding one of two would leave a single pair of legs, so the choice is refused with a
        // reason. Of three, two remain, and the piece is accepted.
        Assert.Equal((isSpare, !isSpare), (window.loopState.IsChosen(legs[1]), ScreenQuery.Texts().Contains(DataTools.LastPieceReason)));
    }

    /// <summary>The stores hold stronger pieces, and other pilots wear some.</summary>
    [Fact]
    public void It_opens_with_what_the_mecha_that_she_looks_at_wears_and_keeps_what_she_then_chooses()
    {
        OpenFeature("装备强化");
        // The level is raised directly here, as this test needs no story that goes with it.
        while (!GarageUI.CheckRemouldEnable())
            Model.User.Level++;
        // The launchers are of higher quality than the legs and stay in the stores, so a window
        // that opened with the best piece would show one of them.
        Give(Launcher, 2, WidgetQualityType.SR);
        Give(Legs, 1, WidgetQualityType.R);
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        var legs = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Legs);
        // The legs go to the pilot whom the hangar is showing, whoever that is.
        Do(ServerManager.ChangeWidget(Model.Girls[hangar.GetRoleId()].WidgetGroupId, legs.Id, (int)WidgetType.Legs));
        Tap("btn_remould");
        var window = hangar.FindWindow<GarageHeresyWin>()!;
        Assert.Equal(legs.Id, window.selectWidget?.Id);

        window.Node.GetBelow<ToggleGroupHandler>()!.Click((int)EquipType.Weapon);
        Settle();
        var second = Model.Widgets.Values.Last(piece => piece.WidgetConfigId == Launcher);
        window.loopState.Choose(second);
        // Each tap turns the order of the list around. After two of them both orders have been
        // seen, and the choice must have held in both.
        Tap("direction");
        Assert.Equal(second.Id, window.selectWidget?.Id);
        Tap("direction");
        Assert.Equal(second.Id, window.selectWidget?.Id);
    }

    /// <summary>A battle, from which its material may come, destroys all views.</summary>
    [Fact]
    public void The_house_is_open_again_after_a_battle()
    {
        Give(Launcher, 1, WidgetQualityType.R);
        Give(Legs, 1, WidgetQualityType.R);
        var legs = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Legs);
        OpenGrowth(legs);
        OLUIPage.ShowPage<WeekActivityPage>();
        Until(IsShown<WeekActivityPage>);
        // Stands for the battle: the views are gone, while the way back must still be known.
        OLUIPage.DestroyAllPage();
        OLUIPage.ShowPage<WeekActivityPage>();
        Until(IsShown<WeekActivityPage>);
        // The hangar has to be built anew here, with its window and the piece that was in it.
        OLUIPage.GoBack();
        Until(IsShown<GaragePage>);
        Assert.Equal(legs.Id, OLUIPage.GetUIPage<GaragePage>()!.ui.FindWindow<GarageHeresyWin>()?.selectWidget?.Id);
    }

    /// <summary>She left the storey for its material, and found some where pieces are taken apart or sold.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_built_on_to_is_not_taken_apart_for_its_own_material(bool isGone)
    {
        Give(Launcher, 1, WidgetQualityType.R);
        Give(Legs, 1, WidgetQualityType.R);
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Launcher);
        piece.StrengthLevel = ChoosingState.LimitOf(piece);
        var window = OpenGrowth(piece);
        // Before the building begins the piece may be dismantled like others, so its absence
        // further down is due to the building alone.
        Assert.Contains(piece, DismantleChoice.Candidates());
        Tap("btn_gaizao");
        Assert.IsType<FeedingState>(window.loopState);

        OLUIPage.ShowPage<RecruitWidgetPage>(RecruitWidgetUI.DismantleTab);
        Until(IsShown<RecruitWidgetPage>);
        Settle();
        // Kinds are enough for the comparison, since one launcher and one pair of legs were given.
        var offered = DismantleChoice.Candidates().ConvertAll(other => other.WidgetConfigId);
        Assert.Equal((false, true), (offered.Contains(Launcher), offered.Contains(Legs)));
        // Goes straight to the server, past the list that holds the piece back, as if it had been
        // lost elsewhere.
        if (isGone)
            Do(ServerManager.WidgetResolve([piece.Id]));
        OLUIPage.GoBack();
        Until(IsShown<GaragePage>);
        Settle();
        // If the piece is still there, the window returns to feeding it. If it is gone, the window
        // must fall back to choosing and not hold on to it.
        Assert.Equal((!isGone, !isGone), (window.loopState is FeedingState, window.selectWidget?.Id == piece.Id));

        // Leaving for the main page gives up the building, and the piece may be dismantled again.
        OLUIPage.ShowPage<MainPage>();
        Until(IsShown<MainPage>);
        Assert.Equal(!isGone, DismantleChoice.Candidates().Exists(other => other.Id == piece.Id));
    }

    /// <summary>
    /// The piece is written straight to the highest storey, where nothing more can be built on. Its
    /// strength is still at the start, so that button has to remain.
    /// </summary>
    [Fact]
    public void A_piece_that_is_built_to_the_top_can_still_be_strengthened()
    {
        Give(Launcher, 1, WidgetQualityType.R);
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == Launcher);
        (piece.QualityType, piece.QualityUpTimes, piece.HeresyBreakLevel) = (WidgetQualityType.SR, 1, PieceGrowth.Storeys);
        var choice = (ChoosingState)OpenGrowth(piece).loopState;
        Assert.True(choice.btn_upgrade.Node.Active);

        // The one attribute that a plain piece has may be one that cannot be refitted.
        piece.DeputyAttributes.RemoveAll(_ => true);
        // With the level at which refitting opens, the answer is about the piece and not about the
        // player's level.
        Model.User.Level = DataTools.GetSystemId("PropertyRefineUnlock");
        choice.btn_showAttribu.Press();
        Settle();
        Assert.Contains("這件還沒有能調的詞條", ScreenQuery.Texts());
    }

    /// <summary>On Sundays all lines are open, and one of them hands out a little of everything.</summary>
    [Theory]
    [InlineData(2026, "鐵皮日")]
    [InlineData(2027, "採光罩日")]
    [InlineData(2026, "補發日", DayOfWeek.Monday)]
    [InlineData(2027, null, DayOfWeek.Thursday)]
    public void Whoever_goes_for_a_material_comes_to_where_it_is_handed_out(int material, string? line, DayOfWeek? usedUp = null)
    {
        Calendar.Now = new(2030, 1, 13, 12, 0, 0, TimeSpan.FromHours(8));
        // The client learns the new time from an answer of the server, so one has to be fetched
        // after the clock is set.
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        foreach (var feature in new[] { ButtonOpenType.SupplyPreparation, ButtonOpenType.Develop })
            DatasManager.Get<OpenFunctionData>((int)feature)!.OpenCondition = 3;
        Model.Stages[20107] = new() { Id = 20107, CompleteCount = 1 };
        // Two uses exhaust the line of that day. The iron of 2026 is then still handed out by the
        // line that gives a little of everything; for 2027 no line is left, and the way leads to
        // the recruiting page.
        if (usedUp is { } day)
            Model.User.DailyStage[(int)day] = new() { UsedCount = 2 };

        var need = Game.Load<Template>("StoreyMaterial")!.Spawn<StoreyMaterial>(OLUIRoot.Create().normalRoot);
        // The amount is far more than the player owns, so that the material counts as lacking.
        need.Show(new(material, 9999));
        need.Node.FindDeep("btn_get")!.Get<Button>()!.Press();
        Settle();
        Assert.Equal((line is not null, line is null), (IsShown<WeekActivityPage>(), IsShown<RecruitWidgetPage>()));
        // Where no line fits, the label does not exist, and the null of the missing node equals
        // the null expected.
        Assert.Equal(line, World.Find("weekActivityDay/stageName")?.Get<Label>()!.Text);
    }

    /// <summary>
    /// Reads the tables alone, without a page. A material that growth demands and nothing provides
    /// would leave the player stuck.
    /// </summary>
    [Fact]
    public void Whatever_growth_takes_is_sold_or_found_somewhere()
    {
        // A good counts only if it is displayed and its shop is open in the present state of the
        // campaign.
        var sold = DatasManager.Gets<ShopData>().Where(good => good.IfDisplay && DataTools.JudgeShopDataOpen(good))
            .Select(good => good.ItemID);
        var found = DatasManager.Gets<DropData>().SelectMany(drop => Goods.In(drop.Always).Concat(Goods.In(drop.Later)));
        var had = sold.Concat(found.Select(goods => goods.Id)).Append(Gold).ToHashSet();

        // These are keys of the settings table and have to match it letter by letter. Of each
        // setting just the first entry is an item that is taken.
        string[] settings = ["RefineExpend", "PropertyRefineNum", "PerfcetAdvance"];
        var taken = DatasManager.Gets<HeresyBreakData>().SelectMany(end => Goods.In(end.BreakItem))
            .Concat(DatasManager.Gets<RecruitData>().SelectMany(order => Goods.In(order.RecruitNeed)))
            .Concat(settings.Select(key => Goods.In(DataTools.GetSystemDatas<int>(key)).First()))
            .Select(goods => goods.Id).Distinct();
        Assert.All(taken, item => Assert.Contains(item, had));
    }

    /// <summary>
    /// The hangar must be shown and settled before the window can be opened on it. The window
    /// starts with the given piece chosen.
    /// </summary>
    private GarageHeresyWin OpenGrowth(ProtoWidget piece)
    {
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        hangar.ShowHeresyWindow(piece);
        Settle();
        return hangar.FindWindow<GarageHeresyWin>()!;
    }
}
