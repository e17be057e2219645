namespace Tideward.Battles.Hud;

/// <summary>The brackets under the finger that aims.</summary>
public sealed class Aim : Component
{
    private const float Depth = 100;
    private const float CircleSeconds = 0.3f, CircleStart = 2;

    private static readonly Color Pale = Color.White.WithAlpha(0.4f);

    [Part(".")] private SpriteDrawer brackets = null!;

    /// <summary>A point of the screen.</summary>
    public Vector2 Point
    {
        get => Battle.SceneCamera.WorldToScreen(Node.Position).XY();
        set => Node.Position = Battle.SceneCamera.ScreenToWorld(new Vector3(value, Depth));
    }

    /// <summary>
    /// Moves the brackets there. Whoever is under the point is meant, else the closest whom they touch. They are pale if that is nobody.
    /// </summary>
    public BaseUnit? PointAt(Vector2 point, BaseUnit caster, RangeData.SelectUnitType selectUnitType)
    {
        Point = point;
        var reach = Battle.SceneCamera.WorldToScreen(Node.ToWorld(new(brackets.Size.X / 2, 0, 0))).X - point.X;
        var unit = Battle.Finder.GetUnitsOnScreenPosition(point, out _, caster, selectUnitType, getFirst: true).FirstOrDefault()
            ?? Battle.Finder.GetClosestUnitOnScreen(point, caster, selectUnitType, reach);
        brackets.Color = unit is null ? Pale : Color.White;
        return unit;
    }

    /// <summary>Closes in on the point, to say that the tap was taken.</summary>
    public void PlayCircleMovie() =>
        Tween.To(CircleStart, 1, CircleSeconds, scale => Node.LocalScale = new Vector3(scale)).Eased(Ease.OutCubic).On(this);
}
