namespace Tideward.Battles.Flow;

// Making, finding and commanding units. A range of 0 or less is the whole battle.
public sealed partial class Battle
{
    private static UnitFinder Finder => instance.unitManager.unitFinder;

    public static void CreateMonster(
        ChuguaiData.Monsters.BornPoint bornPoint, string? singleAI, Vector3 position, UnitProperty propertys,
        StartMovieData? startMovieData, Action<MonsterUnit?>? success, Camp camp = Camp.Evil) =>
        instance.unitManager.LoadMonster(bornPoint, singleAI, position, propertys, startMovieData, success, camp);

    public static void KillAllMonsters()
    {
        foreach (var unit in GetOpponentUnitsInRange(default, CurrentPlayer?.camp ?? Camp.Player).ToArray())
            unit.DieCompel(null, true, false);
    }

    public static FaceDirectionType ReverseDirection(FaceDirectionType faceDirection) => faceDirection switch
    {
        FaceDirectionType.Left => FaceDirectionType.Right,
        FaceDirectionType.Right => FaceDirectionType.Left,
        _ => FaceDirectionType.None,
    };

    public static List<BaseUnit> GetUnitsInRange(
        Vector3 position, float range, Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetUnitsInRange(position, range, camps, options);

    public static List<BaseUnit> GetUnitsInRangeByDistance(
        Vector3 position, float range, Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetUnitsInRangeByDistance(position, range, camps, options);

    public static List<BaseUnit> GetOpponentUnitsInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default) =>
        Finder.GetOpponentUnitsInRange(position, camp, range, options);

    public static List<BaseUnit> GetAlienUnitsInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default) =>
        Finder.GetAlienUnitsInRange(position, camp, range, options);

    public static BaseUnit? GetClosestUnitInRange(
        Vector3 position, float range, List<BaseUnit>? exclusion, Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetClosestUnitInRange(position, range, exclusion, camps, options);

    public static BaseUnit? GetClosestOpponentUnitInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default, List<BaseUnit>? exclusion = null) =>
        Finder.GetClosestOpponentUnitInRange(position, camp, range, options, exclusion);

    public static BaseUnit? GetRandomOpponentUnitInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default, List<BaseUnit>? exclusion = null) =>
        Finder.GetRandomOpponentUnitInRange(position, camp, range, options, exclusion);

    public static List<BaseUnit> GeMonstersInRange(
        Vector3 position, MonsterType[] monsterTypes, float range, Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetMonstersByTypeInRange(position, monsterTypes, range, camps, options);

    public static BaseUnit? GetRandomUnit(Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetRandomUnit(camps, options);

    public static List<BaseUnit> GetUnitsByCamps(Camp[] camps, UnitFinderOptions options = default) =>
        Finder.GetUnitsByCamps(camps, options);

    public static void SetAllUnitsControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        instance?.unitManager.SetAllUnitsControlable(value, invincible, paused, keyString);
        instance?.OfferControls(value);
    }

    public static void SetPlayersControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null)
    {
        instance.unitManager.SetPlayersControlable(value, invincible, paused, keyString);
        instance.OfferControls(value);
    }

    public static void SetMonstersControlable(bool value, bool invincible = true, bool paused = true, string? keyString = null) =>
        instance.unitManager.SetMonstersControlable(value, invincible, paused, keyString);

    private void OfferControls(bool value)
    {
        battleUI.SetInputEnabled(value);
        battleUI.SetMainPanelVisible(value, false);
    }
}
