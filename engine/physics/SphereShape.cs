/*
 * Answers from the cached world bounds, a cube that Measure puts around the ball: its middle is
 * the ball's centre and half its side the radius. A new centre or radius goes through Reshape,
 * which makes the next question measure again.
 */
namespace Tideward.Engine.Physics;

/// <summary>A ball, which grows with the largest scale of its node.</summary>
public sealed class SphereShape : HitShape
{
    public Vector3 Center { get; set => Reshape(ref field, value); }

    public float Radius { get; set => Reshape(ref field, value); } = 0.5f;

    private float WorldRadius => Bounds.Extents.X;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var distance = Vector3.Distance(point, Bounds.Center);
        return distance <= WorldRadius ? point : Vector3.Lerp(Bounds.Center, point, WorldRadius / distance);
    }

    internal override bool Touches(in Bounds box) =>
        Vector3.Distance(box.ClosestPoint(Bounds.Center), Bounds.Center) <= WorldRadius;

    private protected override Bounds Measure()
    {
        var scale = Vector3.Abs(Node.WorldScale);
        return new Bounds(Node.ToWorld(Center), new Vector3(2 * Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z))));
    }

    private protected override float? DistanceAlong(Ray ray)
    {
        var toCenter = Bounds.Center - ray.Origin;
        var abreast = Vector3.Dot(toCenter, ray.Direction);
        // Pythagoras on the ray's closest approach, which takes the direction to have length 1.
        // With radius 1, a centre 5 ahead and 0.6 aside, this is 0.64, so the half chord is 0.8
        // and the hit lies at 4.2.
        var halfChordSquared = WorldRadius * WorldRadius - (toCenter - ray.Direction * abreast).LengthSquared();
        if (halfChordSquared < 0)
            return null;
        var halfChord = MathF.Sqrt(halfChordSquared);
        return abreast + halfChord < 0 ? null : Math.Max(abreast - halfChord, 0);
    }
}
