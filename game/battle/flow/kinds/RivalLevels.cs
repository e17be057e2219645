namespace Tideward.Battles.Flow;

/// <summary>
/// A race against a rival team, won when the pilot whom <see cref="BattleEvent.CREATE_PVP_PLAYERS"/> announces falls. A field's
/// template may carry it.
/// </summary>
public class PVPLevelKillMonstersNow : Level
{
    protected static IEventDispatcher Roster => Battle.instance.unitManager.eventDispatcher;

    protected override void OnCreate() => Roster.AddListener(BattleEvent.CREATE_PVP_PLAYERS, CreatPVPPlayerHandler);

    private static void CreatPVPPlayerHandler(BattleEvent created) =>
        created.triggerUnit?.eventDispatcher.AddListener(UnitEvent.DIE, PlayWin);

    private static void PlayWin(UnitEvent death) => Battle.instance.levelController.CallWinFunc();
}

/// <summary>The race in colours: units wear their team's sign, and new waves sweep away what is left of the old.</summary>
public sealed class PVPLevelKillMonsters : PVPLevelKillMonstersNow
{
    private const int SignOrder = 20;

    private static readonly PrefabData[] RedSign = [PrefabData.Create("511070"), PrefabData.Create("511070_2")];
    private static readonly PrefabData[] BlueSign = [PrefabData.Create("511068"), PrefabData.Create("511068_2")];

    protected override void OnCreate()
    {
        base.OnCreate();
        Roster.AddListener(BattleEvent.CREATE_PLAYERS, _ => Run(AddSign(Battle.CurrentPlayer)));
        Roster.AddListener(BattleEvent.CREATE_MONSTER, created => Run(AddSign(created.triggerUnit)));

        // At once: a frame later, the first of the new wave would be swept away too.
        Battle.instance.levelController.eventDispatcher.AddListener(BattleEvent.CREATE_MONSTER_WAVE, Battle.KillAllMonsters);
    }

    private static IEnumerator<Wait> AddSign(BaseUnit? unit)
    {
        // A wave gives a monster its team only after it has been announced.
        yield return Wait.Frame;
        if (!unit.IsAlive() || unit.propertys.groupType is not (UnitGroupType.Red or UnitGroupType.Blue))
            yield break;
        var sign = unit.propertys.groupType == UnitGroupType.Red ? RedSign : BlueSign;
        DisplayEffect?[] worn = [Wear(unit, sign[0], -SignOrder), Wear(unit, sign[1], SignOrder)];
        yield return Wait.Until(() => !unit.IsAlive() || unit.isDead);
        foreach (var effect in worn)
        {
            if (effect.IsAlive() && effect.unit == unit)
                effect.DestroySelf(immediately: true);
        }
    }

    private static DisplayEffect? Wear(BaseUnit unit, PrefabData look, int order) => unit.equipManager.CreateEffectAtBone(new()
    {
        effect = { path = look, unit = unit, extraSortingOrder = order, lockSortingOrder = false },
        boneName = UnitBone.ROOT,
        followBonePosition = true,
    });
}
