namespace Tideward.Tests.Battles;

/// <summary>A test of a stage script, which notes who arrives and how often the battle is won.</summary>
public abstract class StageTest : BattleTest
{
    protected const int Gull = 2003;

    protected readonly List<int> arrivals = [];
    protected float leastLifeOnArrival = 1;
    protected int wins;

    /// <summary>Starts the script with monsters that stand still.</summary>
    protected void Watch(StagePartData script, params int[] pilots)
    {
        var sortie = Trial(FirstStage, pilots.Length > 0 ? pilots : [Mio]);
        sortie.Script = script;
        Watch(sortie);
    }

    protected void Watch(Sortie sortie)
    {
        DatasManager.TryGet1<ChuguaiData>(Plan)?.MonstersList.ForEach(wave => wave.Activate = false);
        Start(sortie);
        arrivals.Clear();
        wins = 0;
        Level.eventDispatcher.AddListener(GameEvent.GAME_WIN, () => wins++);
        Battle.instance.eventDispatcher.AddListener(BattleEvent.CREATE_MONSTER, made =>
        {
            arrivals.Add(((MonsterUnit)made.triggerUnit!).monsterID);
            leastLifeOnArrival = MathF.Min(leastLifeOnArrival, made.triggerUnit.HPData.HpRatio);
        });
    }

    protected void Slaughter() => Until(
        () =>
        {
            Units.KillAllMonsters();
            return wins == 1;
        },
        seconds: 60);
}
