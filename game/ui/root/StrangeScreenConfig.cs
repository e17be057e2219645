using System.Diagnostics;

namespace Tideward.UI;

/// <summary>How far the interface keeps from the edges of screens with notches or round corners.</summary>
public sealed class StrangeScreenConfig : Component
{
    public const string TEMP_PANEL_NAME = "StrangeTempPanel";
    public const float RESOLUTION_ADD_MIN_VALUE = 0;
    public const float RESOLUTION_ADD_MAX_VALUE = 60;

    private const int Automatic = -1;
    private const string NotchedModel = "xiaomi8";
    private const int NotchWidth = 48;
    private const float resolutionYAddValue = 40;
    private const float resolutionOffset = 18;

    static StrangeScreenConfig() => World.Resetting += () => BorderOffseX = BorderOffseY = 0;

    public static int BorderOffseX { get; set; }
    public static int BorderOffseY { get; set; }
    public static float resolutionYAddSetValue { get; private set; }
    public static float resolutionSetOffset => resolutionYAddSetValue / 2;

    /// <summary>What the sides of a page keep clear, and what the controls of a battle do.</summary>
    public static int MarginOf(bool isInBattle) => BorderOffseX + (isInBattle ? Sane(LocalStorage.battleScreenOffse) : 0);

    public static void AutoSet()
    {
        SetResolutionYAdd(LocalStorage.fullScreenOffse);
        if (LocalStorage.screenOffse != Automatic)
            BorderOffseX = Sane(LocalStorage.screenOffse);
        else if (Device.Model == NotchedModel)
            BorderOffseX = NotchWidth;
    }

    public static void SetResolutionYAdd(float localValue)
    {
        var share = Maths.Smooth(Maths.Clamp01(localValue));
        resolutionYAddSetValue = float.Lerp(RESOLUTION_ADD_MIN_VALUE, RESOLUTION_ADD_MAX_VALUE, share);
    }

    /// <summary>The player's stored setting takes precedence over the given offset.</summary>
    public static void SetOffset(int offset)
    {
        if (offset == Automatic)
        {
            AutoSet();
            return;
        }

        BorderOffseX = LocalStorage.screenOffse == Automatic ? offset : Sane(LocalStorage.screenOffse);
        if (LocalStorage.screenOffseY != Automatic)
            BorderOffseY = LocalStorage.screenOffseY;
    }

    /// <summary>No file may push the buttons out of the window, those of the settings among them.</summary>
    private static int Sane(int margin) => Math.Clamp(margin, 0, (int)RESOLUTION_ADD_MAX_VALUE);

    public static void PageHandler(Node page)
    {
        foreach (var canvas in page.GetAllBelow<Canvas>(includeInactive: true).Where(canvas => !canvas.InWorld))
            Handler(canvas);
    }

    /// <summary>Makes a canvas taller and keeps what is on it clear of its top and bottom.</summary>
    public static void Handler(Canvas canvas)
    {
        canvas.Reference += new Vector2(0, resolutionYAddValue);
        foreach (var box in canvas.Node.Children.Select(child => child.Get<Box>()).OfType<Box>())
        {
            box.SetOffsets(
                box.LowerOffset + new Vector2(0, float.Lerp(resolutionOffset, -resolutionOffset, box.AnchorMin.Y)),
                box.UpperOffset + new Vector2(0, float.Lerp(resolutionOffset, -resolutionOffset, box.AnchorMax.Y)));
        }

        CreateTempPanel(canvas.Node).Inset = new Vector4(0, resolutionOffset, 0, resolutionOffset);
    }

    public static Box CreateTempPanel(Node parent)
    {
        var panel = new Node(TEMP_PANEL_NAME, parent) { SiblingIndex = 0 }.Add<Box>();
        panel.Dock = Dock.Fill;
        return panel;
    }

    /// <summary>For a canvas that keeps its margins through <see cref="Handler"/> instead.</summary>
    public static void RemoveComponentUIRect(Node canvas) =>
        Array.ForEach(canvas.GetAll<UIRectLayout>(), layout => layout.Destroy());

    public static void TestMethodTime(Action testAction)
    {
        var watch = Stopwatch.StartNew();
        testAction();
        Log.Info($"方法：{testAction.Method.Name} total: {watch.ElapsedMilliseconds} ms");
    }

    protected override void OnCreate() => AutoSet();
}
