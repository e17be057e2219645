/*
 * Counts for each pilot how often the tune has sounded since she last began a cast. Meet has the
 * start of a cast clear her count, and Hear raises it and notes a case for each tune.
 */
namespace Tideward.Harness.Balance.Fights.Always;

/// <summary>A cast that was just right says so by one tune.</summary>
internal sealed class MomentsSoundOnce : FightPromise
{
    private readonly Dictionary<PlayerUnit, int> heard = [];

    private static string Tune => DatasManager.Get<CriTableData>(JustRight.HitSound)!.CueName;

    public override string Words => "the tune of the best moment comes once in a cast";

    public override void Meet(BaseUnit unit)
    {
        if (unit is PlayerUnit pilot)
            unit.eventDispatcher.AddListener(UnitEvent.START_CAST_ACTIVE_SKILL, () => heard.Remove(pilot));
    }

    public override void Hear(BaseAtom sound)
    {
        if (sound.cueName != Tune || sound.follower?.Get<PlayerUnit>() is not { } pilot)
            return;
        // The first tune after a cleared count makes 1 and is kept; a second in the same cast
        // makes 2 and is noted as broken.
        heard[pilot] = heard.GetValueOrDefault(pilot) + 1;
        Note(heard[pilot] == 1, NameOf(pilot), $"for the {heard[pilot]}. time");
    }
}
