namespace Tideward.Debugging;

/// <summary>
/// Switches the drawing of a battle's scene, effects, units and bullets off and on. The <see cref="GameConsole"/> opens it.
/// </summary>
public sealed class DebugTool : DevPanel
{
    private const float Width = 150, Height = 40;

    /// <summary>Keeps it between the pilots and the stick.</summary>
    private const float SpaceAbove = 128;

    public RendererHider? RendererHider { get; private set; }

    protected override void OnCreate() => Corner = Align.Left;

    protected override void OnPanel()
    {
        var hider = RendererHider ??= new RendererHider(Battle.instance);
        Space(SpaceAbove);
        if (Button(hider.IsShowScene ? "隱藏場景渲染" : "顯示場景渲染", Width, Height))
            hider.SetSceneRenderers();
        if (Button(hider.IsShowEffect ? "隱藏特效渲染" : "顯示特效渲染", Width, Height))
            hider.SetEffectRenderers();
        if (Button(hider.IsShowUnit ? "隱藏角色渲染" : "顯示角色渲染", Width, Height))
            hider.SetUnitRenderers();
        if (Button(hider.IsShowBullet ? "隱藏子彈渲染" : "顯示子彈渲染", Width, Height))
            hider.SetBulletRenderers();
    }
}
