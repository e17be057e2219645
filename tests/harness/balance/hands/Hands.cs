namespace Tideward.Harness.Balance;

/// <summary>
/// Scripted hands on the keyboard of a battle. They react ten times a second, press what a player would, and take the fight back
/// from the automatic one.
/// </summary>
internal abstract class Hands
{
    private const int FramesBetweenLooks = 6;

    private readonly HashSet<Key> held = [];
    private int frame;

    /// <summary>Those of the class with that name, without its ending; null if there is none.</summary>
    public static Hands? Named(string name) => Type.GetType($"{typeof(Hands).Namespace}.{name}{nameof(Hands)}") is { } type
        ? (Hands?)Activator.CreateInstance(type)
        : null;

    /// <summary>Call it before each frame.</summary>
    public void Work(Battle battle)
    {
        if (frame++ % FramesBetweenLooks != 0
            || battle is not { currentPlayer: { } pilot, levelController.levelStatus: LevelStatus.Running })
            return;
        Hold(Key.Q, Battle.IsAutoFight && !IsHeld(Key.Q));
        Look(battle, pilot);
    }

    public void LetGo()
    {
        foreach (var key in held.ToArray())
            Hold(key, false);
    }

    protected abstract void Look(Battle battle, PlayerUnit pilot);

    protected bool IsHeld(Key key) => held.Contains(key);

    protected void Hold(Key key, bool on)
    {
        if (on && held.Add(key))
            InputFeed.Press(key);
        else if (!on && held.Remove(key))
            InputFeed.Release(key);
    }

    protected void FollowSign(Battle battle) => Walk(Onward(battle));

    /// <summary>Where the GO sign points; nowhere while there is none.</summary>
    protected static Vector2 Onward(Battle battle) =>
        battle.levelController.goSign is { Visible: true } ? Vector2.UnitX : Vector2.Zero;

    /// <summary>Holds the keys that lead there; y is the way across the lanes.</summary>
    protected void Walk(Vector2 way)
    {
        Hold(Key.D, way.X > 0);
        Hold(Key.A, way.X < 0);
        Hold(Key.W, way.Y > 0);
        Hold(Key.S, way.Y < 0);
    }
}

/// <summary>Presses nothing, except to follow the GO sign, or no battle would ever end.</summary>
internal sealed class IdleHands : Hands
{
    protected override void Look(Battle battle, PlayerUnit pilot) => FollowSign(battle);
}

/// <summary>A player who has found the trigger and nothing else.</summary>
internal sealed class HoldingHands : Hands
{
    protected override void Look(Battle battle, PlayerUnit pilot)
    {
        Hold(Key.J, true);
        FollowSign(battle);
    }
}
