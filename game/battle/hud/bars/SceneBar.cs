namespace Tideward.Battles.Hud;

/// <summary>A bar that stands in the scene. It is plain sprites, so that all bars of a battle are one draw.</summary>
public sealed class SceneBar : Component
{
    public float width = 4;

    [Part(".")] public SpriteDrawer back = null!;
    [Part] public SpriteDrawer fill = null!;
    [Part] private SpriteDrawer trail = null!;

    private Drawer[] drawers = [];

    /// <summary>Otherwise it is drawn with the ground, behind every figure, and so is whatever hangs on it.</summary>
    public bool IsOnTop
    {
        set
        {
            var layer = value ? SortingLayer.Overlay : SortingLayer.Scene;
            if (back.SortingLayer == layer)
                return;
            foreach (var drawer in drawers)
                drawer.SortingLayer = layer;
        }
    }

    public void Show(BarModel model)
    {
        Stretch(fill, model.Step);
        Stretch(trail, model.Step2);
        trail.Color = model.DropColor;
    }

    public void Show(float share)
    {
        Stretch(fill, share);
        Stretch(trail, 0);
    }

    protected override void OnCreate() => drawers = Node.GetAllBelow<Drawer>(includeInactive: true);

    /// <summary>The sprite has a clear margin at each end, which does not count as length.</summary>
    private void Stretch(SpriteDrawer layer, float share)
    {
        const float margins = 0.6f;
        var length = margins + (width - margins) * share;
        layer.Enabled = share > 0;
        if (layer.Size.X == length)
            return;
        layer.Size = layer.Size with { X = length };
        layer.Node.LocalPosition = new Vector3((length - width) / 2, 0, 0);
    }
}
