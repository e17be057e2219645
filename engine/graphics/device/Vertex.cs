using System.Runtime.InteropServices;

namespace Tideward.Engine.Graphics;

/// <summary>
/// A corner of something drawn. Its colour is texture × <see cref="Tint"/> + <see cref="Added"/>, where the alpha of
/// the added colour is its strength. Texture points count from the bottom left.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector2 uv, Rgba tint, Rgba added = default)
{
    public Vector3 Position = position;
    public Vector2 Uv = uv;
    public Rgba Tint = tint;
    public Rgba Added = added;
}
