namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>
/// An ordinary enemy is stunned or held when a pilot's skill says so, also while it strikes. One that shrugs it off may cost her
/// nothing: the effect then counts as not come.
/// </summary>
internal sealed class StatesArrive : FightPromise
{
    /// <summary>By the effect that gives it, until that says that it has come.</summary>
    private readonly Dictionary<int, (MonsterUnit Enemy, BuffInfo Buff, bool HasArrived)> given = [];

    public override string Words => "ordinary enemies get the states that are meant for them, or these cost no rest";

    public override float Least => 0.9f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit pilot)
            unit.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => Judge(pilot, news.skillSpecialEffectID));
        if (unit is not MonsterUnit { monsterData.MonsterType: MonsterType.Normal } enemy)
            return;
        unit.eventDispatcher.AddListener<IBuff>(UnitEvent.ADD_BUFF, buff => Give(enemy, buff.Info, hasArrived: true));
        unit.eventDispatcher.AddListener(UnitEvent.REFUSE_BUFF, buff => Give(enemy, buff, hasArrived: false));
    }

    private void Give(MonsterUnit enemy, BuffInfo buff, bool hasArrived)
    {
        if (!enemy.isDead && buff.SourceData is { skillSpecialEffectID: > 0 and var effect })
            given[effect] = (enemy, buff, hasArrived);
    }

    private void Judge(PlayerUnit pilot, int effect)
    {
        if (given.Remove(effect, out var state))
            Note(state.HasArrived, $"{NameOf(pilot)} {state.Buff.Name}", NameOf(state.Enemy));
    }
}
