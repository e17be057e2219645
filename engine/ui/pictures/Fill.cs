namespace Tideward.Engine.UI;

/// <summary>The way in which an image appears as its fill amount rises.</summary>
public enum Fill
{
    /// <summary>The whole picture gets wider, so that a bar keeps its shaped end.</summary>
    Grow,
    Rightward,
    Leftward,
    Upward,
    Downward,
    Clockwise,
    CounterClockwise,
}

internal static class Filling
{
    /// <summary>Adds the filled part of a whole picture. A sweep starts at the top.</summary>
    public static void AddFilled(this UIMesh mesh, UIMesh whole, Rect rect, Fill fill, float amount)
    {
        if (fill is Fill.Clockwise or Fill.CounterClockwise)
        {
            // Two cuts leave a wedge of at most half a turn.
            var half = 180 * amount;
            var from = fill == Fill.Clockwise ? 0 : -2 * half;
            mesh.AddWedge(whole, rect.Center, from, from + half);
            mesh.AddWedge(whole, rect.Center, from + half, from + 2 * half);
            return;
        }

        var direction = fill switch
        {
            Fill.Rightward => Vector2.UnitX,
            Fill.Leftward => -Vector2.UnitX,
            Fill.Upward => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        mesh.AddCut(whole, new HalfPlane(rect.Center + direction * rect.Size * (amount - 0.5f), -direction));
    }

    private static void AddWedge(this UIMesh mesh, UIMesh whole, Vector2 center, float from, float to) =>
        mesh.AddCut(whole, new HalfPlane(center, Heading(from + 90)), new HalfPlane(center, Heading(to - 90)));

    private static Vector2 Heading(float degrees) => new(float.SinPi(degrees / 180), float.CosPi(degrees / 180));
}
