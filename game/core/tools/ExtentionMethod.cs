using System.Runtime.CompilerServices;

namespace Tideward.Core;

/// <summary>Shortcuts on components, nodes, enumerations and numbers.</summary>
public static class ExtentionMethod
{
    /// <summary>
    /// Attaches a node without moving it. Unless the owner keeps its layer, its whole tree takes the owner's layer.
    /// </summary>
    public static void AddChild(this Component owner, Node child, bool useSelfLayer = false)
    {
        child.SetParent(owner.Node);
        if (!useSelfLayer)
            owner.Node.SetLayerDeep(owner.Node.Layer);
    }

    /// <summary>For a kind that only data names.</summary>
    public static Component GetOrAddComponent(this Node node, Type kind) => node.Get(kind) ?? node.Add(kind);

    public static Node CreateChildGameObject(this Component owner, string name, int layer = 0) =>
        NewChild(owner.Node, name, layer);

    public static T CreateComponentOnNewChild<T>(this Component owner, string name, int layer = 0)
        where T : Component, new() => owner.Node.CreateComponentOnNewChild<T>(name, layer);

    public static T CreateComponentOnNewChild<T>(this Node parent, string name, int layer = 0)
        where T : Component, new() => NewChild(parent, name, layer).Add<T>();

    /// <summary>For generic code, which cannot cast; the enumeration must be a 32-bit one.</summary>
    public static int ToInt<T>(this T value)
        where T : struct, Enum => Unsafe.BitCast<T, int>(value);

    public static string ToEnumNOGCAllocString<T>(this T value)
        where T : struct, Enum => StringTools.GetEnumName(value);

    public static string ToNoGCAllocString(this int value) => StringTools.GetIntString(value);

    // The child starts at the origin of the world, wherever its parent is.
    private static Node NewChild(Node parent, string name, int layer)
    {
        var child = new Node(name) { Layer = layer };
        child.SetParent(parent);
        return child;
    }
}
