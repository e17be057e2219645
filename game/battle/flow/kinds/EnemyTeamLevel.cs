/*
 * Puts a second squad on the field once the player's own has been created, casts its skills and
 * reports the win. CREATE_PLAYERS starts Duel, which builds the team, waits for its fall and then
 * tells the level controller; subclasses supply the line-up. enemyPlayers is filled by Enlist
 * alone, so in a relay, where CreateOpponents builds the team, OnStep has nobody to cast for and
 * opponentPlayerManager decides the end.
 */
namespace Tideward.Battles.Flow;

/// <summary>
/// A level against another squad of pilots, who stand opposite and cast whenever they can. It is won when they have fallen.
/// </summary>
public abstract class EnemyTeamLevel : Level
{
    private const float Distance = 50;

    private readonly List<PlayerUnit> enemyPlayers = [];

    private static UnitManager Units => Battle.instance.unitManager;

    protected abstract IEnumerable<GirlCreation> GetGirlCreationList();

    protected override void OnCreate() =>
        Units.eventDispatcher.AddListener(BattleEvent.CREATE_PLAYERS, CreatPlayerHandler);

    protected override void OnStep()
    {
        foreach (var enemy in enemyPlayers)
        {
            // The target is picked last, so that no search is made for a skill that cannot be cast
            // yet.
            if (!enemy.isDead && enemy.skillManager.ActiveSkill?.IsEnableToCast == true
                && enemy.aiManager.AutoSelectSkillTarget())
                enemy.CastActiveSkill();
        }
    }

    private void CreatPlayerHandler(BattleEvent created)
    {
        Units.eventDispatcher.RemoveListener(BattleEvent.CREATE_PLAYERS, CreatPlayerHandler);
        Run(Duel());
    }

    private IEnumerator<Wait> Duel()
    {
        // A list, because the source may be lazy: a second pass over the mirror's Select would
        // clone again, while the formation and CreateTeam must see the same objects.
        var creations = GetGirlCreationList().ToList();
        var formation = new StartPositionCreator(creations, Units.StartPosition + Vector3.UnitX * Distance, faceToRight: false);
        yield return Wait.For(Battle.instance.sortie.IsRelay
            ? Units.CreateOpponents(creations, formation)
            : CreateTeam(creations, formation));

        var level = Battle.instance.levelController;
        // Waited for after the team is complete, since TrueForAll is true for an empty list.
        yield return Wait.Until(() =>
            enemyPlayers.TrueForAll(static enemy => enemy.isDead) && Units.opponentPlayerManager.isAllPlayerDead);
        // WinFunc waits for this, and StartJudges does not set it for such a level.
        level.canWin = true;
        level.CallWinFunc();
        level.EndScript();
    }

    private IEnumerator<Wait> CreateTeam(List<GirlCreation> creations, StartPositionCreator formation)
    {
        foreach (var creation in creations)
        {
            creation.camp = Camp.Evil;
            yield return Wait.For(
                Units.CreateGirl<PlayerUnit>(creation, formation.GetStartPositionByGirlID(creation.UniqueIndex), Enlist));
        }
    }

    private void Enlist(PlayerUnit enemy)
    {
        enemy.IsAutobot = true;
        enemy.propertys.groupType = UnitGroupType.Red;
        enemy.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        enemyPlayers.Add(enemy);
    }
}

/// <summary>Against the rivals whom the sortie names.</summary>
public sealed class PVPLevelKillEnemyPlayer : EnemyTeamLevel
{
    protected override IEnumerable<GirlCreation> GetGirlCreationList() => Battle.instance.sortie.LineUpRivals();
}

/// <summary>Against a mirror of the squad.</summary>
public sealed class CountryWarLevelKillEnemyPlayer : EnemyTeamLevel
{
    /// <summary>
    /// Clones, because CreateTeam writes Camp.Evil into them and the player's own line-up must keep
    /// its camp.
    /// </summary>
    protected override IEnumerable<GirlCreation> GetGirlCreationList() =>
        UnitManager.GetGirlCreationList().Select(creation => creation.Clone());
}
