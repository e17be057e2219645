/*
 * Edits a QuickLineUp, the working copy of a challenge's teams, and hands it to the opener's
 * SendGroupAction on confirmation. RefreshData creates the line-up and has to run before any
 * button or list cell is used, since their handlers read asked and lineUp. A tap on a pilot, in
 * the team or in the list, goes through Choose, which changes the line-up and redraws both with
 * ShowTeam. ShowAll also rebuilds the profession tabs and the pilots on offer.
 */
namespace Tideward.Features.Garage;

/// <summary>One team above, and all pilots who may join it below. A tap lets a pilot join or leave.</summary>
public sealed class QuickFormationUI : BaseUI
{
    private const int IsDownText = 10014063, IsAwayText = 10058004, EmptyTeamText = 10014064, EmptyTeamEnd = 10014065;
    private const int FullTeamText = 10014067, FullTeamEnd = 10014068;

    [Part] public Button back_Btn = null!, confirm_Btn = null!, goGarage_Btn = null!;
    [Part] private BattlePoint curTeamPower_Txt = null!;
    [Part] private GarageTeamTab[] teamBtnList = [];
    [Part] private QuickFormationGirlItem[] girlInTeamList = [];
    [Part] private ToggleGroupHandler profressionToggleTools = null!;
    [Part] private LoopList selectAreaLoop = null!;

    private QuickFormationData asked = null!;
    private QuickLineUp lineUp = null!;
    /// <summary>
    /// Counts from 1, as the keys of lineUp.Teams do; the tab at index 0 is team 1.
    /// </summary>
    private int team;

    /// <param name="data">A <see cref="QuickFormationData"/>.</param>
    public override void RefreshData(object? data)
    {
        asked = (QuickFormationData)data!;
        // A new line-up starts from the server's teams and drops unsent changes. MaxTeamCount must
        // be at least 1, because ShowTeam looks up team 1 directly.
        lineUp = new QuickLineUp(asked.MaxTeamCount, asked.BanProfressionList);
        team = 1;
        ShowAll();
    }

    /// <summary>The teams are as the player has left them, to look into the hangar.</summary>
    public override void ComeBack()
    {
        // The same request object means that the player is returning to unfinished work, so the
        // line-up is kept. Another object is a new challenge and starts over.
        if (asked == page!.data)
            ShowAll();
        else
            RefreshData(page.data);
    }

    protected override void OnCreate()
    {
        back_Btn.OnClick = _ => Leave();
        confirm_Btn.OnClick = _ => Confirm();
        // The dictionary is new, but its lists are the line-up's own, not copies. A change made to
        // them in the hangar therefore shows here once ComeBack redraws.
        goGarage_Btn.OnClick = _ => OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData
        {
            state = GaragePage.Purpose.QuickFormation,
            teamCount = asked.MaxTeamCount,
            girlIndices = lineUp.Teams.ToDictionary(each => each.Key, each => each.Value.Girls),
        });
        // Reads lineUp when a cell is drawn, so the callback set once here still works after
        // RefreshData has replaced the line-up.
        selectAreaLoop.DataChangeCallback = (cell, pilot) =>
            cell.Get<QuickFormationGirlItem>()!.Show((ProtoGirl)pilot, lineUp.TeamOf(((ProtoGirl)pilot).Id), Choose);
        foreach (var (index, tab) in teamBtnList.Index())
        {
            tab.button.OnClick = _ =>
            {
                team = index + 1;
                ShowTeam();
            };
        }
    }

    private static int PowerOf(ProtoGirl pilot) => WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0;

    /// <summary>Pilots who are down or away come last.</summary>
    /// <param name="tab">0 for all, and then one for each profession.</param>
    private void ShowPilots(int tab) => selectAreaLoop.data = DataCenter.Data.Girls.Values
        .Where(pilot => lineUp.IsAllowed(pilot.Id)
            && (tab == 0 || (int)DatasManager.Get<GirlData>(pilot.Id)!.ProfessionType == tab - 1))
        .OrderBy(pilot => QuickLineUp.IsDown(pilot.Id) || QuickLineUp.IsAway(pilot.Id)).ThenByDescending(PowerOf).ToList();

    private void ShowAll()
    {
        MenuBar.SetEnabled(false);
        // No action is attached while the tabs are rebuilt and the last one is restored, so these
        // steps can neither note a tab nor fill the list. The list is filled once, further below.
        profressionToggleTools.action = null;
        profressionToggleTools.RegisterButton([.. ListLabels.Professions.Select(DataTools.GetLanguageString)]);
        // Tab 0 shows all, and tab n stands for profession n - 1: tab 3 is closed when the
        // profession with value 2 is banned.
        foreach (var (index, tab) in profressionToggleTools.toggles.Index())
            tab.Interactable = index == 0 || !asked.BanProfressionList.Contains((ProfessionType)(index - 1));
        var last = LastTabs.Of(nameof(QuickFormationUI));
        // The remembered tab may belong to a profession that this challenge bans. Tab 0 is always
        // open and takes its place.
        profressionToggleTools.SetQuietly(profressionToggleTools.toggles[last].Interactable ? last : 0);
        profressionToggleTools.action = tab =>
        {
            LastTabs.Note(nameof(QuickFormationUI), tab);
            ShowPilots(tab);
        };
        ShowPilots(profressionToggleTools.CurrentIndex);
        ShowTeam();
    }

    private void ShowTeam()
    {
        foreach (var (index, tab) in teamBtnList.Index())
        {
            tab.Node.Active = asked.MaxTeamCount > 1;
            tab.button.Interactable = index < asked.MaxTeamCount;
            tab.Show(index < asked.MaxTeamCount, isSelected: index + 1 == team);
        }

        // Every id in the line-up must be a key of the player's Girls, as it is looked up without
        // a fallback.
        List<ProtoGirl> members = [.. lineUp.Teams[team].Girls.Select(id => DataCenter.Data.Girls[id])];
        // Places beyond the last member get null and are drawn as free. The team number is 0
        // because these pilots need no label for the team that is on view.
        foreach (var (place, item) in girlInTeamList.Index())
            item.Show(members.ElementAtOrDefault(place), 0, Choose);
        curTeamPower_Txt.Show(members.Sum(PowerOf), team);
        // Redraws the cells for their team labels without assigning the data again, so the order
        // of the list does not jump at a tap.
        selectAreaLoop.Refresh();
    }

    /// <summary>
    /// The order of the tests matters: a pilot who is down or away is refused before membership
    /// counts. A pilot in any team leaves it first, even if another team is on view. With team 2 on
    /// view, a member of team 1 needs two taps: one to leave, one to join team 2.
    /// </summary>
    private void Choose(ProtoGirl pilot)
    {
        if (QuickLineUp.IsDown(pilot.Id))
            UGUITools.Tell(IsDownText);
        else if (QuickLineUp.IsAway(pilot.Id))
            UGUITools.Tell(IsAwayText);
        else if (lineUp.TeamOf(pilot.Id) != 0)
            lineUp.Leave(pilot.Id);
        else if (!lineUp.Join(team, pilot.Id))
            UGUITools.Tell(Say(FullTeamText) + team + Say(FullTeamEnd));
        ShowTeam();
    }

    private void Confirm()
    {
        // One empty team blocks the sending of all. With three teams asked for and the third
        // empty, the message names T3. Otherwise the page stays open until the opener calls Leave,
        // which it receives as the second argument.
        if (lineUp.Teams.Values.FirstOrDefault(each => each.Girls.Count == 0) is { } empty)
            UGUITools.Tell($"{Say(EmptyTeamText)} [T{empty.BattleGroupId}]{Say(EmptyTeamEnd)}");
        else
            asked.SendGroupAction(lineUp.Teams, Leave);
    }

    private void Leave() => OLUIPage.ClosePage(page);

    private static string Say(int text) => DataTools.GetLanguageString(text);
}
