namespace Tideward.Core;

// Hands the device's settings to the engine: all at the start, and each again when the player changes it.
public sealed partial class Game
{
    /// <summary>In the order of <see cref="LocalStorage.light"/>.</summary>
    private static readonly ShaderName[] LightKeywords = ["ENABLE_NORMAL_HIGH", "ENABLE_NORMAL_LOW", "ENABLE_NORMAL_NONE"];

    private const string PlaceSetting = "window";

    /// <summary>Seconds for a frame at the chosen rate.</summary>
    public static float frameTime { get; set; }

    public static (int Width, int Height) WindowSize => LocalStorage.screenSize switch
    {
        0 => (1920, 1080),
        1 => (1280, 720),
        _ => (854, 480),
    };

    /// <summary>Where the player has left the window, which comes before <see cref="WindowSize"/>.</summary>
    public static WindowPlace? WindowPlace => Engine.Hosting.WindowPlace.Parse(Preferences.GetString(PlaceSetting));

    /// <summary>
    /// Not part of the start: the window opens in this size, and after a logout keeps the size that the player has dragged it to.
    /// </summary>
    public static void RefreshScreenSize() => App.WantedSize = WindowSize;

    public static void RefreshSpineFrameRate() => SkeletonDrawer.HalfRate = LocalStorage.spineFrameRate != 0;

    public static void RefreshFrameRate()
    {
        var fullRate = LocalStorage.vSyncCount == 0;
        App.TargetFrameRate = fullRate ? Const.TARGET_FRAME_RATE : Const.TARGET_FRAME_RATE / 2;
        frameTime = 1f / App.TargetFrameRate;
        RefreshDisplay();
    }

    /// <summary>At half the rate the system may darken the display, but never during a battle.</summary>
    public static void RefreshDisplay() => App.KeepsDisplayOn = LocalStorage.vSyncCount == 0 || ClipSurroundings.InBattle;

    public static void RefreshLightQuality()
    {
        if (LocalStorage.light < 0 || LocalStorage.light >= LightKeywords.Length)
            return;
        for (var i = 0; i < LightKeywords.Length; i++)
            ShaderValues.Global.SetKeyword(LightKeywords[i], i == LocalStorage.light);
    }

    public static void RefreshPostEffectEnabled()
    {
        ScreenVolume.BloomAllowed = LocalStorage.bloom;
        ScreenVolume.MotionBlurAllowed = LocalStorage.camerablur;
        ScreenVolume.FringeAllowed = LocalStorage.chromatic;
        CameraBlurGrab.staticEnabled = LocalStorage.glass;
        CustomBloom.staticEnabled = LocalStorage.Shows(LocalStorage.custombloom);
        ReflectCamera.staticEnabled = LocalStorage.Shows(LocalStorage.reflex);
        OutLineTargetComponent.staticEnabled = LocalStorage.outline;
    }

    public static void RefreshPostLayerEnabled(bool value) => ScreenVolume.Allowed = value;

    private static void KeepWindowPlace()
    {
        if (App.LastPlace is not { } place)
            return;
        Preferences.Set(PlaceSetting, place.ToText());
        LocalStorage.isFullScreen = App.FullScreen;
        LocalStorage.Flush();
    }

    private static void ApplySettings()
    {
        RefreshFrameRate();
        RefreshSpineFrameRate();
        RefreshLightQuality();
        RefreshPostEffectEnabled();
        RefreshPostLayerEnabled(LocalStorage.allEffect);
    }

    private static void ResetSceneLight()
    {
        ShaderValues.Global.Set("_AmbientColor", Color.White);
        ShaderValues.Global.Set("_LightMul", 1f);
        ShaderValues.Global.Set("_ChapterFade", 0f);
        ShaderValues.Global.Set("_SceneDark", 0f);
    }
}
