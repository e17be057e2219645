namespace Tideward.Engine.UI;

/// <summary>Where content sits in a box that is larger than the content.</summary>
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>What a label does with a text that is too large for its box.</summary>
public enum Overflow
{
    /// <summary>Shrinks it down to the smallest size, then cuts it.</summary>
    Shrink,

    /// <summary>Ends it with an ellipsis.</summary>
    Cut,

    /// <summary>Shrinks it likewise, then moves it up by whole lines, so that the last revealed letter is seen.</summary>
    Scroll,

    /// <summary>Lets it run over the edge.</summary>
    Spill,
}

internal readonly record struct TextStyle(Font Font, float Size, float LineHeight, float Spacing, bool Markup);

internal static class Alignment
{
    /// <summary>The share of the free room that lies left of and below the content.</summary>
    public static Vector2 Shares(this Align align) => new((int)align % 3 / 2f, 1 - (int)align / 3 / 2f);
}
