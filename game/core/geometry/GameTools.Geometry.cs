namespace Tideward.Core;

// Facing, angles, distances and throws. Angles are in degrees; the ground is the x-z plane.
public static partial class GameTools
{
    /// <summary>Orders for one unit of depth. A battle sets ten times as many, to leave room for the parts of a figure.</summary>
    public static int SortingOrderScale { get; set; } = 1;

    /// <summary>Nearer things are drawn later.</summary>
    public static int GetSortingOrderByZPosition(float z) => (int)(z * -100) * SortingOrderScale;

    public static float ConvertFloatByFaceDirection(float x, FaceDirectionType direction) =>
        direction == FaceDirectionType.Left ? -x : x;

    /// <summary>Mirrors an angle about the y axis; the result lies between -180 and 180.</summary>
    public static float GetAxialSymmetryAngel_Y(float angle)
    {
        var folded = MathF.IEEERemainder(angle, 360);
        return (folded > 0 ? 180 : -180) - folded;
    }

    public static float LimieAngleToPositive(float angle) => Maths.Repeat(angle, 360) % 360;

    public static float GetGroundDistance(Vector3 a, Vector3 b) => Vector2.Distance(a.XZ(), b.XZ());

    /// <summary>The two roots of ax² + bx + c, or two zeros when it has none.</summary>
    public static float[] CalculateQuadraticEquationsOneX(float a, float b, float c)
    {
        var root = MathF.Sqrt(b * b - 4 * a * c);
        return float.IsNaN(root) ? [0, 0] : [(-b + root) / (2 * a), (-b - root) / (2 * a)];
    }

    /// <summary>The first velocity of a throw that meets the ground below its end after t seconds, under a pull of g.</summary>
    public static Vector3 ParabolaCalculate(Vector3 start, Vector3 end, float g, float t) =>
        ((end - start) / t) with { Y = MathF.Abs(g) * t / 2 - MathF.Abs(start.Y) / t };

    /// <summary>Here g is signed: a pull downward is negative.</summary>
    public static Vector3 ParabolaCalculateCurrentPosition(Vector3 start, Vector3 end, float g, float t, float elapsed) =>
        start + ParabolaCalculate(start, end, g, t) * elapsed + Vector3.UnitY * (g / 2 * elapsed * elapsed);

    /// <summary>The world's x at the left and right edge of the picture, at the point's place.</summary>
    public static Vector2 GetCameraEdgeX(Camera camera, Vector3 point)
    {
        var seen = camera.WorldToViewport(point);
        return new Vector2(camera.ViewportToWorld(seen with { X = 0 }).X, camera.ViewportToWorld(seen with { X = 1 }).X);
    }

    /// <summary>The world's y at the bottom and top edge of the picture, at the point's place.</summary>
    public static Vector2 GetCameraEdgeY(Camera camera, Vector3 point)
    {
        var seen = camera.WorldToViewport(point);
        return new Vector2(camera.ViewportToWorld(seen with { Y = 0 }).Y, camera.ViewportToWorld(seen with { Y = 1 }).Y);
    }

    public static Vector3 LimitXToScreenPosition(Camera camera, Vector3 point, float minPixels, float maxPixels)
    {
        var seen = camera.WorldToScreen(point);
        return camera.ScreenToWorld(seen with { X = Math.Clamp(seen.X, minPixels, maxPixels) });
    }
}
