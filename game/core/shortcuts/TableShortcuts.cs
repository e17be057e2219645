namespace Tideward.Core;

/// <summary>Rows of the static tables.</summary>
public static class TableShortcuts
{
    private static readonly GameConfigData defaultConfigData = new();

    extension(Game)
    {
        /// <summary>Defaults stand in until the tables are loaded.</summary>
        public static GameConfigData ConfigData =>
            (DatasManager.isInit ? DatasManager.Get<GameConfigData>(1) : null) ?? defaultConfigData;

        /// <summary>A row that is missing, or of another class, is logged as an error.</summary>
        public static T? GetStaticData<T>(int id)
            where T : BaseData
        {
            try
            {
                return DatasManager.Get<T>(id);
            }
            catch (InvalidCastException failure)
            {
                Log.Error($"获取数据{typeof(T).Name}:{id}  出错:{failure.Message}");
                return null;
            }
        }

        /// <summary>The rows of the class's own table, in table order.</summary>
        public static T[] GetStaticDatas<T>(bool includeSubclasses = false)
            where T : BaseData => DatasManager.Gets<T>(includeSubclasses);

        public static bool HasStaticData<T>(int id)
            where T : BaseData => DatasManager.Has<T>(id);

        public static int[] GetEquipDataIDs<T>()
            where T : BaseData => Array.ConvertAll(GetStaticDatas<T>(), row => row.ID);
    }
}
