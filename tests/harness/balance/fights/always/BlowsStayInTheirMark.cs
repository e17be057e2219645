namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>Whoever stands beside the red is safe from the blow that it announces.</summary>
internal sealed class BlowsStayInTheirMark : FightPromise
{
    private const float Slack = 0.3f;

    /// <summary>Where the player has last seen each pilot, as she has the mark: both go on before a blow falls.</summary>
    private readonly Dictionary<BaseUnit, Vector3> seen = [];

    public override string Words => "a blow strikes nobody beside its mark";

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit)
            unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, Judge);
    }

    public override void PassFrame(Battle battle)
    {
        foreach (var pilot in battle.unitManager.players)
            seen[pilot] = pilot.Position;
    }

    private void Judge(UnitEvent hurt)
    {
        if (hurt is not { triggerUnit: { } victim, hurtData: { BulletDamage: null, DamageData.isDot: false } hit }
            || hit is not { Attacker: MonsterUnit by, SourceData: { buffID: 0 } source }
            || by.skillManager.activeSkills.FindAll(static skill => skill.IsCasting) is not [{ ID: var marked }] || marked != source.skillID
            || Mark.Of(by) is not { } mark)
            return;
        var beside = MathF.Min(mark.DistanceTo(victim.Position), mark.DistanceTo(seen.GetValueOrDefault(victim, victim.Position)));
        Note(beside <= Slack, NameOf(by, source.skillID), $"{beside:0.00} beside it");
    }
}
