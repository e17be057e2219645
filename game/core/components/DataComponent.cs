namespace Tideward.Core;

/// <summary>Any data hung on a node, under a key of the caller's or under its own type.</summary>
public sealed class DataComponent : Component
{
    public Dictionary<object, object?> datas { get; } = [];

    public object? GetData(object key) => datas.GetValueOrDefault(key);

    public T? GetData<T>(object key) => GetData(key) is { } data ? (T)data : default;

    public T? GetData<T>() => GetData<T>(typeof(T));

    public void SaveData(object? data, object key) => datas[key] = data;

    public void SaveData<T>(T data, bool coverOldData)
    {
        if (coverOldData || !datas.ContainsKey(typeof(T)))
            datas[typeof(T)] = data;
        else
            Log.Error("已经有指定类型数据,不能覆盖!");
    }
}

/// <summary>The data of a node, without asking for its <see cref="DataComponent"/> first.</summary>
public static class DataComponentExtension
{
    public static void SaveDynamicData<T>(this Node node, T data, bool coverOldData) =>
        node.GetOrAdd<DataComponent>().SaveData(data, coverOldData);

    public static void SaveDynamicDataByKey(this Node node, object? data, object key) =>
        node.GetOrAdd<DataComponent>().SaveData(data, key);

    public static T? GetDynamicData<T>(this Node node) => node.Get<DataComponent>() is { } holder ? holder.GetData<T>() : default;

    public static T? GetDynamicDataByKey<T>(this Node node, object key) => node.GetOrAdd<DataComponent>().GetData<T>(key);
}
