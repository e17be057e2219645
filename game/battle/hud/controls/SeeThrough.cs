namespace Tideward.Battles.Hud;

/// <summary>
/// Makes a control half transparent while it hides somebody who fights. It fades as one picture: its discs lie on each other, and
/// together they would still hide her.
/// </summary>
public sealed class SeeThrough : Component
{
    private const float Alpha = 0.5f, FadePerSecond = 3;

    /// <summary>It waits for so long before it closes again, so that it doesn't flicker over whoever runs along its rim.</summary>
    private const float LingerSeconds = 0.6f;

    /// <summary>How far a control's glow and its key reach past it.</summary>
    private const float Reach = 40;

    /// <summary>The share of somebody's width that may lie behind the rim.</summary>
    private const float Spare = 0.15f;

    [Part(".")] private Group whole = null!;
    [Part(".")] private Box box = null!;

    private float secondsFree = LingerSeconds;

    protected override void OnCreate() => whole.Reach = Reach;

    protected override void OnStep()
    {
        if (Canvas.Rests)
            return;
        var units = Battle.instance.unitManager;
        secondsFree = Hides(units.players) || Hides(units.enemys) ? 0 : secondsFree + Clock.RealDelta;
        var alpha = secondsFree < LingerSeconds ? Alpha : 1;
        whole.Alpha = Maths.MoveTowards(whole.Alpha, alpha, FadePerSecond * Clock.RealDelta);
        whole.FadesAsOne = whole.Alpha < 1;
    }

    private bool Hides<T>(List<T> units)
        where T : BaseUnit
    {
        var rect = box.ScreenRect;
        foreach (var unit in units)
        {
            if (unit.isDead)
                continue;
            var body = unit.GetBounds();
            var (least, most) = (Battle.SceneCamera.WorldToScreen(body.Min), Battle.SceneCamera.WorldToScreen(body.Max));
            var spare = Spare * (most.X - least.X);
            if (most.X - spare > rect.X && least.X + spare < rect.XMax && most.Y > rect.Y && least.Y < rect.YMax)
                return true;
        }

        return false;
    }
}
