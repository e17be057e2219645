using Tideward.Features.Garage;
using static Tideward.Data.DataTools;

namespace Tideward.Features.TalentTower;

/// <summary>
/// Before a floor of a salt tower. A pilot who is down, away or not let in today keeps the whole team below until another takes her
/// place.
/// </summary>
/// <param name="isTomorrow">Whether the day has just turned. Then it has told the player so.</param>
public sealed class TalentReadiness(
    StageData stage, TalentTowerData tower, ProtoTalentTower run, QuickFormationData formation, Func<bool> isTomorrow, Action<bool> focus)
    : QuickReadiness(stage, formation, squads => SortieOf(stage, squads, run), focus)
{
    private const int EmptyText = 10014079, AdviceText = 10014080;
    private const int NamesText = 10014081, FallenText = 10014082, BannedText = 10014083, AwayText = 10058005;

    public override IReadOnlyList<ProtoBattleMonsterStatus> Wounds => run.CurMonstersHP;

    public override bool IsStillOn => SaltTower.GetTodayTowerID(DataTools.GetToday()) == tower.ID
        && DataCenter.Data.protoTalentTowerDic.GetValueOrDefault(tower.ID) is { IsClimbed: true };

    public override bool LetsIn(int pilot) => tower.LetsIn(pilot) && !QuickLineUp.IsDown(pilot);

    public override bool Check(ReadyTeam team)
    {
        if (isTomorrow())
            return false;
        if (ObjectionTo(team.Pilots) is not { Length: > 0 } objection)
            return base.Check(team);
        UGUITools.Tell(objection + GetLanguageString(AdviceText), Rearrange);
        return false;
    }

    private static TalentSortie SortieOf(StageData stage, Squads squads, ProtoTalentTower run) =>
        new(stage, squads, run.Id, (byte)run.CurDifficulty, run.CurTier) { Wounds = run.CurMonstersHP };

    /// <summary>A pilot can be in both lists.</summary>
    private string ObjectionTo(IReadOnlyList<int> pilots) => pilots.Count == 0
        ? GetLanguageString(EmptyText)
        : Names(pilots.Where(QuickLineUp.IsDown), FallenText)
            + Names(pilots.Where(QuickLineUp.IsAway), AwayText)
            + Names(pilots.Where(id => !tower.LetsIn(id)), BannedText);

    private static string Names(IEnumerable<int> pilots, int end)
    {
        var names = string.Concat(pilots.Select(id => $"[{DatasManager.Get<GirlData>(id)!.Name}] "));
        return names == "" ? "" : GetLanguageString(NamesText) + names + GetLanguageString(end);
    }
}
