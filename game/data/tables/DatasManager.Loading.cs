using System.Diagnostics;

namespace Tideward.Data;

public static partial class DatasManager
{
    public const string TableBundle = "data_tables";
    public const string TextBundle = "language/tc_texts";
    public const string TextResource = "TC_LanguageData";

    // Long enough that a run without a window cannot spin through its frames before the jobs have had their turn.
    private const int PollMilliseconds = 4;

    static DatasManager() => World.Resetting += Clear;

    /// <summary>
    /// Two, so that two jobs can read them side by side. The second holds the rows whose classes belong to the floor above. The
    /// server has none of these, and skips it.
    /// </summary>
    public static IReadOnlyList<string> Resources { get; } = ["datass", "datass2"];

    public static string ResourceOf(Type table) => Resources[table.Assembly == typeof(BaseData).Assembly ? 0 : 1];

    public static bool startLoad { get; private set; }
    public static bool isInit { get; private set; }

    /// <summary>The share of the bytes read so far.</summary>
    public static float progress { get; private set; }

    /// <summary>Asks for a new load. The present rows stay readable until it is complete.</summary>
    public static void Clear()
    {
        startLoad = false;
        isInit = false;
        sysdic = null;
    }

    /// <summary>
    /// Loads the tables while frames go on. Whatever goes wrong is reported, and the load may then be started again.
    /// </summary>
    public static IEnumerator<Wait> LoadBaseData()
    {
        if (startLoad)
            yield break;
        startLoad = true;
        progress = 0;
        var began = Stopwatch.GetTimestamp();
        var reading = new TableReading(name => Assets.Load<DataAsset>(name)?.Bytes);
        var tables = reading.Assemble();
        while (Task.WaitAny([tables], App.IsRepeatable ? Timeout.Infinite : PollMilliseconds) < 0)
        {
            progress = reading.Progress;
            yield return Wait.Frame;
        }

        try
        {
            Install(tables.GetAwaiter().GetResult());
            Log.Info($"Data：{Stopwatch.GetElapsedTime(began).TotalSeconds:F3}\n{reading.Timings}");
        }
        catch (Exception failure)
        {
            startLoad = false;
            if (failure is InvalidDataException)
                Log.Error(failure.Message);
            else
                Log.Exception(failure, "tables");
            Game.current?.assetBundleManager.OfferReinstall();
        }
    }

    /// <summary>Loads the tables and their texts at once, without frames or a game: for the server, tools and tests.</summary>
    /// <param name="readResource">Gives the bytes of a resource by its name, or null when there is none.</param>
    /// <exception cref="InvalidDataException">A resource is missing or damaged.</exception>
    public static void LoadNow(Func<string, byte[]?> readResource)
    {
        var reading = new TableReading(readResource);
        LanguageDatas.instance.datas = BinaryObjects.Read(readResource(TextResource) ?? []) as Dictionary<int, string>;
        Install(reading.Assemble().GetAwaiter().GetResult());
    }

    /// <summary>The same from a folder of built content. Nothing is mounted, and no file stays open.</summary>
    public static void LoadNow(ContentFolder folder)
    {
        var paths = ContentFolder.ReadManifest(folder.PathOf(ContentFolder.ManifestName(folder.ShippedVersion))) ?? [];
        var bundles = paths.Where(path => path.StartsWith(TableBundle) || path.StartsWith(TextBundle))
            .Select(path => Bundle.Open(folder.PathOf(path)))
            .OfType<Bundle>()
            .ToList();
        try
        {
            LoadNow(name => bundles.SelectMany(bundle => bundle.Sources)
                .FirstOrDefault(source => source.Name == name)?.ReadBytes());
        }
        finally
        {
            bundles.ForEach(bundle => bundle.Close());
        }
    }

    /// <summary>Derives from the tables what the formulas and the features read.</summary>
    public static void BeforeLoadStaticData()
    {
        BasePropSource.InitPropSourceConfig(PropertyHelpTool.GetPropSourceConfig());
        DataUtils.CacheDatas();
        FixPropertyLimit();
    }

    public static void FixPropertyLimit() => ExpressionData.Datas["总命中几率"].Max = 1;

    /// <summary>From now on these are the game's tables, and nobody need load them.</summary>
    public static void Install(TableSet tables)
    {
        startLoad = true;
        Tables = tables;
        sysdic = null;
        BeforeLoadStaticData();
        progress = 1;
        isInit = true;
    }
}
