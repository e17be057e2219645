namespace Tideward.Engine.UI;

/// <summary>Changes the mesh of the graphic on its node after each rebuild.</summary>
public interface IMeshModifier
{
    void Modify(UIMesh mesh);
}

/// <summary>Decides where the graphic on its node takes the pointer. A refused point goes to what lies behind.</summary>
public interface IHitFilter
{
    bool Accepts(Vector2 localPoint);
}

/// <summary>Something that a canvas draws. Its mesh is built when it is next drawn, however often it was marked dirty.</summary>
public abstract class Graphic : Element
{
    private readonly UIMesh mesh = new();
    private Color color = Color.White;
    private Rect builtFor;
    private bool dirty = true;

    public Color Color
    {
        get => color;
        set => Change(ref color, value);
    }

    public float Alpha
    {
        get => color.A;
        set => Color = color with { A = value };
    }

    /// <summary>Multiplies the colours at drawing without a rebuild. Controls show their state with it.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>The standard one when null.</summary>
    public Material? Material { get; set; }

    /// <summary>Whether the pointer stops at this graphic.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>Neither drawn nor hit, but still laid out.</summary>
    public bool Hidden { get; set; }

    /// <summary>The mesh as it would be drawn now.</summary>
    public UIMesh Mesh => MeshFor(Box.Rect, Box.Canvas?.PixelsPerUnit ?? 1);

    /// <summary>What the mesh's texture coordinates point into; plain white when null.</summary>
    protected internal virtual Texture? MainTexture => null;

    protected internal virtual bool SnapsToPixels => false;

    /// <summary>Where the pointer may stop at it; hit filters narrow that down.</summary>
    protected internal virtual Rect HitRect => Box.Rect;

    public void MarkDirty() => dirty = true;

    internal virtual UIMesh MeshFor(Rect rect, float pixelsPerUnit)
    {
        if (!dirty && rect == builtFor)
            return mesh;

        dirty = false;
        builtFor = rect;
        mesh.Clear();
        Build(mesh, rect);
        foreach (var component in Node.Components)
        {
            if (component is IMeshModifier modifier && component.IsRunning)
                modifier.Modify(mesh);
        }

        return mesh;
    }

    internal bool Takes(Vector2 localPoint)
    {
        foreach (var component in Node.Components)
        {
            if (component is IHitFilter filter && component.IsRunning && !filter.Accepts(localPoint))
                return false;
        }

        return true;
    }

    /// <summary>Fills the empty mesh for the box's rectangle.</summary>
    protected abstract void Build(UIMesh mesh, Rect rect);

    /// <summary>Stores a value that the mesh depends on, and says whether it differed.</summary>
    protected bool Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return false;
        stored = value;
        return dirty = true;
    }
}
