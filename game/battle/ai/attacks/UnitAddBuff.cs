namespace Tideward.Battles.AI;

/// <summary>Gives the unit a buff from itself.</summary>
public sealed class UnitAddBuff : UnitTask
{
    public Shared<int> buffId = 0;

    protected override void OnStart() => role.buffManager.Add(buffId.Value, role.Entity, null);
}
