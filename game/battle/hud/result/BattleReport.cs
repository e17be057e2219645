/*
 * Turns the end of a battle into a server request and judges the answer. The constructor keeps the
 * verdict and at once writes each pilot's condition into the shared client data, where Send picks
 * it up. Send chooses the request by the kind of stage. Settle must wait for the answer, because
 * it reads what the player's data holds by then and empties the tower's records that Send has
 * passed on.
 */
namespace Tideward.Battles.Hud;

/// <summary>What the server is told when a battle is over, in the request that the kind of stage calls for.</summary>
public sealed class BattleReport
{
    private readonly ClientData client = DataCenter.Data.ClientData;
    private readonly SceneType sceneType;
    private readonly bool isWin, isFallBack;
    private readonly byte stars;

    public BattleReport(Battle battle, SceneType sceneType, bool isWin, bool isFallBack, byte stars)
    {
        this.sceneType = sceneType;
        this.isWin = isWin;
        this.isFallBack = isFallBack;
        this.stars = stars;
        SaveGirlBattleStatus(battle);
    }

    public HttpManager.Operation Send()
    {
        // Only the modes that rank their players want the figures of a lost battle.
        var wantsFigures = isWin
            || sceneType is SceneType.AbilityTest or SceneType.TalentTower or SceneType.VestaTimedBoss or SceneType.VestaStage;
        // Null makes every figure below fall back to zero or to an empty collection, so a lost
        // battle is still reported, only without figures.
        var result = wantsFigures ? client.battleStatistic : null;
        var kills = result?.EnemyKilledNum ?? 0;
        var damage = result?.GetMaximumDamages() ?? 0;
        var casts = result?.SkillCastTimes ?? 0;
        // Cuts off the fraction: 92.8 seconds are sent as 92.
        var seconds = (int)(result?.Time ?? 0);
        var bossDamage = result?.TotalDamageDicToBossByMonsterID ?? [];
        var pilots = client.girlsStatus;

        // The order of the arms matters: a guarded one must stand before the plain one of its
        // kind. An ability test with a boss view open is reported as help with that boss, and
        // otherwise as one's own challenge. A tower battle that was fallen back from sends neither
        // pilots nor monsters. Kinds not listed use the common request.
        return sceneType switch
        {
            SceneType.SpringFestival2019 =>
                ServerManager.TowerBattleEnd(isWin, stars, pilots, kills, damage, damage, casts, seconds),
            SceneType.AbilityTest when UICommonData.ATBossView is { } boss =>
                ServerManager.ATAssistBattleEnd(boss.Id, bossDamage, kills, damage, damage, 1),
            SceneType.AbilityTest => ServerManager.ATChallengeBattleEnd(isWin, bossDamage, kills, damage, damage, 1),
            SceneType.TalentTower when isFallBack =>
                ServerManager.TalentTowerBattleEnd(isWin, stars, kills, damage, damage, casts, seconds),
            SceneType.TalentTower => ServerManager.TalentTowerBattleEnd(
                isWin, stars, pilots, client.battleMonsterStatus, kills, damage, damage, casts, seconds),
            SceneType.VestaTimedBoss => ServerManager.VestaBossBattleEnd(isWin, stars, kills, damage, damage, casts, seconds),
            SceneType.VestaStage => ServerManager.VestaBattleEnd(isWin, stars, kills, damage, damage, casts, seconds),
            _ => ServerManager.BattleEnd(isWin, stars, pilots, kills, damage, damage, casts, seconds, client.activityId),
        };
    }

    /// <summary>After the answer: whether it counts as won. One's own ability test does if no boss is left.</summary>
    public bool Settle()
    {
        // Happens after a defeat, too.
        if (sceneType == SceneType.TalentTower)
        {
            client.battleGroup?.Clear();
            client.girlsStatus.Clear();
            client.battleMonsterStatus.Clear();
        }
        // In one's own ability test the verdict of the fight itself is ignored here.
        return sceneType == SceneType.AbilityTest && UICommonData.ATBossView is null
            ? DataCenter.Data.protoATPlayer.PreBossUuid == -1
            : isWin;
    }

    /// <summary>
    /// Rounds up, so that a pilot with a sliver left isn't reported at 0: a ratio of 0.004 gives 1,
    /// and 0.425 gives 43.
    /// </summary>
    private static int Percent(float ratio) => (int)MathF.Ceiling(ratio * 100);

    private void SaveGirlBattleStatus(Battle battle)
    {
        foreach (var creation in UnitManager.GetGirlCreationList())
        {
            var unit = battle.unitManager.playerManager.players.FirstOrDefault(pilot => pilot?.GirlID == creation.girlID);
            // Replaces any earlier entry of the pilot. After a defeat, or for one who isn't among
            // the players, it is a blank record. A pilot without an active skill counts as having
            // no power.
            client.girlsStatus[creation.UniqueIndex] = isWin && unit is not null
                ? new() { Hp = Percent(unit.HPData.HpRatio), Power = Percent(unit.skillManager.ActiveSkill?.PowerRatio ?? 0) }
                : new();
        }
    }
}
