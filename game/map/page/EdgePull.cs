/*
 * Draws a band of foam along one edge of the page, as deep and as opaque as the camera's Pull is
 * strong. OnStep follows Pull, at once when it grows and gradually when it drops, and marks the
 * mesh only when share has changed; Build draws from edge and share.
 */
namespace Tideward.Map;

/// <summary>Foam at the edge that the player pulls at. When it is full, the overall view opens.</summary>
public sealed class EdgePull : Graphic
{
    private const float Depth = 110, MostAlpha = 0.7f, SettleRate = 12;

    private MapEdge edge;
    private float share;

    public EdgePull() => Hittable = false;

    protected override void OnStep()
    {
        if (NavController.instance?.navCameraController.Pull is not { } pull)
            return;
        // A pull that has ended leaves the edge alone, so the foam fades where it was.
        if (pull.Share > 0)
            edge = pull.Edge;
        var before = share;
        // The fade depends on elapsed time, not on the frame rate: a step of 1/60 s takes away 1 -
        // e^-0.2, about 18% of the difference.
        share = pull.Share > share ? pull.Share : float.Lerp(share, pull.Share, 1 - MathF.Exp(-SettleRate * Clock.RealDelta));
        // The fade only nears 0, so it is cut off here; otherwise it would go on asking for new
        // meshes.
        if (share < 0.01f)
            share = 0;
        if (share != before)
            MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (share == 0)
            return;
        var depth = Depth * share;
        var band = edge switch
        {
            MapEdge.Left => rect with { Width = depth },
            MapEdge.Right => rect with { X = rect.XMax - depth, Width = depth },
            MapEdge.Bottom => rect with { Height = depth },
            _ => rect with { Y = rect.YMax - depth, Height = depth },
        };
        Vector2[] corners = [band.Min, new(band.XMax, band.Y), band.Max, new(band.X, band.YMax)];
        mesh.AddPolygon([.. corners.Select(corner => new UIVertex(corner, Palette.Foam.WithAlpha(AlphaAt(corner, rect)), default))]);
    }

    /// <summary>Full at the edge, and nothing where the band ends.</summary>
    private float AlphaAt(Vector2 corner, Rect rect) => MostAlpha * share * (edge switch
    {
        MapEdge.Left => corner.X == rect.X,
        MapEdge.Right => corner.X == rect.XMax,
        MapEdge.Bottom => corner.Y == rect.Y,
        _ => corner.Y == rect.YMax,
    } ? 1 : 0);
}
