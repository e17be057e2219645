namespace Tideward.Debugging;

/// <summary>
/// Hides and shows what a battle draws, in four groups. A call reaches only what is there at that moment: a unit that comes later
/// is drawn until the next.
/// </summary>
public sealed class RendererHider(Battle battle)
{
    // What was hidden may meanwhile have gone back to its pool, and must be seen when it is used again.
    private readonly Dictionary<Node, Drawer[]> hidden = [];

    public bool IsShowScene { get; private set; } = true;
    public bool IsShowEffect { get; private set; } = true;
    public bool IsShowUnit { get; private set; } = true;
    public bool IsShowBullet { get; private set; } = true;

    public void SetSceneRenderers() => IsShowScene = Turn(battle.levelController.scenery.scene, IsShowScene);

    public void SetEffectRenderers() => IsShowEffect = Turn(EffectManager.Instance.Node, IsShowEffect);

    /// <summary>A unit switches its drawers by itself in every frame, so it has to be told.</summary>
    public void SetUnitRenderers()
    {
        IsShowUnit = !IsShowUnit;
        foreach (var unit in battle.unitManager.allUnits)
            unit.layerVisible = IsShowUnit;
    }

    public void SetBulletRenderers() => IsShowBullet = Turn(battle.bulletManager.Node, IsShowBullet);

    private bool Turn(Node? group, bool isShown)
    {
        if (group is null)
        {
            Log.Error("The battle has not loaded its scene yet.");
            return isShown;
        }

        if (isShown)
            hidden[group] = group.GetAllBelow<Drawer>();
        foreach (var drawer in hidden[group])
        {
            if (drawer.IsAlive())
                drawer.Enabled = !isShown;
        }

        return !isShown;
    }
}
