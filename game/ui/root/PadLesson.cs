namespace Tideward.UI;

/// <summary>
/// Where a lesson leads the <see cref="PadHand"/>. The first push of the cross on a page goes to what it shows, and so does the next one
/// after A on what it has shown before.
/// </summary>
public static class PadLesson
{
    /// <summary>The push that leads there, and one before it that came too early.</summary>
    private const int Pushes = 2;

    /// <summary>Pixels around what it shows in a scene.</summary>
    private const float Reach = 32;

    /// <summary>So many pushes may still lead there.</summary>
    private static int pushesLeft;

    /// <summary>Whether the lesson has pointed there since the hand last pressed what it showed.</summary>
    private static bool isNew;

    static PadLesson() => World.Resetting += Leave;

    /// <summary>What the lesson points at.</summary>
    public static Node? Goal
    {
        get;
        set
        {
            field = value;
            isNew = value is not null;
            PlaceInScene = null;
        }
    }

    /// <summary>Where the window shows it, if it is no control but stands in the scene.</summary>
    public static Vector2? PlaceInScene
    {
        get => Goal.IsAlive() ? field : null;
        set;
    }

    public static Box? Control => Goal.IsAlive() ? Goal.Get<Box>() : null;

    /// <summary>Whether the next push still goes there from where the hand is.</summary>
    public static bool Leads => pushesLeft > 0 && isNew;

    /// <summary>The cross is pushed for the first time on a page.</summary>
    public static void Begin() => (pushesLeft, isNew) = (Pushes, true);

    /// <summary>The hand has come there, or goes its own way.</summary>
    public static void Leave() => pushesLeft = 0;

    /// <summary>A push has led to that control.</summary>
    public static void Count(Box reached) => pushesLeft = reached == Control ? 0 : pushesLeft - 1;

    /// <summary>A is struck there. On what the lesson shows, that calls for what it shows next.</summary>
    public static void Press(Vector2 place)
    {
        if (IsAt(place))
            (pushesLeft, isNew) = (Pushes, false);
    }

    private static bool IsAt(Vector2 place) => Goal.IsAlive() && (PlaceInScene is { } sight
        ? Vector2.Distance(place, sight) < Reach
        : HitTest.Top(place)?.Node is { } under && (under.IsWithin(Goal) || Goal.IsWithin(under)));
}
