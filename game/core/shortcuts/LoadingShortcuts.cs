namespace Tideward.Core;

/// <summary>Loading and pooling. Assets are asked for by file name; a missing one is null.</summary>
public static class LoadingShortcuts
{
    extension(Game)
    {
        public static bool HasResource(string assetName) => Game.instance.assetBundleManager.HasResource(assetName);

        /// <summary>Null, without a complaint, for an empty name: a row that has no picture.</summary>
        public static T? Load<T>(string resourceName, bool isTemp = false)
            where T : Asset => resourceName is "" ? null : Game.instance.resourceManager.Load<T>(resourceName, isTemp);

        public static Asset? Load(string resourceName, Type type, bool isTemp = false) =>
            Game.instance.resourceManager.Load(resourceName, type, isTemp);

        /// <summary>Queues the load. For an asset that is cached, the callback runs before this returns.</summary>
        public static ResourceData Load<T>(
            string resourceName, Action<T?>? callBackWithResult, ParallelGroup parallelGroup = ParallelGroup.Normal,
            bool insertToHead = false, bool isTemp = false)
            where T : Asset =>
            Game.instance.resourceManager.Load(resourceName, callBackWithResult, parallelGroup, insertToHead, isTemp);

        public static ResourceData Load(
            string resourceName, Type type, Action<Asset?>? callBackWithResult,
            ParallelGroup parallelGroup = ParallelGroup.Normal, bool insertToHead = false, bool isTemp = false) =>
            Game.instance.resourceManager.Load(resourceName, type, callBackWithResult, parallelGroup, insertToHead, isTemp);

        public static ResourceData PreLoad<T>(string resourceName, bool insertToHead = false)
            where T : Asset => Load<T>(resourceName, null, ParallelGroup.PreLoad, insertToHead);

        public static void HaltPreLoad() => Game.current?.resourceManager.Halt(ParallelGroup.PreLoad);

        public static void UnloadUnusedAssets() => Game.current?.resourceManager.UnloadUnusedAssets();

        public static void Spawn<T>(string resourceName, Action<T?>? callBackWithResult, string poolName = ResourcePool.Battle)
            where T : class => Game.instance.resourcePool.Spawn(resourceName, callBackWithResult, poolName);

        /// <summary>False when there is no pool of that name.</summary>
        public static bool Despawn(
            Node ins, string poolName = ResourcePool.Battle, DespawnType despawnType = DespawnType.Deactivate) =>
            Game.current?.resourcePool.Despawn(ins, poolName, despawnType) ?? false;
    }
}
