/*
 * Passes what happens in one fight on to all its promises. Before each frame Look first introduces
 * new units, then calls PassFrame, and on every sixth frame of a running level the promises' own
 * Look; sounds come in between by the event of the sound manager. End gives the promises their
 * last word, and Dispose stops the listening.
 */
namespace Tideward.Harness.Balance.Fights;

/// <summary>Lets the promises see and hear one fight.</summary>
internal sealed class FightWatch : IDisposable
{
    /// <summary>Of which there are sixty a second.</summary>
    private const int FramesBetweenLooks = 6;

    private readonly FightPromise[] promises;
    private readonly HashSet<BaseUnit> met = [];
    private int frame;

    public FightWatch(FightPromise[] promises, string fight)
    {
        this.promises = promises;
        foreach (var promise in promises)
            promise.Fight = fight;
        Game.instance.criManager.Played += Hear;
    }

    public void Dispose() => Game.instance.criManager.Played -= Hear;

    /// <summary>Call it before each frame.</summary>
    public void Look(Battle battle)
    {
        foreach (var unit in battle.unitManager.allUnits)
        {
            // Add is false for a unit already met, so that no promise listens to it twice.
            if (!met.Add(unit))
                continue;
            foreach (var promise in promises)
                promise.Meet(unit);
        }

        foreach (var promise in promises)
            promise.PassFrame(battle);
        // Looks fall on frames 0, 6, 12 and so on, ten a second, which has to agree with
        // LooksASecond, by which promises turn looks into seconds.
        if (frame++ % FramesBetweenLooks != 0 || battle.levelController.levelStatus != LevelStatus.Running)
            return;
        foreach (var promise in promises)
            promise.Look(battle);
    }

    public LevelStatus End(Battle battle)
    {
        foreach (var promise in promises)
            promise.End(battle);
        return battle.levelController.levelStatus;
    }

    private void Hear(BaseAtom sound)
    {
        // Promises ask the battle for the place and the pilots, so a sound outside of one is
        // dropped.
        if (!Battle.HasInstance)
            return;
        foreach (var promise in promises)
            promise.Hear(sound);
    }
}
