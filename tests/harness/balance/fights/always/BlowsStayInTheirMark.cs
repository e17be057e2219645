namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>Whoever stands beside the red is safe from the blow that it announces.</summary>
internal sealed class BlowsStayInTheirMark : FightPromise
{
    private const float Slack = 0.3f;

    public override string Words => "a blow strikes nobody beside its mark";

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit)
            unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, Judge);
    }

    private void Judge(UnitEvent hurt)
    {
        if (hurt is not { triggerUnit: { } victim, hurtData: { BulletDamage: null, DamageData.isDot: false } hit }
            || hit is not { Attacker: MonsterUnit by, SourceData: { buffID: 0 } source }
            || !by.skillManager.activeSkills.Exists(skill => skill.IsCasting && skill.ID == source.skillID)
            || Mark.Of(by) is not { } mark)
            return;
        var beside = mark.DistanceTo(victim.Position);
        Note(beside <= Slack, NameOf(by, source.skillID), $"{beside:0.0} beside it");
    }
}
