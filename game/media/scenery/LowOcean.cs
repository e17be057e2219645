using System.Runtime.InteropServices;

namespace Tideward.Media;

/// <summary>
/// Gives each triangle of the mesh beside it one flat colour of its texture, so that water looks cut from paper.
/// </summary>
public sealed class LowOcean : Component
{
    [Part(".")] private MeshDrawer surface = null!;

    protected override void OnStart()
    {
        var own = new Mesh();
        own.Append(surface.Mesh, Matrix4x4.Identity);
        var corners = CollectionsMarshal.AsSpan(own.Vertices);
        for (var i = 0; i + 2 < corners.Length; i += 3)
        {
            var middle = (corners[i].Uv + corners[i + 1].Uv + corners[i + 2].Uv) / 3;
            corners[i].Uv = corners[i + 1].Uv = corners[i + 2].Uv = middle;
        }

        surface.Mesh = own;
    }
}
