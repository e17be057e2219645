using System.Runtime.CompilerServices;

namespace Tideward.Core;

/// <summary>
/// The root object. It starts the game at its first use, owns the managers, and lives across scenes until a logout destroys
/// it; the next use starts everything again. Its static shortcuts lead to the services that everybody needs.
/// </summary>
public sealed partial class Game : Component
{
    private const int PreloadAboveMegabytes = 2047;

    private static Game? _instance;

    static Game() => World.Resetting += ForgetRun;

    public static Game instance => current ?? new Node(nameof(GameObjectName.GameCenter)).Add<Game>();

    /// <summary>The root object without starting one: for clean-up code, which may run while the game goes down.</summary>
    public static Game? current => _instance.IsAlive() ? _instance : null;

    public ServerManager serverManager { get; private set; } = null!;
    public DataCenter dataCenter { get; private set; } = null!;
    public MessageCenter messageCenter { get; private set; } = null!;
    public AssetBundleManager assetBundleManager { get; private set; } = null!;
    public ResourceManager resourceManager { get; private set; } = null!;
    public CriManager criManager { get; private set; } = null!;
    public LanguageManager languageManager { get; private set; } = null!;
    public StrangeScreenConfig strangeScreenConfig { get; private set; } = null!;
    public ResourcePool resourcePool { get; private set; } = null!;

    public static Node? Find(GameObjectName name) => World.Find(name.ToEnumNOGCAllocString());

    public static T? FindComponent<T>(GameObjectName name)
        where T : class => Find(name)?.Get<T>();

    public static Node? FincGameObjectWithTagAndName(string name, string tag)
    {
        return Search(World.Roots);

        Node? Search(IReadOnlyList<Node> nodes) => nodes
            .Where(node => node.ActiveInTree)
            .Select(node => node.Name == name && node.Tag == tag ? node : Search(node.Children))
            .FirstOrDefault(found => found is not null);
    }

    public static void LoadFixCode() => PatchLoader.Load(ContentFolder.Download.Root);

    public T AddNewController<T>(GameObjectName name)
        where T : Component, new() => this.CreateComponentOnNewChild<T>(name.ToString());

    public void SetDefaultConfig()
    {
        if (!LocalStorage.isNew)
            return;
        LocalStorage.preLoad = Device.MemoryMegabytes > PreloadAboveMegabytes;
        LocalStorage.isNew = false;
        LocalStorage.Flush();
    }

    /// <summary>The last step of the start, empty so that a patch can put work there.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void TestHotFix() { }

    protected override void OnCreate()
    {
        if (current is not null)
        {
            Destroy();
            return;
        }

        _instance = this;
        Node.Name = nameof(GameObjectName.GameCenter);
        Node.KeepAcrossScenes = true;
        LoadFixCode();
        LocalStorage.Load();
        SetDefaultConfig();
        Clock.FixedStep = 1 / 30f;
        ResetSceneLight();
        LevelOfDetails.CheckDevices();
        ApplySettings();
        GameLogManager.Instance.SaveLogToLocal = false;
        CreateManagers();
        Game.Load<Template>("GUIScreenManager")?.Spawn(Node);
        GameLogManager.Instance.FilterLogType = LogLevel.Info;
        battleLogger.Enabled = true;
        TestHotFix();
    }

    private static void ForgetRun()
    {
        ClearTimeScale();
        GameTools.SortingOrderScale = 1;
    }

    // Each manager starts as it is added and may use those before it.
    private void CreateManagers()
    {
        serverManager = AddNewController<ServerManager>(GameObjectName.ServerManager);
        dataCenter = AddNewController<DataCenter>(GameObjectName.DataCenter);
        messageCenter = AddNewController<MessageCenter>(GameObjectName.MessageCenter);
        assetBundleManager = AddNewController<AssetBundleManager>(GameObjectName.AssetBundleManager);
        resourceManager = AddNewController<ResourceManager>(GameObjectName.ResourcesManager);
        criManager = AddNewController<CriManager>(GameObjectName.CriManager);
        languageManager = AddNewController<LanguageManager>(GameObjectName.LanguageManager);
        resourcePool = AddNewController<ResourcePool>(GameObjectName.PoolsManager);
        strangeScreenConfig = AddNewController<StrangeScreenConfig>(GameObjectName.StrangeScreenConfig);
        foreach (var type in TypeCatalog.All(typeof(FeatureManager)).OrderBy(type => type.Name, StringComparer.Ordinal))
            this.CreateChildGameObject(type.Name).Add(type);
    }
}
