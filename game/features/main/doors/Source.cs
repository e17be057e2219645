namespace Tideward.Features.Main;

/// <summary>A place where more of an item or a piece comes from, as the signs name it.</summary>
/// <param name="IsLater">
/// A mission that is not on offer, or a room that is yet to be built: named only where there is nothing else.
/// </param>
public readonly record struct Source(SourceKind Kind, string Name, bool IsLater = false)
{
    public Source(SourceKind kind, ButtonOpenType feature)
        : this(kind, DataTools.GetOpenFunctionString((int)feature) ?? "")
    {
    }
}

/// <summary>The surest first, which is the order in which the player reads them.</summary>
public enum SourceKind
{
    /// <summary>Fights that have a door of their own on the sea chart.</summary>
    Challenge,

    /// <summary>Stages and missions on the chart.</summary>
    Stage,

    /// <summary>A feature that pays in this currency.</summary>
    Pay,

    /// <summary>What her crew makes or brings home.</summary>
    Crew,

    /// <summary>What comes of taking apart, building and recruiting.</summary>
    Works,

    /// <summary>A counter outside the shop.</summary>
    Stall,
    Shop,
    Season,
}
