/*
 * Chooses the buffs of each side once per stage and hands them to units. InitSceneBuffs must run
 * first, as it fills the two lists that AddSceneBuffsToUnit reads for each new unit. Where a side
 * has a delay, InitSceneBuffs also starts a routine on the roster that serves the units already
 * standing when the time comes.
 */
namespace Tideward.Battles.Flow;

/// <summary>The buffs that a stage gives to a whole side, from the start or after a delay.</summary>
public sealed class SceneBuffs(UnitManager roster)
{
    private List<int> playerSceneBuffs = [];
    private List<int> enemySceneBuffs = [];

    public static void Give(BaseUnit unit, int buffID)
    {
        var source = new SourceData { buffID = buffID, owner = unit, sourceType = SourceType.Other };
        unit.buffManager.Add(buffID, unit.Entity, source);
    }

    public static List<int> GetSceneBuffs(bool isPlayer, StagePartData stagePartData)
    {
        var (offered, count) = isPlayer
            ? (stagePartData.PlayerBuffs, stagePartData.randomPlayerBuffNum)
            : (stagePartData.EnemyBuffs, stagePartData.randomEnemyBuffNum);
        // A count below 1 means the whole offer. Blank ids are removed after the draw, so they use
        // up places: if 2 are drawn from a shuffled 0, 7, 5, only 7 remains.
        return [.. (count < 1 ? offered : GameTools.RandomSort(offered).Take(count)).Where(id => id > 0)];
    }

    public void InitSceneBuffs()
    {
        var script = Battle.StagePartData;
        // Drawn here and kept, so that units arriving later get the same random choice as the
        // first ones.
        playerSceneBuffs = GetSceneBuffs(isPlayer: true, script);
        enemySceneBuffs = GetSceneBuffs(isPlayer: false, script);
        if (script.playerBuffDelayTime > 0)
            roster.Run(CheckSceneBuffDelay(script.playerBuffDelayTime, Camp.Player, playerSceneBuffs));
        if (script.enemyBuffDelayTime > 0)
            roster.Run(CheckSceneBuffDelay(script.enemyBuffDelayTime, Camp.Evil, enemySceneBuffs));
    }

    public void AddSceneBuffsToUnit(BaseUnit p, bool isPlayer)
    {
        var delay = isPlayer ? Battle.StagePartData.playerBuffDelayTime : Battle.StagePartData.enemyBuffDelayTime;
        // Before the delay has passed, the side's scene buffs are left to CheckSceneBuffDelay.
        if (Battle.instance.levelController.GameTime < delay)
            return;
        foreach (var id in isPlayer ? playerSceneBuffs : enemySceneBuffs)
            Give(p, id);
        var sortie = Battle.instance.sortie;
        foreach (var id in isPlayer ? sortie.PilotBuffs : sortie.MonsterBuffs)
            Give(p, id);
    }

    private IEnumerator<Wait> CheckSceneBuffDelay(float delayTime, Camp camp, List<int> sceneBuffs)
    {
        yield return Wait.Until(() => Battle.instance.levelController.GameTime >= delayTime);
        // FindAll returns a new list, so the loop does not depend on the roster staying unchanged
        // while buffs are given.
        foreach (var unit in roster.units[camp].FindAll(unit => unit is { initReady: true, isDead: false }))
        {
            // A unit that arrived just as the delay ran out may already have its buffs from
            // AddSceneBuffsToUnit, so those it holds are skipped.
            foreach (var id in sceneBuffs.Where(id => unit.buffManager.GetBuffByID(id, false) is null))
                Give(unit, id);
        }
    }
}
