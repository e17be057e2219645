using static Tideward.Data.MapBattleData;

namespace Tideward.Map;

/// <summary>
/// An opening that is told on a map: two squads are led to each other, the page keeps out of the way, and where they meet a
/// battle begins that decides the map.
/// </summary>
public sealed class PrologueManager(NavController map)
{
    private const float MeetingDistance = 1;

    /// <summary>Null for a map without such an opening.</summary>
    public static PrologueManager? Creat(NavController map) =>
        map.prefabChecker.prologueBattleIndex > 0 ? new(map) : null;

    /// <summary>Called once the squads are there.</summary>
    public void Init() => map.navPlayers.ElementAtOrDefault(1)?.NPC = true;

    public void Update()
    {
        if (map.navPlayers is not [{ DisableProtect: false } navPlayer, { DisableProtect: false } navNPC, ..]
            || Vector3.Distance(navPlayer.Node.Position, navNPC.Node.Position) >= MeetingDistance)
            return;
        navPlayer.DisableProtect = navNPC.DisableProtect = true;
        navPlayer.Play(VoiceInner._findEnemy);
        map.Meet(navPlayer, map.prefabChecker.prologueBattleIndex, navNPC);
    }

    /// <summary>The end of the battle is that of the map. False when it was not fought.</summary>
    public bool BattleFinish(MapBattleData battle)
    {
        if (battle.isBattleWin == Unfought)
            return false;
        var isWon = battle.isBattleWin == Won;
        map.navPlayers.ElementAtOrDefault(isWon ? 1 : 0)?.Node.Active = false;
        if (isWon)
            map.Win(MapWinCondition.None);
        else
            map.Lose(MapFailCondition.None);
        return true;
    }
}
