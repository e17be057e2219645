namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>The sign that calls for fire never shines on a pilot.</summary>
internal sealed class WeakSpotsAreEnemies : FightPromise
{
    public override string Words => "no pilot wears the sign of a weak spot";

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit pilot)
            unit.eventDispatcher.AddListener(UnitEvent.ADD_BUFF, buff =>
                Note(!WeakSpots.Shows(buff), $"{buff.ID} {buff.Info.Name}", NameOf(pilot)));
    }
}
