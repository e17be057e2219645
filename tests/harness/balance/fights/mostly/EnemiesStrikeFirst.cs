namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>What makes a kind of enemy different is seen before it falls.</summary>
internal sealed class EnemiesStrikeFirst : FightPromise
{
    private readonly HashSet<BaseUnit> hasStruck = [];

    public override string Words => "three of four of each kind of enemy strike before they fall";

    public override float Least => 0.75f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        if (unit is not MonsterUnit { camp: Camp.Evil, monsterData.MonsterType: MonsterType.Normal } enemy)
            return;
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_START, news =>
        {
            if (EnemySkills.MeansHarm(news))
                hasStruck.Add(unit);
        });
        unit.eventDispatcher.AddListener(UnitEvent.START_SHOOT, _ => hasStruck.Add(unit));
        unit.eventDispatcher.AddListener(UnitEvent.DIE, _ => Note(hasStruck.Contains(unit) ? 1 : 0, NameOf(enemy)));
    }
}
