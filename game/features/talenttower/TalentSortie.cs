namespace Tideward.Features.TalentTower;

/// <summary>A tier of the talent tower. Pilots and monsters come to it as the last attempt has left them.</summary>
public sealed class TalentSortie(StageData stage, Squads squads, int tower, byte difficulty, int tier) : Sortie(stage, squads)
{
    private const int LeaveQuestionText = 10019605;

    public override bool KeepsWounds => true;

    public override string LeaveQuestion => DataTools.GetLanguageString(LeaveQuestionText);

    /// <summary>The next attempt starts from what the server has kept of this one.</summary>
    public override bool IsRepeatable => false;

    public override HttpManager.Operation Begin() =>
        ServerManager.TalentTowerBattleStart(tower, difficulty, tier, Stage.ID, BattleId, Squads.TeamId);

    /// <summary>After a retreat everybody stays as before.</summary>
    public override HttpManager.Operation Report(Outcome outcome)
    {
        var (kills, hardestHit, damage, casts, seconds) = outcome.Tally;
        return outcome.IsRetreat
            ? ServerManager.TalentTowerBattleEnd(outcome.IsWon, outcome.Stars, kills, hardestHit, damage, casts, seconds)
            : ServerManager.TalentTowerBattleEnd(
                outcome.IsWon, outcome.Stars, outcome.Pilots, outcome.Monsters, kills, hardestHit, damage, casts, seconds);
    }

    public override void PreLoad() => OLUIPage.PreLoadPage<TalentTowerPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<TalentTowerPage>();
}
