namespace Tideward.Engine.Graphics;

/// <summary>
/// The name of a shader value or keyword, looked up once. A text converts to it; what runs each frame keeps one in a field.
/// </summary>
public readonly record struct ShaderName
{
    private static readonly Dictionary<string, int> ids = [];

    public ShaderName(string name)
    {
        lock (ids)
        {
            ids.TryAdd(name, ids.Count + 1);
            Id = ids[name];
        }
    }

    internal int Id { get; }

    public static implicit operator ShaderName(string name) => new(name);
}
