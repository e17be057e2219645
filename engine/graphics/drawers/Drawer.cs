namespace Tideward.Engine.Graphics;

/// <summary>
/// A component that cameras draw. They go by sorting layer, then order, then from far to near, then by age.
/// A class that overrides <see cref="OnEnable"/> or <see cref="OnDisable"/> calls its base.
/// </summary>
public abstract class Drawer : Component
{
    private Material? ownMaterial;

    public SortingLayer SortingLayer { get; set; }

    /// <summary>Higher is drawn later.</summary>
    public int Order { get; set; }

    /// <summary>The material as it is shared with other drawers: changing its values changes them all.</summary>
    public Material Material { get; set; } = Material.Default;

    /// <summary>A copy of the material for this drawer alone, made at the first call.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (Material != ownMaterial)
                Material = ownMaterial = Material.Copy();
            return Material;
        }
    }

    /// <summary>Values of this drawer alone, on top of its material's. Any such value costs a draw call of its own.</summary>
    public ShaderValues OwnValues => Values ??= new ShaderValues();

    /// <summary>The box around what it draws, in the world.</summary>
    public virtual Bounds Bounds => new(Node.Position, Vector3.Zero);

    internal long Serial { get; } = DrawList.NextSerial();
    internal int ListIndex { get; set; }

    /// <summary>A canvas draws it among its elements, so cameras pass it over.</summary>
    internal bool IsInlaid { get; set; }

    /// <summary><see cref="OwnValues"/> if they were ever asked for, to hand to <see cref="Batcher.Use"/>.</summary>
    protected ShaderValues? Values { get; private set; }

    /// <summary>Adds its quads, in world space. It must change nothing in the scene.</summary>
    protected internal abstract void Draw(Batcher batcher);

    protected internal virtual bool IsSeenBy(Camera camera) => camera.Mask.Has(Node.Layer);

    protected override void OnEnable() => DrawList.Add(this);

    protected override void OnDisable() => DrawList.Remove(this);

    /// <summary>The world box around a rectangle of the node's own x-y plane.</summary>
    protected Bounds BoundsOf(Rect area) => new Bounds(new(area.Center, 0), new(area.Size, 0)).Transformed(Node.WorldMatrix);
}
