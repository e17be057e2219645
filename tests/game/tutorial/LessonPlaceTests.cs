/*
 * Checks that lessons speak only where what they say fits the reason for which a page or list was
 * opened. The constructor makes many lessons due, with the story won up to the boss, gifts in
 * store and Mio left alone in the teams, and then starts GuideManager. The tests open pages
 * directly, wait until a lesson could have taken its turn, and read from Spoken what GuideUI
 * shows. Two of them keep a single lesson and follow its arrows from a wrong place back to the
 * right one.
 */
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests;

/// <summary>
/// With all lessons waiting, the player opens pages and lists that look like those of a lesson, and are there for something else.
/// </summary>
public sealed class LessonPlaceTests : CampaignTest
{
    private const int Mio = 12, Sable = 13, Wren = 14;

    /// <summary>A lesson that has just spoken keeps its turn for so long.</summary>
    private const float TurnSeconds = 3.2f;

    public LessonPlaceTests()
        : base(skipTutorial: false)
    {
        WinStoryUpTo(Boss);
        Give(Lunch, 100);
        Give(5000 + Wren, 1);
        // Everybody but Mio leaves the team, which frees places for the lessons to point at. The
        // ids are copied first, so that a change to the model during the requests cannot disturb
        // the loop.
        foreach (var pilot in Model.Girls.Keys.Where(pilot => pilot != Mio).ToList())
            Do(ServerManager.Embattle(pilot, 1, TeamBays.TakeOut));
        GuideManager.Start();
    }

    private static GuideCommand? Spoken => GuideUI.instance!.cmd;

    [Fact]
    public void Lessons_are_silent_while_the_player_chooses_something_for_another_page()
    {
        (Type Page, object? Purpose, bool IsFree)[] visits =
        [
            (typeof(GaragePage), null, true),
            .. Enum.GetValues<GaragePage.Purpose>().Select(purpose => (
                typeof(GaragePage), (object?)Hangar(purpose), purpose is GaragePage.Purpose.OwnTeams or GaragePage.Purpose.StageMap)),
            (typeof(CharacterPage), null, true),
            (typeof(CharacterPage), CharacterPage.ChangePilot, false),
            (typeof(CharacterPage), CharacterPage.SharePilot, false),
            (typeof(CharacterPage), new CharacterShowData(Model.Girls[Wren], isShare: true, -1), false),
        ];
        foreach (var (page, purpose, isFree) in visits)
        {
            // Each visit starts without a page from the one before, whose purpose could otherwise
            // live on.
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage(page.Name, pageData: purpose);
            Settle();
            // A lesson from the last visit could still hold its turn and be taken for one that
            // speaks here.
            Seconds(TurnSeconds);
            // Page and purpose stand on both sides only so that a failure names the visit. What is
            // compared is that words are shown, and that the manager is guiding, exactly when the
            // page is free.
            Assert.Equal((page, purpose, isFree, isFree), (page, purpose, Spoken is not null, GuideManager.instance!.isGuiding));
        }
    }

    /// <summary>It is in the upper half, beside the door to the hangar.</summary>
    [Fact]
    public void At_home_the_words_leave_the_pilots_face_to_be_seen()
    {
        OLUIPage.ShowPage<MainPage>();
        Settle();
        var step = new GuideCommand { text = "請按這裡。", target = () => MenuBar.instance!.GetButton(ButtonOpenType.Mecha) };
        GuideManager.instance!.CreateTempGuide(step, () => { });
        // The panel must have come to rest, or its place would be measured on the way.
        Until(() => Spoken == step && GuideUI.instance!.IsSettled, seconds: 5);
        // Y counts from the bottom, so this range is the upper half.
        Assert.InRange(Hand.CenterOf(GuideUI.instance!.Node.Find("panel")!).Y, Screen.Height / 2f, Screen.Height);
    }

    /// <summary>Whoever is chosen from a list takes the place for which it was opened.</summary>
    [Fact]
    public void In_a_list_of_pilots_only_the_lesson_for_that_place_speaks()
    {
        // A free place in team 1 may be spoken for by lesson 5 or 43, and one in team 2 by lesson
        // 21. Where a pilot is to be exchanged, nobody may speak.
        foreach (var (team, isFree, lessons) in new[] { (1, true, "5 43"), (1, false, ""), (2, true, "21") })
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<GaragePage>();
            Settle();
            var hall = OLUIPage.GetUIPage<GaragePage>()!.ui;
            hall.btn_teamList[team - 1].button.Press();
            Until(() => hall.currentActiveTeam == team);
            Settle();
            var places = hall.garageRoleManage.Cells;
            (isFree ? places.First(place => place.btn_add.Node.Active).btn_add : places[0].btn_change).Press();
            WayUp.Walk(WayUp.FirstTeam);
            Settle();
            Seconds(TurnSeconds);
            // Silence passes through the same check: without a command the id becomes an empty
            // text, and the empty list of lessons splits into just that.
            Assert.Contains($"{Spoken?.group!.id}", lessons.Split(' '));
        }
    }

    [Fact]
    public void From_the_file_of_somebody_who_has_eaten_the_way_leads_back_to_who_is_hungry()
    {
        const int lunch = 4;
        GuideManager.instance!.groups.RemoveAll(group => group.id != lunch);
        Model.User.Level = 9;
        // Only Wren is below the level of the player, so she alone can still be fed.
        foreach (var pilot in Model.Girls.Values)
            pilot.Level = pilot.Id == Wren ? 1 : 9;
        OLUIPage.ShowPage<CharacterPage>();
        Settle();
        string[] way = [$"Pilot{Mio}", "infoBackBtn", $"Pilot{Wren}"];
        foreach (var step in way)
        {
            // The first step is the player's own choice, the wrong pilot, so no arrow is asked
            // for. From then on each tap must be the one that the guide points at: out of Mio's
            // file and over to Wren.
            Assert.True(step == way[0] || GuideUI.instance!.target?.Name == step, $"{GuideUI.instance!.target?.Name}, not {step}");
            Tap(step);
        }

        Assert.Equal(OLUIPage.GetUIPage<CharacterPage>()!.ui.girlInfoPanel.ButtonOf<LevelTab>(), GuideUI.instance!.target);
    }

    /// <summary>The lesson is about a weapon for Mio.</summary>
    [Fact]
    public void From_the_gear_of_another_pilot_the_way_leads_back_to_whom_the_lesson_is_about()
    {
        const int weapon = 1, harpoon = 30011;
        GuideManager.instance!.groups.RemoveAll(group => group.id != weapon);
        Give(harpoon, 1, WidgetQualityType.UR);
        Do(ServerManager.Embattle(Wren, 1, 1));
        // The pieces of Wren can be shown only once the page is there, hence the callback.
        OLUIPage.ShowPage<GaragePage>(callback: () => OLUIPage.GetUIPage<GaragePage>()!.ui.ShowPiecesOf(Wren));
        Settle();
        var hall = OLUIPage.GetUIPage<GaragePage>()!.ui;
        // Makes sure that the wrong pilot's gear is really open before the way back is tested.
        Assert.Equal((true, Wren), (hall.showEquip, hall.GetRoleId()));
        // The way closes Wren's gear, chooses the pilot in the first place and opens the gear
        // again for her.
        foreach (var step in new[] { hall.garageRoleInfo.btn_completion, hall.garageRoleManage.Cells[0].button, hall.btn_equipfold })
        {
            Until(() => GuideUI.instance!.target == step.Node, seconds: 5);
            Hand.Tap(step.Node);
            Settle();
        }
    }

    /// <summary>
    /// The same team and pilots for each purpose, so that only the purpose can make a difference.
    /// </summary>
    private static GaragePage.InitData Hangar(GaragePage.Purpose purpose) =>
        new() { state = purpose, teamCount = 1, girlIndices = new() { [1] = [Mio, Sable] } };
}
