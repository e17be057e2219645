namespace Tideward.Core;

/// <summary>
/// The settings of this device. Code that changes one calls <see cref="Flush"/>. The names are the file's entries, including the
/// full-width Ｄ in four of them.
/// </summary>
public static class LocalStorage
{
    // The equipment and teams of the offline test player.
    [Value] public static Dictionary<int, Dictionary<EquipPartType, int>>? girlEquips;
    [Value] public static List<Dictionary<int, int>>? battleGroups;

    /// <summary>The defaults of a first run are still to be applied.</summary>
    [Value] public static bool isNew = true;

    /// <summary>The height of the window: 0 is 1080, 1 is 720, anything else 480.</summary>
    [Value] public static int screenSize = 1;

    /// <summary>0 is 60 frames a second, anything else 30.</summary>
    [Value] public static int vSyncCount;

    [Value] public static bool preLoad = true;

    /// <summary>Streaming of texture detail. Drawings have none to stream, so it is only kept.</summary>
    [Value] public static bool steamLoad = true;

    /// <summary>Skeleton poses a second: 0 is 60, which a desktop can afford from the start; anything else 30.</summary>
    [Value] public static int spineFrameRate;

    [Value] public static bool allEffect = true;

    /// <summary>An effect is drawn while its own switch and that of all effects are on.</summary>
    public static bool Shows(bool effect) => allEffect && effect;

    [Value] public static bool bloom = true;
    [Value] public static bool camerablur = true;

    /// <summary>Whether light spills from what is marked as glowing.</summary>
    [Value] public static bool custombloom = true;

    /// <summary>Whether streaks run from the sun.</summary>
    [Value] public static bool sunShaft = true;

    /// <summary>Whether heavy blows tear the colours apart at the edges.</summary>
    [Value] public static bool chromatic = true;

    /// <summary>Whether still water mirrors those who stand on it.</summary>
    [Value] public static bool reflex = true;

    /// <summary>Whether hot air wavers.</summary>
    [Value] public static bool warp = true;

    /// <summary>Whether rain, dust and steam are shown.</summary>
    [Value] public static bool weather = true;

    /// <summary>Whether a line is drawn around units that are aimed at.</summary>
    [Value] public static bool outline = true;

    /// <summary>
    /// 2 is none. Anything less lights figures by the hour and the lamps of their place; flat drawings need no more.
    /// </summary>
    [Value] public static int light = 1;

    /// <summary>The blur behind pages.</summary>
    [Value] public static bool glass = true;

    [Value] public static float musicVolume = 0.5f;
    [Value] public static float soundVolume = 1;
    [Value] public static float voiceVolume = 1;

    // Margins for screens with cut-outs; -1 until the player has chosen.
    [Value] public static int screenOffse = -1;
    [Value] public static int screenOffseY = -1;
    [Value] public static int battleScreenOffse = 25;

    [Value] public static bool showHateLine = true;
    [Value] public static bool showSkillArea = true;
    [Value] public static bool isBattleShake = true;
    [Value] public static bool showCutin = true;
    [Value] public static int langaugeType = 1;

    /// <summary>In the talent tower's daily mode, each battle follows directly on the last.</summary>
    [Value] public static bool isSeriesBattle;

    [Value] public static bool isFullScreen;
    [Value] public static float fullScreenOffse;

    [Value] public static int pilotSort;
    [Value] public static bool pilotＤescend = true;
    [Value] public static int GarageWidgetGroupSort;
    [Value] public static bool GarageWidgetGroupＤescend = true;
    [Value] public static int GaragePilotSort;
    [Value] public static bool GaragePilotＤescend = true;
    [Value] public static int GarageWidgetSort;
    [Value] public static bool GarageWidgetＤescend = true;
    [Value] public static int MCVPilotSort;
    [Value] public static bool MCVPilotDescend = true;

    // Below the fields, since it takes their first values as the defaults.
    private static readonly StoreFile File = new(typeof(LocalStorage));

    static LocalStorage() => Load();

    public static string jsonPath => Const.dataPath + "LocalStorage.json";

    public static void Flush() => File.Save(jsonPath);

    internal static void Load() => File.Load(jsonPath);
}
