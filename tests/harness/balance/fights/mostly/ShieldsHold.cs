namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Whoever gets a shield is safer for it.</summary>
internal sealed class ShieldsHold : FightPromise
{
    private readonly Dictionary<ShieldEffect, string> standing = [];

    public override string Words => "each kind of shield stops something, at least one time in five";

    public override float Least => 0.2f;

    public override int Enough => 10;

    public override void Meet(BaseUnit unit)
    {
        if (Battle.instance.unitManager.IsEnemy(unit))
            return;
        var bearer = unit is PlayerUnit ? "" : " of whom she guards";
        unit.eventDispatcher.AddListener(UnitEvent.ADD_SHIELD, (_, shield) => Stand(shield, bearer));
    }

    public override void End(Battle battle)
    {
        foreach (var shield in standing.Keys)
            Fall(shield);
    }

    private void Stand(ShieldEffect shield, string bearer)
    {
        if (shield.Node.GetAbove<IBuff>() is not { } buff)
            return;
        standing[shield] = buff.Info.Name + bearer;
        shield.eventDispatcher.AddListener(ShieldEffect.SHIELD_BREAK, Fall);
    }

    private void Fall(ShieldEffect shield)
    {
        shield.eventDispatcher.RemoveListener(ShieldEffect.SHIELD_BREAK, Fall);
        if (standing.Remove(shield, out var name))
            Note(shield.withstoodDamage > 0 ? 1 : 0, name);
    }
}
