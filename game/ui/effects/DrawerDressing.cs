namespace Tideward.UI;

/// <summary>Brings the drawer beside it in front of the others of its sorting layer.</summary>
public sealed class ChangeMeshRender : Component
{
    public int renderQueue = 9999;

    [Part(".")] private Drawer rd = null!;

    protected override void OnStart() => rd.Order = renderQueue;
}

/// <summary>Draws the world text beside it with the shader of another material, and keeps its own values.</summary>
public sealed class TextMeshExt : Component
{
    public Material? textMaterial;

    [Part(".")] private WorldText mesh = null!;

    protected override void OnCreate()
    {
        if (textMaterial is not null)
            mesh.OwnMaterial.Shader = textMaterial.Shader;
    }
}
