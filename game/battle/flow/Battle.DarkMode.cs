/*
 * SetDarkMode switches the request flags at once, replaces a running animation and gives the new
 * one a callback: Darken or Brighten, followed by the caller's handler. Darken changes the scenery
 * and then sets IsDarkMode, while the way back clears IsDarkMode immediately and leaves the
 * scenery to Brighten. The pause and the scenery changes are taken and released under DarkModeKey,
 * so both ways must use the same key. The layer methods work apart from this: they take nodes out
 * of sight and put them back through disableObjs.
 */
namespace Tideward.Battles.Flow;

// While a skill is aimed the battle stands still and darkens around its caster.
public sealed partial class Battle
{
    private const string DarkModeKey = nameof(SetDarkMode);
    private const int DarkModeSound = 100340000;
    private const float Darkness = 0.5f;
    private const float CasterCentreHeight = 3;
    private const float EdgeFadeSeconds = 0.2f;

    /// <summary>
    /// Holds the nodes that SetAllToDisableLayer moved. Putting them back does not remove them;
    /// ResetFlags empties the set when a battle is created or destroyed.
    /// </summary>
    private static readonly HashSet<Node> disableObjs = [];

    public static BattleDarkModeAnim? battleDarkModeAnim { get; internal set; }

    /// <summary>
    /// The picture of the old light is still being taken. What waits for the new one, such as a cast, would be lost if the light
    /// changed again.
    /// </summary>
    public static bool IsLightChanging => battleDarkModeAnim is { IsTakingPicture: true };

    /// <summary>What was asked for last; <see cref="IsDarkMode"/> follows once the screen has changed.</summary>
    public static bool DarkMode { get; private set; }

    public static bool IsDarkMode
    {
        get => ClipSurroundings.IsDarkMode;
        private set => ClipSurroundings.IsDarkMode = value;
    }

    public static BaseUnit? darkModeCaster { get; private set; }
    public static RangeData.SelectUnitType darkModeUnitType { get; private set; }

    public static void SetDarkMode(
        BaseUnit? caster, bool enable, RangeData.SelectUnitType type = default, Action? handler = null, bool inventAtEnd = false)
    {
        darkModeUnitType = type;
        // Setting this to false ends the pause only if PauseHolders is empty.
        DarkMode = IsTimePaused = enable;
        if (battleDarkModeAnim.IsAlive())
            Game.Despawn(battleDarkModeAnim.Node);

        // Taken now, so the scan line starts where the caster stood at the request, even if Darken
        // runs later.
        var position = caster?.Position ?? CurrentPlayerPosition;
        var centre = SceneCamera.WorldToViewport(position + Vector3.UnitY * CasterCentreHeight).XY();
        if (enable)
        {
            Game.Play(DarkModeSound);
            Game.Pause(DarkModeKey);
            battleDarkModeAnim = BattleDarkModeAnim.Create((() => instance.Darken(caster, position)) + handler, centre);
        }
        else
        {
            Game.Resume(DarkModeKey);
            IsDarkMode = false;
            battleDarkModeAnim = BattleDarkModeAnim.Create(instance.Brighten + handler, inventAtEnd ? centre : null, inventAtEnd);
        }
    }

    /// <summary>Takes everything on the default layer out of the battle camera's sight.</summary>
    public static void SetAllToDisableLayer()
    {
        var disabled = Layers.Named("Disable");
        foreach (var root in World.Roots)
            Disable(root);

        void Disable(Node node)
        {
            if (node.Layer == Layers.Default)
            {
                node.Layer = disabled;
                disableObjs.Add(node);
            }

            // Children are visited even when the node itself is on another layer, since some on
            // the default layer may sit below it.
            foreach (var child in node.ChildSpan)
                Disable(child);
        }
    }

    public static void SetDisableLayerBack(Node trans)
    {
        foreach (var node in disableObjs.Where(node => node.IsWithin(trans)))
            node.Layer = Layers.Default;
    }

    public static void SetAllDisableLayerBack()
    {
        foreach (var node in disableObjs)
            node.Layer = Layers.Default;
    }

    public static void SetLayerVisible(Drawer renderer, bool layerVisible)
    {
        // Other layers are left alone, so a node on the Disable layer is not brought back into
        // sight here.
        if (renderer.Node.Layer is Layers.Default or Layers.Hidden)
            renderer.Node.Layer = layerVisible ? Layers.Default : Layers.Hidden;
    }

    private void Darken(BaseUnit? caster, Vector3 position)
    {
        battleUI.edge.Node.Active = true;
        var edge = battleUI.edge;
        // The game is already paused under DarkModeKey by now, so the fade counts real time.
        Tween.To(0f, 1f, EdgeFadeSeconds, alpha => edge.Alpha = alpha).On(edge).InRealTime();
        levelController.scenery.HideFrontScene(DarkModeKey);
        levelController.scenery.SetSceneDark(DarkModeKey, Darkness);
        levelController.scenery.StartScanLine(position with { Y = groundY });
        IsDarkMode = true;
        darkModeCaster = caster;
    }

    private void Brighten()
    {
        battleUI.edge.Node.Active = false;
        levelController.scenery.RemoveSceneDark(DarkModeKey);
        levelController.scenery.EndScanLine();
        levelController.scenery.ShowFrontScene(DarkModeKey);
        darkModeCaster = null;
    }
}
