namespace Tideward.Engine.Graphics;

/// <summary>
/// Named values and keywords for shaders. A shader takes each value from its drawer, else from its material, else from
/// <see cref="Global"/>, else the default in its source. Setting a name that no shader has is harmless.
/// </summary>
public sealed class ShaderValues
{
    private readonly Dictionary<int, Vector4> numbers = [];
    private Dictionary<int, Matrix4x4>? matrices;
    private Dictionary<int, Texture>? textures;
    private HashSet<int>? keywords;

    static ShaderValues() => World.Resetting += () => Global = new();

    public static ShaderValues Global { get; private set; } = new();

    public void Set(ShaderName name, float value) => numbers[name.Id] = new(value, 0, 0, 0);

    public void Set(ShaderName name, Vector2 value) => numbers[name.Id] = new(value, 0, 0);

    public void Set(ShaderName name, Vector3 value) => numbers[name.Id] = new(value, 0);

    public void Set(ShaderName name, Vector4 value) => numbers[name.Id] = value;

    public void Set(ShaderName name, Color value) => numbers[name.Id] = value.ToVector();

    public void Set(ShaderName name, in Matrix4x4 value) => (matrices ??= [])[name.Id] = value;

    public void Set(ShaderName name, Texture? value)
    {
        if (value is null)
        {
            textures?.Remove(name.Id);
        }
        else
        {
            (textures ??= [])[name.Id] = value;
        }
    }

    public void SetKeyword(ShaderName keyword, bool on)
    {
        if (on)
        {
            (keywords ??= []).Add(keyword.Id);
        }
        else
        {
            keywords?.Remove(keyword.Id);
        }
    }

    public Texture? GetTexture(ShaderName name) => textures?.GetValueOrDefault(name.Id);

    public bool HasKeyword(ShaderName keyword) => keywords?.Contains(keyword.Id) ?? false;

    /// <summary>A single number is the x. Null when the name is not set here.</summary>
    public Vector4? FindVector(ShaderName name) => numbers.TryGetValue(name.Id, out var value) ? value : null;

    internal Matrix4x4? FindMatrix(ShaderName name) =>
        matrices is not null && matrices.TryGetValue(name.Id, out var value) ? value : null;

    internal void CopyFrom(ShaderValues other)
    {
        foreach (var (id, value) in other.numbers)
            numbers[id] = value;

        matrices = other.matrices is null ? null : new(other.matrices);
        textures = other.textures is null ? null : new(other.textures);
        keywords = other.keywords is null ? null : [.. other.keywords];
    }
}
