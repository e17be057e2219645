namespace Tideward.UI;

/// <summary>Puts a glowing material on a graphic, and can grow its quads to make room for the glow.</summary>
public sealed class TextFlow : Component, IMeshModifier
{
    /// <summary>Tells the material's shader where in its letter each pixel lies.</summary>
    public bool enableTextFix = true;
    public float quadScale = 1;

    [Part(".")] private Graphic graphic = null!;
    private bool useShareMaterial = true;

    public Material? material
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                graphic.Material = value;
        }
    }

    public void SetGlowColor(Color color)
    {
        if (useShareMaterial)
            material = material?.Copy();
        useShareMaterial = false;
        material?.Values.Set("_BorderColor", color);
    }

    public void Modify(UIMesh mesh)
    {
        mesh.MarksCorners |= enableTextFix || quadScale != 1;
        for (var rest = mesh.Vertices; quadScale != 1 && rest.Length >= 4; rest = rest[4..])
        {
            var centre = UIVertex.Lerp(rest[0], rest[2], 0.5f);
            foreach (ref var corner in rest[..4])
                corner = UIVertex.Lerp(centre, corner, quadScale) with { Color = corner.Color };
        }
    }

    protected override void OnEnable() => graphic.Material = material;

    protected override void OnDisable() => graphic.Material = null;
}
