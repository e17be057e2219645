namespace Tideward.Media;

/// <summary>Decides which content version is installed and keeps its bundles open.</summary>
public sealed partial class AssetBundleManager : Component
{
    public const string EMPTY = "";
    public const string COMPLETED = "completed";
    public const string ERROR = "error";

    /// <summary>The name of the content folder: in the package, in the data folder and on every content server.</summary>
    public const string abPath = "Android";

    /// <summary>What a <see cref="PackageAssetMode.PartInPackage"/> build carries.</summary>
    private static readonly string[] InPathFiles =
    [
        "font/", "data_", "public_", "language/", "ui/common_", "ui/login_", "ui/contrylogo", "loaging_image_", "ui_",
        CriManager.localPath + "/CV_Rezidiz", CriManager.localPath + "/Quillane", CriManager.localPath + "/UI",
        CriManager.localPath + "/BGM_UI_Login", "atlas/", "spine/actioneffect_",
    ];

    private readonly List<Bundle> bundles = [];
    private readonly Dictionary<Type, HashSet<string>> indexed = [];
    private volatile bool isDamaged;
    private bool isReinstallOffered;

    static AssetBundleManager() => World.Resetting += () => assetBundleLoadState = EMPTY;

    public static AssetBundleManager? instance { get; private set; }
    public static string assetBundleLoadState { get; set; } = EMPTY;
    public static PackageAssetMode assetMode { get; set; } = PackageAssetMode.AllOnServer;

    /// <summary>The open version; 0 when none is.</summary>
    public long version { get; private set; }

    public bool useDownloadVersion { get; private set; }
    public bool hasLocalVersion { get; private set; }

    /// <summary>The audio files of the open version by name; null until its list is read.</summary>
    public Dictionary<string, ABItem>? criItems { get; private set; }

    public static StorageType GetBundleStorageType(string path) => assetMode switch
    {
        PackageAssetMode.PartInPackage when !InPathFiles.Any(start => path.StartsWith(start, StringComparison.Ordinal)) =>
            StorageType.OnServer,
        PackageAssetMode.ByModule => StorageType.ByModule,
        _ => StorageType.InPackage,
    };

    public static Asset? Load(string assetName, Type type)
    {
        var asset = Assets.Load(assetName, type);
        if (asset is null)
            Log.Error(assetName + "在打包文件中不存在！");
        return asset;
    }

    public bool HasResource(string assetName) => Assets.Has<Asset>(assetName);

    public void LoadAllAssetBundles()
    {
        UnLoadAllAssetBundles();
        (isDamaged, isReinstallOffered) = (false, false);
        GetResourceVersion();
        Log.Info($"读取到本地资源版本号:{version}");
        if (version == 0)
            Log.Error("读取本地版本号失败");
        else if (ContentFolder.ReadManifest(Locate(ContentFolder.ManifestName(version))) is not { } paths)
            DiscardManifest();
        else if (Open(paths))
            LoadCriItems();
        Bundle.ForgetClosed();
    }

    /// <summary>Assets that are in use stay so.</summary>
    public void UnLoadAllAssetBundles()
    {
        if (bundles.Count > 0)
            Assets.UnloadUnused();
        bundles.ForEach(Assets.Unmount);
        bundles.Clear();
        indexed.Clear();
    }

    /// <returns>The full path of an audio file; null when the open version does not list it.</returns>
    public string? GetCriPath(string path)
    {
        var name = path.Replace('\\', '/');
        if (name.Length == 0)
            return name;
        if (criItems is null)
            return ContentFolder.Packaged.PathOf(name);
        if (criItems.TryGetValue(name, out var item))
            return Locate(item.path);
        Log.Error($"没有名字为{name}的cri音频资源！");
        return null;
    }

    /// <summary>Whether all of a version has been fetched: its list and manifest are written last.</summary>
    public bool IsPreLoadComplete(long newVersion) =>
        ContentFolder.Download.Has(ContentFolder.ManifestName(newVersion))
        && ContentFolder.Download.Has(ContentFolder.ListName(newVersion));

    public bool HasExpandResources() => IsPreLoadComplete(version);

    /// <summary>Gives the installed version up, so that the next start installs or downloads it again.</summary>
    public void ResetResourceVersion()
    {
        ContentFolder.Download.Delete(ContentFolder.ListName(version));
        ContentFolder.Download.SaveResourceVersion(Const.GetScriptSourceVersion());
    }

    protected override void OnCreate()
    {
        instance = this;
        CueSheets.PathResolver = GetCriPath;
        Bundle.DamageFound += NoteDamage;
        InstallShipped();
        LoadAllAssetBundles();
    }

    protected override void OnStep()
    {
        if (isDamaged)
            OfferReinstall();
    }

    protected override void OnDestroy()
    {
        Bundle.DamageFound -= NoteDamage;
        UnLoadAllAssetBundles();
        if (instance == this)
            instance = null;
    }

    private void NoteDamage() => isDamaged = true;

    /// <summary>A player who was told of damage comes by here again. Without the content there would be nothing to see.</summary>
    private static void InstallShipped()
    {
        try
        {
            ShippedContent.Install();
        }
        catch (Exception fault)
        {
            Log.Exception(fault);
            App.Fail(fault);
        }
    }

    /// <summary>The download copy of a file wins over the packaged one.</summary>
    private static string Locate(string path) =>
        (ContentFolder.Download.Has(path) ? ContentFolder.Download : ContentFolder.Packaged).PathOf(path);

    private static Bundle? TryLoadFromFile(string path)
    {
        if (ContentFolder.Download.Has(path))
        {
            if (Bundle.Open(ContentFolder.Download.PathOf(path)) is { } bundle)
                return bundle;
            Log.Error("无法读取外部文件" + ContentFolder.Download.PathOf(path));
        }

        var packaged = ContentFolder.Packaged;
        return GetBundleStorageType(path) != StorageType.OnServer && packaged.Has(path)
            ? Bundle.Open(packaged.PathOf(path))
            : null;
    }

    private void GetResourceVersion()
    {
        var folder = ContentFolder.Download;
        var least = assetMode == PackageAssetMode.AllOnServer ? Const.GetScriptClientVersion() : Const.GetScriptSourceVersion();
        var installed = folder.Version ?? -1;
        hasLocalVersion = folder.HasVersionFile;
        useDownloadVersion = installed >= least && folder.Has(ContentFolder.ManifestName(installed));
        version = useDownloadVersion ? installed : Const.GetScriptSourceVersion();
    }

    private void DiscardManifest()
    {
        Log.Error($"读取文件列表失败({version})。将清除本地缓存重新下载资源！");
        ContentFolder.Download.Delete(ContentFolder.ManifestName(version));
        ResetResourceVersion();
        version = 0;
        Run(LogOut());
    }

    /// <summary>All cores open the bundles; of two assets with the same name, the first in the order of the paths wins.</summary>
    /// <returns>False when the version cannot be used. The package may lack bundles; a download must be whole.</returns>
    private bool Open(string[] paths)
    {
        var opened = paths.AsParallel().AsOrdered().Select(TryLoadFromFile).ToArray();
        bundles.AddRange(opened.OfType<Bundle>());
        return paths.Zip(opened).All(each => Mount(each.First, each.Second));
    }

    private bool Mount(string path, Bundle? bundle)
    {
        if (bundle is not null)
        {
            if (!IsOtherLanguage(path))
                Assets.Mount(bundle.Sources.Where(IsFirstOfItsName));
            return true;
        }

        Log.Error($"加载AssetBundle {path} 失败！");
        if (!useDownloadVersion)
            return true;
        assetBundleLoadState = ERROR;
        ResetResourceVersion();
        Run(LogOut());
        return false;
    }

    /// <summary>
    /// A frame later: the game may be in the middle of its start. The next start installs the shipped content again.
    /// </summary>
    private static IEnumerator<Wait> LogOut()
    {
        yield return Wait.Frame;
        Game.ResetGame();
    }

    private static bool IsOtherLanguage(string path) =>
        LanguageTools.IsLanguageBundle(path)
        && LanguageTools.GetLanguageTypeByLanguageBundleName(path) != LanguageTools.GetLanguageType(0);

    private bool IsFirstOfItsName(AssetSource source)
    {
        if (!indexed.TryGetValue(source.Kind, out var names))
            indexed[source.Kind] = names = new(StringComparer.OrdinalIgnoreCase);
        var isFirst = names.Add(source.Name);
        if (!isFirst)
            Log.Error("重名，资源失效：" + source.Path);
        return isFirst;
    }

    private void LoadCriItems()
    {
        assetBundleLoadState = COMPLETED;
        var items = (useDownloadVersion ? ContentFolder.Download : ContentFolder.Packaged).ReadFileList(version);
        criItems = items?.Where(item => item.type == ABItem.AudioType)
            .DistinctBy(item => item.name).ToDictionary(item => item.name);
        if (criItems is null)
            ContentAlert.Show(ContentAlert.NoLocalList);
        else
            CriManager.instance?.Init();
    }
}
