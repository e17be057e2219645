/*
 * Offers the state of the current battle as named numbers. Every entry is a function, so a value
 * is read when it is asked for and follows the game from one battle to the next.
 */
namespace Tideward.Harness.Tours;

internal sealed class BattleValues : TourValues
{
    /// <summary>
    /// Without a battle, counts and flags differ: battle.enemies gives null, while battle.won
    /// compares null with Won and hands false to Flag. The null-conditional steps let these entries
    /// be read at any time, also between battles.
    /// </summary>
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["battle.shown"] = () => Flag(Game.battle is not null && !BattleInitTransition.isPlaying),
        ["battle.pilot"] = () => Game.battle?.currentPlayer?.GirlID,
        ["battle.running"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Running),
        ["battle.auto"] = () => Flag(Battle.IsAutoFight),
        ["battle.won"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Won),
        ["battle.lost"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Failed),
        ["battle.enemies"] = () => Game.battle?.unitManager.CurrentEnemyCount,
        ["battle.bosses"] = () => Game.battle?.unitManager.bosses.Count,
        ["battle.skillReady"] = () => Flag(Game.battle?.currentPlayer?.skillManager.IsSkillEnableToCast(0) == true),
        ["battle.dangers"] = () => Game.battle?.levelController.enemySkillAreas.Count,
        ["battle.breakBar"] = () => Flag(Game.battle?.battleUI.breakBar.Node.Active == true),
        ["battle.casts"] = () => Game.battle?.battleStatistic.GetSkillCastTimes(),
        ["battle.kills"] = () => Game.battle?.battleStatistic.GetKillEnemyNumber(),
        ["result.rewards"] = () => Flag(ScreenQuery.Find("itemListPanel").Any()),
    };
}
