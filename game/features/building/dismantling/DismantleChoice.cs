using Tideward.Features.Garage;

namespace Tideward.Features.Building;

/// <summary>What the player wants to get rid of. Without any wish it selects nothing.</summary>
public sealed class DismantleChoice
{
    /// <summary>In the order chosen, which is that of the pieces too.</summary>
    public readonly List<WidgetQualityType> Qualities = [];

    public readonly List<EquipType> Positions = [];

    /// <summary>The highest level that may go; null for any.</summary>
    public int? Ceiling { get; set; }

    /// <summary>Whether pieces of a pilot's own suit are included when positions are chosen.</summary>
    public bool OwnSuits { get; set; }

    public static bool IsOfOwnSuit(ProtoWidget piece) =>
        DatasManager.TryGet1<SuitData>(RowOf(piece)?.SuitID ?? 0)?.IsOfOnePilot == true;

    public static WidgetData? RowOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId);

    /// <summary>
    /// Pieces that can be spared, the least valuable first, and a pilot's own after all others. What has sent the player here for
    /// material isn't one.
    /// </summary>
    public static List<ProtoWidget> Candidates() =>
    [
        .. DataTools.GetAllWidgetList().Where(piece => DataTools.IsSpare(piece) && piece.Id != GaragePage.GrownMeanwhile?.Id)
            .OrderBy(piece => piece.QualityType)
            .ThenBy(IsOfOwnSuit)
            .ThenBy(piece => piece.Level)
            .ThenBy(piece => piece.WidgetConfigId)
            .ThenBy(piece => piece.Id, StringComparer.Ordinal),
    ];

    /// <summary>The slider rests on 1, 4, 9, 14 and so on, and on 60.</summary>
    public static int Snap(float level) => level switch
    {
        <= 1 => 1,
        >= 60 => 60,
        _ => Math.Max(1, 5 * ((int)level / 5 + (level % 5 > 2 ? 1 : 0)) - 1),
    };

    public List<ProtoWidget> Of(IReadOnlyList<ProtoWidget> candidates)
    {
        if (Qualities.Count == 0 && Positions.Count == 0 && Ceiling is null && !OwnSuits)
            return [];

        var chosen = Qualities.Count == 0
            ? candidates : Qualities.SelectMany(quality => candidates.Where(piece => piece.QualityType == quality));
        if (Positions.Count > 0)
        {
            var pieces = chosen.ToList();
            chosen = Positions.SelectMany(position => pieces.Where(piece => RowOf(piece)?.EquipType == position));
        }

        if (Ceiling is { } ceiling)
            chosen = chosen.Where(piece => piece.Level <= ceiling);
        if (OwnSuits && Positions.Count == 0)
            chosen = chosen.Where(IsOfOwnSuit);
        else if (!OwnSuits && Positions.Count > 0)
            chosen = chosen.Where(piece => !IsOfOwnSuit(piece));
        return [.. chosen];
    }
}
