/*
 * Collects the templates, behaviour trees and pictures a battle may need in a PreloadList and
 * requests them from Game. CreatePrefabPools gathers the common templates, the frenzy buff, the
 * pilots, the stage script and the battle config; PreloadStance does the same for a single pilot's
 * stance. Both end in Preload, where a template gets its pool in a callback once it has arrived.
 */
namespace Tideward.Battles.Flow;

/// <summary>
/// Loads, as a battle opens, every template that it can show, and lets the pool make spares of those that are needed in numbers.
/// Nothing waits for it: what is needed earlier is loaded then.
/// </summary>
public static class BattlePreloadManager
{
    /// <summary>
    /// The number is handed to CreatePrefabPool as the count of spares; with 0 the template is
    /// still loaded and its pool still requested.
    /// </summary>
    private static readonly (PrefabData Template, int Spares)[] Common =
    [
        (BattleCommonResources.MonsterHPBar, 0),
        (BattleCommonResources.MonsterArrow, 0),
        (BattleCommonResources.MissingSign, 0),
        (BattleCommonResources.AmbushSign, 0),
        (BattleCommonResources.TargetSign, 0),
        (BattleCommonResources.BottomCircle, 0),
        (BattleCommonResources.FloatTextWHITE, 4),
        (BattleCommonResources.FloatTextYELLOW, 4),
        (BattleCommonResources.FloatTextSTATIC, 4),
        (BattleCommonResources.FloatTextMISS, 4),
        (BattleCommonResources.FloatTextGREEN, 2),
        (BattleCommonResources.FloatTextSKILL, 3),
        (BattleCommonResources.FloatTextABSORB, 3),
        (BattleCommonResources.FloatTextGRAY, 3),
        (BattleCommonResources.HateLine, 2),
        (BattleCommonResources.BreakAnim, 2),
        (BattleCommonResources.BreakAnim2, 0),
        (BattleCommonResources.Comeback, 0),
        (BattleCommonResources.UIIcon, 2),
        (BattleCommonResources.Aim, 0),
        (PrefabData.Create(nameof(BattleDarkModeAnim)), 2),
        (BattleCommonResources.BossWarning, 0),
        (BattleCommonResources.SnipeSign, 0),
        (BattleCommonResources.DropEffectR, 0),
        (BattleCommonResources.DropEffectSR, 0),
        (BattleCommonResources.DropEffectSSR, 0),
    ];

    public static void CreatePrefabPools()
    {
        var list = new PreloadList();
        foreach (var (template, spares) in Common)
            list.AddTemplate(template.asset, spares);
        list.AddAllIn(DatasManager.TryGet1<BuffData>(LevelJudges.FrenzyBuff));
        foreach (var pilot in UnitManager.GetGirlCreationList())
            list.AddPilot(pilot);
        list.AddScript(Battle.StagePartData);
        list.AddAllIn(Battle.configData);

        // The pool gets the names before any load is requested. PreloadStance leaves this set
        // alone, so the names of a stance loaded later are not handed over here.
        Game.instance.resourcePool.PreloadNames = list.Templates.Keys;
        Preload(list);
    }

    /// <summary>
    /// Some 20 MB on the card, so those who relieve others have theirs loaded as they enter. Rivals show theirs, too.
    /// </summary>
    public static void PreloadStance(GirlCreation pilot)
    {
        var list = new PreloadList();
        list.AddStance(pilot.girlSkinData);
        Preload(list);
    }

    public static void Preload(PreloadList list)
    {
        foreach (var (name, spares) in list.Templates)
            Load(name, spares);
        foreach (var tree in list.Trees)
            Game.PreLoad<BehaviourTree>(tree);
        foreach (var picture in list.Pictures)
            Game.PreLoad<Sprite>(picture);
    }

    /// <summary>
    /// Does nothing if there is no current game, so it can also be called while all is being shut
    /// down.
    /// </summary>
    public static void Clear() => Game.current?.resourcePool.PreloadNames = null;

    private static void Load(string name, int spares)
    {
        // The battle is remembered at the time of the request, because the template may arrive
        // after it has ended or another has begun. Arrive checks this battle, not the current one,
        // and makes no pool if it is gone. A failed load is logged with the seconds since the
        // request, and the others go on.
        var battle = Battle.instance;
        var queued = Clock.RealTime;
        Game.Load<Template>(name, Arrive, ParallelGroup.PreLoad);

        void Arrive(Template? template)
        {
            if (template == null)
                Game.battleLogger.Info($"对象池:{name}加载失败!,用时:{Clock.RealTime - queued}");
            else if (battle.IsAlive())
                Game.instance.resourcePool.CreatePrefabPool(template, spares);
        }
    }
}
