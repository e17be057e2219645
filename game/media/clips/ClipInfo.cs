/*
 * Holds clip settings by value, so changing one copy leaves the table row and other copies alone.
 */
namespace Tideward.Media;

/// <summary>A clip's own copy of its <see cref="MovieClipData"/> row.</summary>
public record struct ClipInfo(
    int ID,
    string Name,
    ClipType type,
    ClipType parentType,
    string parentBoneName,
    bool alwaysFollowParent,
    int orderInLayer,
    bool visible)
{
    /// <summary>
    /// Arguments go by position: swapping type and parentType would still compile. The row's
    /// sortingOrder becomes orderInLayer.
    /// </summary>
    public ClipInfo(MovieClipData row)
        : this(
            row.ID, row.Name, row.type, row.parentType, row.parentBoneName, row.alwaysFollowParent, row.sortingOrder, row.visible)
    {
    }
}
