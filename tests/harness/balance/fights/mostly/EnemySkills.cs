namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Follows each cast by which an enemy means to hurt somebody until it casts again.</summary>
internal abstract class EnemySkills : FightPromise
{
    private readonly Dictionary<(MonsterUnit, int), float> casts = [];

    public static bool MeansHarm(SkillEvent cast) => cast.SkillInfo?.GameActionData is { } action
        && (GameAction.GetAction<DamageAction>(action) is not null || GameAction.GetAction<CreateBulletForUnit>(action) is not null);

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit)
            unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, Hear);
        if (unit is not MonsterUnit { camp: Camp.Evil } enemy)
            return;
        unit.eventDispatcher.AddListener(SkillEvent.SKILL_START, news =>
        {
            if (news.skill is not ISkill { ID: var id } || !MeansHarm(news) || !Counts(news.SkillInfo!.Data))
                return;
            Close((enemy, id));
            casts[(enemy, id)] = 0;
        });
    }

    public override void End(Battle battle)
    {
        foreach (var cast in casts.Keys)
            Close(cast);
    }

    protected virtual bool Counts(SkillEffectData skill) => true;

    /// <param name="hulls">What all pilots have lost to it together, in whole hulls.</param>
    protected abstract void Judge(string skill, float hulls);

    private void Hear(UnitEvent hurt)
    {
        if (hurt.hurtData is { Attacker: MonsterUnit by, SourceData: { buffID: 0 } source } && casts.ContainsKey((by, source.skillID)))
            casts[(by, source.skillID)] += (float)hurt.hurtValue / hurt.triggerUnit!.HPData.MaxHP;
    }

    private void Close((MonsterUnit Caster, int Skill) cast)
    {
        if (casts.Remove(cast, out var hulls))
            Judge(NameOf(cast.Caster, cast.Skill), hulls);
    }
}
