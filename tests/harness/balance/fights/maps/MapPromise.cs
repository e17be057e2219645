using Tideward.Map;

namespace Tideward.Harness.Balance.Fights.Maps;

/// <summary>A promise that is kept or broken on a stage map. Each run has objects of its own.</summary>
internal abstract class MapPromise : Promise
{
    protected override string Place => $"{Map.stageData.ID} at {Map.navTime:0.0} s of walking";

    protected static NavController Map => NavController.instance!;

    public static List<MapPromise> All() =>
    [
        .. from type in typeof(MapPromise).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(MapPromise)) && !type.IsAbstract
        select (MapPromise)Activator.CreateInstance(type)!,
    ];

    /// <summary>After each frame in which the map runs. A battle leaves a map of new objects.</summary>
    public abstract void Look();
}
