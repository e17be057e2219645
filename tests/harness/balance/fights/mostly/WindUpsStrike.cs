namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>An enemy that announces a blow deals it, also under the fire of four.</summary>
internal sealed class WindUpsStrike : FightPromise
{
    private const int WindUp = 7;

    /// <summary>Longer than any flinch.</summary>
    private const float MostSeconds = 2.5f;

    /// <summary>By their own time, for how long they have been at it.</summary>
    private readonly Dictionary<MonsterUnit, float> announced = [];

    public override string Words => "three of four announced blows are dealt";

    public override float Least => 0.75f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        if (unit is not MonsterUnit { camp: Camp.Evil } enemy)
            return;
        unit.eventDispatcher.AddListener<IBuff>(UnitEvent.ADD_BUFF, buff =>
        {
            if (buff.ID == WindUp)
                announced.TryAdd(enemy, 0);
        });
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_START, _ =>
        {
            if (announced.Remove(enemy))
                Note(true, NameOf(enemy), "");
        });
    }

    public override void PassFrame(Battle battle)
    {
        foreach (var (enemy, seconds) in announced)
        {
            if (enemy.isDead)
                announced.Remove(enemy);
            else if (seconds < MostSeconds)
                announced[enemy] = seconds + enemy.BattleTime.GetDeltaTime(false);
            else if (announced.Remove(enemy))
                Note(false, NameOf(enemy), "nothing came");
        }
    }
}
