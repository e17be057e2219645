/*
 * Loads a pilot's small picture from her skin row, or gives null when there is no row.
 */
namespace Tideward.Features.Pilots;

/// <summary>The small figures of the pilots.</summary>
public static class SmallPilot
{
    public static Sprite? Of(int pilot) => Of(DataTools.GetGirlSkinDataByGrilId(pilot), isGlad: false);

    /// <summary>
    /// A path without "_small" stays unchanged, so the ordinary picture is loaded even when glad.
    /// </summary>
    public static Sprite? Of(GirlSkinData? skin, bool isGlad) => skin is null ? null
        : Game.Load<Sprite>(isGlad ? skin.MapHeadIcon.Replace("_small", "_glad", StringComparison.Ordinal) : skin.MapHeadIcon);
}
