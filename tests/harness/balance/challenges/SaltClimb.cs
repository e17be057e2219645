namespace Tideward.Harness.Balance.Challenges;

/// <summary>
/// Up a salt tower, on which wounds stay. Eight pilots could go: the clumsy way is to send the same four until they have fallen,
/// the clever one to let those go first who are well.
/// </summary>
internal sealed class SaltClimb() : Challenge("salt", 23011, "20107", "floors")
{
    private const int Depth = 1, CrewSize = 8;
    private const int Unhurt = 100;

    public override float Play(StageTrial trial, bool isClever, int seed)
    {
        var towers = DatasManager.Gets<TalentTowerData>();
        var tower = towers[seed % towers.Length];
        int[] pilots = [.. CrewRunner.Crew.Where(tower.LetsIn)];
        new Random(seed).Shuffle(pilots);
        int[] crew = [.. pilots.Take(CrewSize).Select(id => Understudies.Send(id, trial.Level, mechaLevel: trial.MechaLevel))];
        Dictionary<int, ProtoGirlBattleStatus> states = [];

        var floors = SaltTower.FloorsOf(tower.ID, Depth);
        for (var climbed = 0; climbed < floors.Length; climbed++)
        {
            var stage = DatasManager.Get<StageData>(floors[climbed].StageId)!;
            List<ProtoBattleMonsterStatus> wounds = [];
            Outcome outcome;
            do
            {
                var willing = isClever ? crew.OrderByDescending(LifeOf) : crew.Take(DataCenter.TeamPlaces);
                int[] team = [.. willing.Where(pilot => LifeOf(pilot) > 0).Take(DataCenter.TeamPlaces)];
                if (team is [])
                    return climbed;
                var squads = Squads.OfStory(team) with { States = states };
                outcome = trial.Fight(
                    Fighter.Beginner, seed, new Floor(stage, squads) { Wounds = wounds },
                    battle => Outcome.Of(battle, battle.levelController.levelStatus == LevelStatus.Won));
                foreach (var (pilot, left) in outcome.Pilots)
                    states[pilot] = left;
                wounds = outcome.Monsters;
            }
            while (!outcome.IsWon);
        }

        return floors.Length;

        // Pilots who are lent are known by the negative of their row.
        int LifeOf(int pilot) => states.TryGetValue(-pilot, out var left) ? left.Hp : Unhurt;
    }

    private sealed class Floor(StageData stage, Squads squads) : TrialSortie(stage, squads)
    {
        public override bool KeepsWounds => true;
    }
}
