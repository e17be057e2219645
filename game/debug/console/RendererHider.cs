namespace Tideward.Debugging;

/// <summary>
/// Hides and shows what a battle draws, in four groups. A call reaches only what is there at that moment: whoever comes later is
/// drawn until the next.
/// </summary>
public sealed class RendererHider(Battle battle)
{
    public bool IsShowScene { get; private set; } = true;
    public bool IsShowEffect { get; private set; } = true;
    public bool IsShowUnit { get; private set; } = true;
    public bool IsShowBullet { get; private set; } = true;

    public void SetSceneRenderers() => IsShowScene = Turn(battle.levelController.scenery.scene, IsShowScene);

    public void SetEffectRenderers() => IsShowEffect = Turn(EffectManager.Instance.Node, IsShowEffect);

    public void SetUnitRenderers() => IsShowUnit = Turn(battle.unitManager.Node, IsShowUnit);

    public void SetBulletRenderers() => IsShowBullet = Turn(battle.bulletManager.Node, IsShowBullet);

    private static bool Turn(Node? group, bool isShown)
    {
        if (group is null)
        {
            Log.Error("The battle has not loaded its scene yet.");
            return isShown;
        }

        foreach (var drawer in group.GetAllBelow<Drawer>())
            drawer.Enabled = !isShown;
        return !isShown;
    }
}
