using Tideward.Features.Garage;

namespace Tideward.Features.Equipment;

/// <summary>
/// A mecha that lacks a main piece cannot go out. Each check returns true, after an alert that names the first pilot in such a
/// mecha, if there is one. The answer shows her in the hangar; there, it opens her pieces.
/// </summary>
public static class WholeMecha
{
    private const int TeamOpening = 10014050, ListOpening = 10014047, HangarEnding = 10070515, UnderstoodText = 10021005;
    private const string NameColour = nameof(Palette.Signal);

    extension(WidgetGroupTools)
    {
        /// <summary>The player's own fighting teams.</summary>
        public static bool CheckEmptyWidget() => Refuses(
            Enumerable.Range(1, DataCenter.FightingTeams).SelectMany(DataCenter.GetBattleGroupByIndex), leadsOn: pilot =>
            {
                if (OLUIPage.IsUIPageActive(typeof(GaragePage)))
                    return;
                GaragePage.NextTeam = Enumerable.Range(1, DataCenter.FightingTeams)
                    .First(team => DataCenter.GetBattleGroupByIndex(team).Contains(pilot));
                GaragePage.NextPlace = PlaceIn(GaragePage.NextTeam, pilot);
                Doors.Open(ButtonOpenType.Mecha);
            });

        /// <summary>
        /// The team that the player lends to her friends. The answer leads to that team, unless it is shown. Who is on a voyage can't be
        /// armed before she is back, and keeps nobody waiting.
        /// </summary>
        public static bool CheckEmptyFriendWidget() => Refuses(
            DataCenter.GetBattleGroupByIndex(DataCenter.FriendTeam).Where(pilot => !QuickLineUp.IsAway(pilot)), leadsOn: pilot =>
            {
                GaragePage.NextPlace = PlaceIn(DataCenter.FriendTeam, pilot);
                OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.SupportTeam });
            });

        /// <summary>The teams of one challenge; without them, the player's own.</summary>
        public static bool CheckEmptyWidget(IReadOnlyDictionary<int, ProtoRoleBattleGroup>? teams) => teams is null
            ? WidgetGroupTools.CheckEmptyWidget()
            : Refuses(
                teams.Where(team => team.Key != DataCenter.FriendTeam).SelectMany(team => team.Value.Girls), leadsOn: null);
    }

    private static int PlaceIn(int team, int pilot) =>
        DataCenter.GetBattleGroupByIndex(team).Where(id => id != 0).ToList().IndexOf(pilot);

    private static bool Refuses(IEnumerable<int> pilots, Action<int>? leadsOn)
    {
        var unready = pilots.Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>()
            .FirstOrDefault(WidgetGroupTools.IsEmptyWidget);
        if (unready is null)
            return false;

        var name = Game.ToColor(DatasManager.Get<GirlData>(unready.Id)?.Name ?? "", NameColour);
        if (OLUIPage.IsUIPageActive(typeof(GaragePage)) && OLUIPage.GetUIPage<GaragePage>()?.ui is { } hangar
            && hangar.TeamOf(unready.Id) > 0)
        {
            var here = new[] { TeamOpening, TeamOpening + 1, HangarEnding }.Select(DataTools.GetLanguageString);
            UGUITools.Tell(string.Join(name, here), () => hangar.ShowPiecesOf(unready.Id));
            return true;
        }

        var opening = leadsOn is null ? ListOpening : TeamOpening;
        var words = Enumerable.Range(opening, 3).Select(DataTools.GetLanguageString);
        if (leadsOn is not null)
            UGUITools.Tell(string.Join(name, words), () => leadsOn(unready.Id));
        else
            UGUITools.ShowGeneralAlter(string.Join(name, words), ok: DataTools.GetLanguageString(UnderstoodText));
        return true;
    }
}
