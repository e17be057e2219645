/*
 * Plays through the hangar page and checks who stands in which team, what the automatic formations
 * propose, how the list of pilots behaves and where a pilot with a missing piece is brought
 * forward. A typical test shapes the campaign with Enlist, OpenFeature or direct writes to Model,
 * shows the page with Open, acts on it and lets game time pass before it asserts. Hangar and
 * PowerShown look up the live page at each use, so they need Open to have returned. The tests on
 * proposed formations and on quick teams do without the page and ask the rules directly.
 */
using System.Globalization;
using Tideward.Battles.Weapons;
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public class GarageTests : CampaignTest
{
    /// <summary>
    /// These ids are keys of Model.Girls, and Enlist derives its items from them. Mio and Sable
    /// stand in the first two places of team 1 without being enlisted.
    /// </summary>
    private const int Mio = 12, Sable = 13, Ruby = 14, Wren = 15, Oda = 21, Tamsin = 24, Yun = 27;

    private static GarageUI Hangar => OLUIPage.GetUIPage<GaragePage>()!.ui;

    private static string PowerShown => World.Find("battlePoint")!.Get<Label>()!.Text;

    [Fact]
    public void Each_pick_changes_places_and_the_last_of_the_first_team_stays()
    {
        // The feature has to be open before the steps below can send anybody to team 2.
        OpenFeature("第二小队");
        // The first two recruits take the two free places in the order in which they come. Oda
        // finds the team full at four and stays outside, which the fifth step relies on.
        Enlist(Wren, Ruby, Oda);
        Open();
        AssertTeams([Mio, Sable, Wren, Ruby], []);
        Assert.Equal($"{new[] { Mio, Sable, Wren, Ruby }.Sum(pilot => MechaOf(pilot).BattlePower):N0}", PowerShown);

        (int Team, int Pilot, int Bay, int[] First, int[] Second, bool LeavesGap)[] steps =
        [
            (2, Wren, 0, [Mio, Sable, Ruby], [Wren], true),
            (1, Wren, 1, [Mio, Wren, Ruby], [Sable], false),
            (1, Mio, 2, [Ruby, Wren, Mio], [Sable], false),
            (2, Sable, TeamBays.TakeOut, [Ruby, Wren, Mio], [], false),
            (1, Oda, 1, [Ruby, Oda, Mio], [], false),
            (2, Ruby, 0, [Oda, Mio], [Ruby], true),
            (2, Oda, 1, [Mio], [Ruby, Oda], true),
            (2, Mio, 2, [Mio], [Ruby, Oda], false),
            (1, Mio, TeamBays.TakeOut, [Mio], [Ruby, Oda], false),
        ];
        // The steps build on each other, so their order matters. Wren's move to team 2 leaves a
        // gap and Ruby moves up; sent back to bay 1, Wren changes places with Sable, who goes to
        // team 2. Mio and Ruby then swap within team 1, and Oda, who is in no team, pushes Wren
        // out altogether. In the last two steps Mio is alone in team 1, so both the move and the
        // removal leave everything as it was.
        foreach (var (team, pilot, bay, first, second, leavesGap) in steps)
        {
            // Embattle is told a pilot and a bay but no team, so the team that is meant has to be
            // on show first.
            ShowTeam(team);
            var isDone = false;
            Hangar.Run(Hangar.Embattle(pilot, bay, () => isDone = true));
            Seconds(0.6f);
            AssertTeams(first, second);
            var name = DatasManager.Get<GirlData>(pilot)!.Name;
            // The message is expected just where a pilot leaves team 1 for a free bay of team 2.
            // An exchange, as in the second step, fills her place at once.
            Assert.Equal(leavesGap, ScreenQuery.Texts().Contains($"{name}過來了，1 隊空了一個位子。"));
            // The message has to be gone before the next step. Wren moves in both of the first two
            // steps, and the second expects no message with her name.
            if (leavesGap)
                Seconds(3);
            // Where the callback has not run yet, an alert is still waiting for its answer and
            // would stand in the way of the next step.
            if (!isDone)
                AnswerAlert("確定");
        }

        // Team 1 is on show and holds Mio alone, so the sum shown has shrunk to the power of her
        // mecha.
        Seconds(1.5f);
        Assert.Equal($"{MechaOf(Mio).BattlePower}", PowerShown);
    }

    /// <summary>
    /// Line-ups handed over in InitData are changed on the page alone. Sable moves from team 2 to
    /// bay 1 of team 1 and Wren takes her place there, while DataCenter still reports the player's
    /// own team 1 as it was.
    /// </summary>
    [Fact]
    public void Teams_of_one_occasion_stay_on_the_page()
    {
        Enlist(Wren, Ruby);
        Open(new GaragePage.InitData
        {
            state = GaragePage.Purpose.Readiness,
            teamCount = 2,
            girlIndices = new() { [1] = [Mio, Wren], [2] = [Sable] },
        });
        Assert.Equal((true, false), (Hangar.isMapMode, MenuBar.enabled));
        Hangar.Run(Hangar.Embattle(Sable, 1, () => { }));
        Frames(2);
        Assert.Equal([Mio, Sable], Hangar.GetBattleGirls()[1]);
        Assert.Equal([Wren], Hangar.GetBattleGirls()[2]);
        Assert.Equal([Mio, Sable, Wren, Ruby], DataCenter.GetBattleGroupByIndex(1));
    }

    /// <summary>
    /// Two memberships are told apart here: the player's own teams, which don't bind a pilot, and
    /// the teams of this occasion, which do.
    /// </summary>
    [Fact]
    public void A_formation_for_one_occasion_takes_the_strongest_from_any_of_her_own_teams()
    {
        OpenFeature("小队自动配置");
        // Ruby joins team 1 by being enlisted. The direct write that follows puts her into the
        // player's own second team and makes her stronger than anybody else.
        Enlist(Wren, Ruby);
        (MechaOf(Ruby).BattleGroupId, MechaOf(Ruby).BattlePower) = (2, 1_000_000);
        Open(new GaragePage.InitData
        {
            state = GaragePage.Purpose.Readiness,
            teamCount = 2,
            girlIndices = new() { [1] = [Mio], [2] = [Sable] },
        });
        Tap("btn_autoConfig");
        Tap("confirm");
        Seconds(1);
        // Ruby comes first although her own team is the second. Sable is left out because she
        // already stands in team 2 of this occasion.
        Assert.Equal((Ruby, false), (Hangar.GetBattleGirls()[1][0], Hangar.GetBattleGirls()[1].Contains(Sable)));
    }

    /// <summary>The client believes in a second pilot whom the server does not know.</summary>
    [Fact]
    public void A_refusal_of_the_server_leaves_the_list_open_and_the_team_as_it_was()
    {
        Open();
        // The server takes Sable out. The next line writes her back into the client's copy, so the
        // client counts two pilots where the server has Mio alone.
        Do(ServerManager.Embattle(Sable, 1, TeamBays.TakeOut));
        Model.BattleGroup[1].WidgetGroups = [MechaOf(Mio).Id, MechaOf(Sable).Id, "", ""];
        Hangar.RefreshTeam(0);
        Hangar.ShowWidgetGroupWindow(0);
        Seconds(0.6f);
        var list = Hangar.FindWindow<GarageWidgetGroupWin>()!;
        // This asks to take out Mio. The client lets it pass, as it believes that Sable would
        // remain, and the server refuses to empty the first team.
        list.cancelButton.Press();
        AnswerAlert("確定");
        // After the refusal the pointer must work again, or the player could not even close the
        // list.
        Assert.Equal((true, true, Mio), (list.IsOpen, Pointer.Enabled, Hangar.GetRoleId()));
        list.btn_close.Press();
        Seconds(0.5f);
        Assert.Null(Hangar.GetCurrentPanelType());
    }

    [Fact]
    public void A_formation_takes_the_strongest_of_each_profession_and_leaves_out_who_is_away()
    {
        Enlist(Wren, Ruby, Oda, Tamsin, Yun);
        // The place in this row gives the power, from Yun with 1000 up to Tamsin with 1006, so the
        // expected order can be read off from right to left.
        foreach (var (place, pilot) in new[] { Yun, Mio, Ruby, Oda, Sable, Wren, Tamsin }.Index())
            MechaOf(pilot).BattlePower = 1000 + place;
        var wall = DatasManager.Get<FormationData>(2)!;
        var strongest = DatasManager.Get<FormationData>(Formations.Strongest)!;
        // By power alone Sable (1004) would come before Oda (1003). This formation asks for
        // certain professions and passes her over, while the strongest one takes her.
        Assert.Equal([Tamsin, Wren, Oda, Ruby], Proposed(wall));
        Assert.Equal([Tamsin, Wren, Sable, Oda], Proposed(strongest));

        // Tamsin is away on an expedition and Ruby has a place in a room, so neither is free. Mio
        // moves up to fourth place.
        MechaOf(Tamsin).IsExpedition = true;
        Model.Girls[Ruby].RoomPos = 1;
        Assert.Equal([Wren, Sable, Oda, Mio], Proposed(strongest));
        // A mecha that lacks a piece is not proposed, however strong its pilot is.
        MechaOf(Wren).Widgets.Remove(WidgetType.Back);
        Assert.DoesNotContain(Wren, Proposed(strongest));
        // Oda's piece is entered for Wren as well, just to make her mecha complete again for the
        // last check.
        MechaOf(Wren).Widgets[WidgetType.Back] = MechaOf(Oda).Widgets[WidgetType.Back];

        // A zero is an empty place. Whoever is in the team already is kept and comes first, here
        // Oda from the second place; the rest is filled up by power.
        Dictionary<int, ProtoRoleBattleGroup> teams = new() { [2] = new() { BattleGroupId = 2, Girls = [0, Oda, 0, 0] } };
        Formations.FillTeam(teams);
        Assert.Equal([Oda, Wren, Sable, Mio], teams[2].Girls);

        // The free mechas are gathered anew at each call, so the changes to Model between the
        // calls take effect.
        static IEnumerable<int> Proposed(FormationData row) =>
            Formations.Propose(row, Model.WidgetGroup.Values.Where(Formations.IsFree)).Select(mecha => mecha.GirlId);
    }

    /// <summary>
    /// The power of the proposed team appears in the same label as that of the present one. That is
    /// why the present value is read before the window opens.
    /// </summary>
    [Fact]
    public void A_proposed_team_is_compared_with_the_one_that_stands_there()
    {
        OpenFeature("小队自动配置");
        Enlist(Wren, Ruby, Oda, Tamsin);
        Open();
        var own = Power();
        Tap("btn_autoConfig");
        foreach (var formation in new[] { 2, 5, 3 })
        {
            Tap($"Formation{formation}");
            var gain = Power() - own;
            // The text depends on the sign of the difference, and a difference of zero would fit
            // neither form. A gain of 1200 reads "▲ +1,200", a loss of 350 reads "▼ −350".
            Assert.NotEqual(0, gain);
            Assert.Contains(gain > 0 ? $"▲ +{gain:N0}" : $"▼ −{-gain:N0}", ScreenQuery.Texts());
        }

        // The first asks for nobody, and says whom it has found.
        Assert.Empty(IconsOfStrongest());
        Tap("Formation1");
        Assert.Equal(DataCenter.TeamPlaces, IconsOfStrongest().Count());

        static IEnumerable<IconSwitcher> IconsOfStrongest() => World.Find("Formation1")!.GetAllBelow<IconSwitcher>();

        // The label groups its digits, as in "12,345", which int.Parse accepts only with
        // AllowThousands and a culture whose separator is the comma.
        static int Power() => int.Parse(PowerShown, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);
    }

    /// <summary>Meanwhile the hall shows half of one team and half of the other.</summary>
    [Fact]
    public void Nothing_opens_while_one_team_makes_room_for_another()
    {
        OpenFeature("第二小队");
        OpenFeature("小队自动配置");
        Enlist(Wren, Ruby, Oda, Tamsin);
        Open();
        World.Find("btn_team2")!.Get<Button>()!.Press();
        // A tenth of a second is long enough for the change of teams to begin and too short for it
        // to end, so the tap falls in between.
        Seconds(0.1f);
        Hand.Tap(World.Find("btn_autoConfig")!);
        Seconds(1);
        Assert.Equal((2, null), (Hangar.currentActiveTeam, Hangar.GetCurrentPanelType()));
    }

    /// <summary>
    /// The saved line-up holds two teams but the new one has room for one, so Wren belongs to no
    /// team. Mio has no hit points left and is dropped, which leaves Sable alone.
    /// </summary>
    [Fact]
    public void A_pilot_who_is_down_joins_no_quick_team()
    {
        Enlist(Wren, Ruby, Oda);
        QuickFormationTools.SaveQFGirlBattleInfo(
            new() { [1] = new() { BattleGroupId = 1, Girls = [Mio, Sable] }, [2] = new() { BattleGroupId = 2, Girls = [Wren] } },
            new() { [Mio] = new() { Hp = 0 } }, maxGroupNum: 1);
        var lineUp = new QuickLineUp(teamCount: 1, banned: [ProfessionType.Guardian]);
        Assert.Equal([Sable], lineUp.Teams[1].Girls);
        Assert.Equal((0, false, true), (lineUp.TeamOf(Wren), lineUp.IsAllowed(Ruby), QuickLineUp.IsDown(Mio)));
        // The check itself fills the team: each call of Join adds a pilot. With Sable and these
        // three it has four, and Yun is turned away.
        Assert.All([Wren, Oda, Tamsin], pilot => Assert.True(lineUp.Join(1, pilot)));
        Assert.False(lineUp.Join(1, Yun));
    }

    [Fact]
    public void The_pieces_can_be_looked_at_before_the_whole_team_stands_there()
    {
        Enlist(Wren, Ruby);
        // The callback switches to the pieces as soon as the page allows it, while the mechas may
        // still be on their way. Stepping back must then show all four with their pilots.
        OLUIPage.ShowPage<GaragePage>(callback: () => Hangar.SwitchEquipBar(null));
        Until(IsShown<GaragePage>);
        Seconds(0.5f);
        Hangar.StepBack();
        Seconds(0.5f);
        Assert.Equal(4, Hangar.Node.GetAllBelow<UIPlayEquipManage>().Count(mecha => mecha.pilot is not null));
    }

    /// <summary>Both buttons stay in sight beside the list.</summary>
    [Fact]
    public void The_way_back_from_the_list_of_drivers_leads_to_the_pieces_also_if_it_was_called_twice()
    {
        Open();
        Hangar.SwitchEquipBar(null);
        Seconds(0.5f);
        var card = Hangar.garageRoleInfo;
        // The second tap on the same button is the point: it must not add a second step to the way
        // back.
        foreach (var button in new[] { card.btn_pilot, card.btn_pilot, card.btn_completion })
        {
            Hand.Tap(button.Node);
            Seconds(1);
        }

        Assert.Equal((true, typeof(GarageEquipBar)), (Hangar.showEquip, Hangar.GetCurrentPanelType()));
    }

    [Fact]
    public void The_list_of_pilots_can_be_narrowed_to_a_profession()
    {
        Enlist(Wren, Ruby, Oda);
        Open();
        Hangar.ShowWidgetGroupWindow(0);
        Seconds(0.6f);
        var list = Hangar.FindWindow<GarageWidgetGroupWin>()!;
        var profession = DatasManager.Get<GirlData>(Mio)!.ProfessionType;
        var words = list.GetCellByGirlId(Mio)!.GetAllBelow<Label>().Select(static label => label.Text).ToList();
        Assert.Contains(DatasManager.DataUtils.GetEnumString(profession), words);
        Assert.Contains(DatasManager.DataUtils.GetEnumString(DataTools.GetProfessionDistance(profession)), words);
        // The toggles run one ahead of the enum, so a profession with the value 2 is found at
        // index 3.
        list.Node.GetBelow<ToggleGroupHandler>()!.Click((int)DatasManager.Get<GirlData>(Oda)!.ProfessionType + 1);
        Seconds(0.6f);
        // This needs Mio and Oda to be of different professions.
        Assert.Equal((false, true), (list.GetCellByGirlId(Mio) is not null, list.GetCellByGirlId(Oda) is not null));

        // Who fills four bays with one profession chooses it once.
        list.StepBack();
        Seconds(1);
        Hangar.ShowWidgetGroupWindow(0);
        Seconds(0.6f);
        Assert.Equal((false, true), (list.GetCellByGirlId(Mio) is not null, list.GetCellByGirlId(Oda) is not null));
    }

    /// <summary>
    /// The level is set relative to the one at which talents open: one below hides the icon, and
    /// exactly that level already shows it.
    /// </summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void The_list_of_pilots_shows_how_far_their_talents_are_once_those_are_open(int levels, bool isShown)
    {
        Model.User.Level = DataTools.GetSystemData<int>("天赋点系统开启等级") + levels;
        Open();
        Hangar.ShowWidgetGroupWindow(0);
        Seconds(0.6f);
        var cell = Hangar.FindWindow<GarageWidgetGroupWin>()!.GetCellByGirlId(Mio)!;
        Assert.Equal(isShown, cell.GetBelow<TalentSimpleIcon>() is not null);
    }

    /// <summary>
    /// Covers both kinds of team. For the support team the player is led into the hangar, and for
    /// her own team she may be there already, in which case the alert must not send her to it.
    /// </summary>
    [Fact]
    public void Who_lacks_a_piece_is_found_in_her_own_team_and_nobody_is_sent_out_of_the_hangar()
    {
        Enlist(Wren);
        Model.BattleGroup[TeamBays.SupportTeam] = new() { Id = TeamBays.SupportTeam, WidgetGroups = [MechaOf(Wren).Id] };
        MechaOf(Wren).Widgets.Remove(WidgetType.Back);
        // The second round starts with the hangar already open on the support team and must end in
        // the same place.
        for (var look = 0; look < 2; look++)
        {
            Assert.True(WidgetGroupTools.CheckEmptyFriendWidget());
            AnswerAlert("確定");
            Until(IsShown<GaragePage>);
            Seconds(1);
            Assert.Equal((true, Wren), (Hangar.isFriendMode, Hangar.GetRoleId()));
        }

        // Wren still lacks her piece, but nobody is asked to dress a pilot who is away.
        MechaOf(Wren).IsExpedition = true;
        Assert.False(WidgetGroupTools.CheckEmptyFriendWidget());

        Open(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
        MechaOf(Mio).Widgets.Remove(WidgetType.Back);
        Assert.True(WidgetGroupTools.CheckEmptyWidget());
        Assert.DoesNotContain("請到機庫補齊", string.Concat(ScreenQuery.Texts()));
        AnswerAlert("確定");
        Seconds(1);
        Assert.Equal((true, true, Mio), (Hangar.isMapMode, Hangar.showEquip, Hangar.GetRoleId()));
    }

    /// <summary>She can't dress the other, and would wait for hours.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_waits_in_the_hangar_for_the_pieces_of_who_is_at_sea(bool isAtSea)
    {
        Open();
        // The piece vanishes from the stores, which leaves Mio's mecha incomplete. With Sable at
        // hand the way out is held up; with Sable at sea it is free.
        Model.Widgets.Remove(MechaOf(Mio).Widgets[WidgetType.Back]);
        MechaOf(Sable).IsExpedition = isAtSea;
        Hangar.btn_back.Press();
        Seconds(1);
        Assert.Equal(isAtSea, !IsShown<GaragePage>());
    }

    /// <summary>A button in the house of a piece leads to more materials, and past whoever lacks one.</summary>
    [Fact]
    public void Who_lacks_a_piece_steps_forward_whatever_lies_open_over_the_hall()
    {
        Open();
        Hangar.SwitchEquipBar(null);
        Seconds(0.5f);
        Hangar.ShowHeresyWindow(null);
        Seconds(0.5f);
        // The piece is taken away after both windows are open, so the alert has to find its way
        // past them to Sable.
        MechaOf(Sable).Widgets.Remove(WidgetType.Back);
        Assert.True(WidgetGroupTools.CheckEmptyWidget());
        AnswerAlert("確定");
        Seconds(1);
        Assert.Equal(
            (Sable, typeof(GarageEquipBar), true, true),
            (Hangar.GetRoleId(), Hangar.GetCurrentPanelType(), Hangar.GetEquipManage(Sable)!.Node.ActiveInTree,
                Hangar.GetEquipManage(Sable)!.Jump));
    }

    /// <summary>
    /// The door is lit while some pilot could wear something better, and the marks on the places
    /// name these pilots. One strong pack is enough for both, until one of them puts it on.
    /// </summary>
    [Fact]
    public void The_places_say_for_whom_the_door_of_the_hangar_is_lit()
    {
        const int pack = 30144;
        Give(pack, 1, WidgetQualityType.UR);
        Until(() => Doors.Of(ButtonOpenType.Mecha)!.IsLit);
        Open();
        Seconds(1);
        Assert.Equal([Mio, Sable], Marked());
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == pack && piece.WidgetGroupId == "");
        Do(ServerManager.ChangeWidget(MechaOf(Mio).Id, piece.Id, (int)WidgetType.Back));
        // The change went straight to the server and not through a window of the hangar, so the
        // page has to be told to look again.
        Hangar.ShowChangedPieces();
        Seconds(1);
        // Sable's mark goes out too, since the only such pack is now worn by Mio.
        Assert.Empty(Marked());
        Assert.False(Doors.Of(ButtonOpenType.Mecha)!.IsLit);

        // ActiveInTree also counts a mark as dark when something above it is hidden.
        static IEnumerable<int> Marked() => Hangar.garageRoleManage.Cells
            .Where(cell => cell.Node.Find("taken/new_img")!.ActiveInTree).Select(cell => cell.Pilot);
    }

    /// <summary>
    /// The list of pilots is left open on purpose before the player goes elsewhere. Opening the
    /// support team must close it and not return to it.
    /// </summary>
    [Fact]
    public void The_support_team_is_shown_whatever_was_left_open_in_the_hangar()
    {
        Open();
        Hangar.ShowWidgetGroupWindow(0);
        Seconds(0.6f);
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        Open(new GaragePage.InitData { state = GaragePage.Purpose.SupportTeam });
        Assert.Equal((true, null), (Hangar.isFriendMode, Hangar.GetCurrentPanelType()));
    }

    [Fact]
    public void A_list_for_a_free_bay_turns_to_whoever_is_tapped()
    {
        Enlist(Wren, Ruby);
        Open();
        Seconds(1);
        foreach (var place in new[] { 0, 1 })
        {
            Hangar.LookAt(place);
            Seconds(1);
            Hangar.AddCharacter();
            Seconds(0.6f);
            var list = Hangar.FindWindow<GarageWidgetGroupWin>()!;
            // Zero means that the list was opened for no pilot in particular. Looking at a mecha
            // afterwards gives it that pilot's id.
            Assert.Equal(0, list.roleid);
            Hangar.LookAt(place);
            Assert.Equal(Hangar.GetBattleGirls()[1][place], list.roleid);
            list.StepBack();
            Seconds(1);
        }
    }

    /// <summary>
    /// Goes from the pilot to the mecha that she drives now, so the result changes when drivers are
    /// exchanged. An id that is not in Model.Girls throws.
    /// </summary>
    private static ProtoWidgetGroup MechaOf(int pilot) => Model.WidgetGroup[Model.Girls[pilot].WidgetGroupId];

    /// <summary>
    /// The teams are joined into text because a tuple would compare the arrays by reference. The
    /// order within a team counts, and an empty team becomes an empty text.
    /// </summary>
    private static void AssertTeams(int[] first, int[] second) => Assert.Equal(
        (string.Join(' ', first), string.Join(' ', second)),
        (string.Join(' ', Hangar.GetBattleGirls()[1]), string.Join(' ', Hangar.GetBattleGirls()[2])));

    /// <summary>
    /// The item that brings a pilot has her id plus 5000, so Wren (15) comes with 5015. The order
    /// of the arguments decides who gets the free places.
    /// </summary>
    private void Enlist(params int[] pilots)
    {
        foreach (var pilot in pilots)
            Give(5000 + pilot, 1);
    }

    /// <summary>
    /// Returns as soon as the page is shown. A test that depends on finished movements has to wait
    /// longer by itself.
    /// </summary>
    private void Open(GaragePage.InitData? data = null)
    {
        OLUIPage.ShowPage<GaragePage>(data);
        Until(IsShown<GaragePage>);
    }

    private void ShowTeam(int team)
    {
        if (Hangar.currentActiveTeam == team)
            return;
        World.Find($"btn_team{team}")!.Get<Button>()!.Press();
        // The team counts as current before the change has been played to its end, and taps are
        // ignored until then. Hence the further half second.
        Until(() => Hangar.currentActiveTeam == team);
        Seconds(0.5f);
    }
}
