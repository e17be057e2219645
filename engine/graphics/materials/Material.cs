/*
 * Pairs a shader with a blend mode, a main texture and the named values that a ShaderProgram reads
 * when it is applied. Read builds one from an outline line: it finds the shader first, then hands
 * the other settings to Take, which checks their keys against that shader's uniforms. Default and
 * Opaque both wrap the built-in plain shader.
 */
namespace Tideward.Engine.Graphics;

/// <summary>
/// A shader with its values and its way of blending. Each line of a .material file is one:
/// <c>Name shader=Tinted blend=Additive texture=noise keywords=[A B] _TintColor=#FF5B45 _Step=1</c>.
/// </summary>
[AssetKind(".material", ManyPerFile = true)]
public sealed class Material(Shader shader) : Asset
{
    private const string PlainShader = "Plain";

    public static Material Default { get; } = new(Shader.BuiltIn(PlainShader));
    public static Material Opaque { get; } = new(Shader.BuiltIn(PlainShader)) { Blend = Blend.Opaque };

    public Shader Shader { get; set; } = shader;
    public Blend Blend { get; set; }

    /// <summary>For drawers that bring no texture of their own, such as meshes.</summary>
    public Texture? MainTexture { get; set; }

    public ShaderValues Values { get; } = new();

    public static Material Read(AssetSource source)
    {
        var line = source.Outline;
        var shaderName = line.Get("shader", PlainShader);
        var material = new Material(Shader.Find(shaderName) ?? throw line.Error($"There is no Shader \"{shaderName}\"."));
        foreach (var setting in line.Settings.Where(setting => setting.Key != "shader"))
            material.Take(setting);

        return material;
    }

    public Material Copy()
    {
        var copy = new Material(Shader) { Name = Name, Blend = Blend, MainTexture = MainTexture };
        // The copy gets its own dictionaries, so a value set on it leaves this material alone; the
        // textures themselves stay shared.
        copy.Values.CopyFrom(Values);
        return copy;
    }

    private void Take(Setting setting)
    {
        var (key, value) = setting;
        // The fixed keys come before the uniform check. For a uniform, the text of the value
        // decides its type: # is a colour, a letter a texture, anything else numbers.
        switch (key)
        {
            case "blend":
                Blend = value.As<Blend>();
                break;
            case "texture":
                MainTexture = value.As<Texture>();
                break;
            case "keywords":
                Array.ForEach(value.As<string[]>(), keyword => Values.SetKeyword(keyword, true));
                break;
            case var _ when !Shader.Has(key):
                throw value.Origin.Error($"{Shader} has no \"{key}\".");
            case var _ when value.Text.StartsWith('#'):
                Values.Set(key, value.As<Color>());
                break;
            case var _ when value.Text is [var first, ..] && char.IsLetter(first):
                Values.Set(key, value.As<Texture>());
                break;
            default:
                // Zeros fill up to four numbers and what is over is cut: 2,3 becomes (2, 3, 0, 0).
                Values.Set(key, Vector4.Create([.. value.As<float[]>(), 0, 0, 0]));
                break;
        }
    }
}
