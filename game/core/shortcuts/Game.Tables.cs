namespace Tideward.Core;

// Rows of the static tables.
public sealed partial class Game
{
    private static readonly GameConfigData defaultConfigData = new();

    /// <summary>Defaults stand in until the tables are loaded.</summary>
    public static GameConfigData ConfigData =>
        (DatasManager.isInit ? DatasManager.Get<GameConfigData>(1) : null) ?? defaultConfigData;

    /// <summary>A missing row is logged as an error.</summary>
    public static T? GetStaticData<T>(int id)
        where T : BaseData => DatasManager.Get<T>(id);

    /// <summary>The rows of the class's own table, in table order.</summary>
    public static T[] GetStaticDatas<T>(bool includeSubclasses = false)
        where T : BaseData => DatasManager.Gets<T>(includeSubclasses);

    public static bool HasStaticData<T>(int id)
        where T : BaseData => DatasManager.Has<T>(id);

    public static int[] GetEquipDataIDs<T>()
        where T : BaseData => Array.ConvertAll(GetStaticDatas<T>(), row => row.ID);
}
