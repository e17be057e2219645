using System.Diagnostics.CodeAnalysis;

namespace Tideward.Data;

/// <summary>Names a template, and the scale at which it is shown.</summary>
public sealed class PrefabData
{
    public string asset = "";
    public float scale = 1;

    public static PrefabData Create(string name) => new() { asset = name };

    public static bool IsNullOrEmpty([NotNullWhen(false)] PrefabData? data) => string.IsNullOrEmpty(data?.asset);

    public override string ToString() => $"Prefab:{asset} scale:{scale}";
}
