namespace Tideward.Battles.Flow;

/// <summary>
/// A level against another squad of pilots, who stand opposite and cast whenever they can. It is won when they fall.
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
        var creations = GetGirlCreationList().ToList();
        var formation = new StartPositionCreator(creations, Units.StartPosition + Vector3.UnitX * Distance, faceToRight: false);
        foreach (var creation in creations)
        {
            creation.camp = Camp.Evil;
            yield return Wait.For(
                Units.CreateGirl<PlayerUnit>(creation, formation.GetStartPositionByGirlID(creation.UniqueIndex), Enlist));
        }

        var level = Battle.instance.levelController;
        yield return Wait.Until(() => enemyPlayers.TrueForAll(static enemy => enemy.isDead));
        level.canWin = true;
        level.CallWinFunc();
        level.EndScript();
    }

    private void Enlist(PlayerUnit enemy)
    {
        enemy.IsAutobot = true;
        enemy.propertys.groupType = UnitGroupType.Red;
        enemy.faceDirectionManager.SetFaceDirection(FaceDirectionType.Left, true);
        enemyPlayers.Add(enemy);
    }
}

/// <summary>Against the player's own second team, or the first if there is no second.</summary>
public sealed class PVPLevelKillEnemyPlayer : EnemyTeamLevel
{
    protected override IEnumerable<GirlCreation> GetGirlCreationList() =>
        DataCenter.GetBattleGroupByIndex(DataCenter.Data.BattleGroup.ContainsKey(2) ? 2 : 1)
            .Where(DataCenter.Data.Girls.ContainsKey)
            .Select(id => UnitManager.CreateGirlCreation(DataCenter.Data.Girls[id]))
            .OfType<GirlCreation>();
}

/// <summary>Against a mirror of the squad.</summary>
public sealed class CountryWarLevelKillEnemyPlayer : EnemyTeamLevel
{
    protected override IEnumerable<GirlCreation> GetGirlCreationList() =>
        UnitManager.GetGirlCreationList().Select(creation => creation.Clone());
}
