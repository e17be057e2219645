namespace Tideward.Media;

public sealed partial class AssetBundleManager
{
    /// <summary>One file of a content version, as the version's file list describes it.</summary>
    [Serializable]
    public struct ABItem
    {
        public const int BundleType = 0;
        public const int AudioType = 1;
        public const int PatchType = 3;

        /// <summary>Unique in its list, and the same in every version.</summary>
        public string name;

        /// <summary>Relative to the content folder, here and on the servers.</summary>
        public string path;

        public long fileSize;
        public string md5;
        public int type;
        public int storageType;

        /// <summary>A patch is kept under its name, where the next start looks for it.</summary>
        public readonly string StoredPath => type == PatchType ? name : path;
    }
}
