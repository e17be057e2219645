/*
 * Builds the text for one rolled or fixed attribute of a piece, and gives short names for
 * properties. A caller looks up the attribute's row by name and passes it to one of the
 * description methods, which join a line made from the row's template with a coloured suffix: the
 * rolled range or the difference from another attribute. The row's value type decides between
 * percent and whole number throughout, and any other type yields empty text. Nothing here keeps
 * state, and numbers are written in the invariant culture, so the player's locale does not change
 * them.
 */
using System.Globalization;

namespace Tideward.Data;

/// <summary>The lines in which a piece's attributes are written, with the range in which each was rolled.</summary>
public static class PieceTexts
{
    private const string Range = "636363", Best = nameof(Palette.Accent), Rise = nameof(Palette.Enough), Fall = nameof(Palette.Short);

    /// <summary>How a number with few decimals is written.</summary>
    private const string Short = "0.##";

    extension(DataTools)
    {
        // Null when no row has that name; the description methods read the row without a check, so
        // test the result first.
        public static VicePropertyValueData? GetVicePropetyValueByName(string name) =>
            Array.Find(DatasManager.Gets<VicePropertyValueData>(), row => row.ViceProperty == name);

        /// <summary>With its range, unless the piece came with a fixed attribute or <paramref name="contrast"/> is set.</summary>
        public static string VicePropertyDesc(
            ProtoAttribute attribute, VicePropertyValueData row, WidgetData piece, bool contrast = false) =>
            contrast || IsFixed(attribute, piece)
                ? LineOf(attribute, row)
                : LineOf(attribute, row) + RangeOf(attribute, row, Range);

        /// <summary>For refinement: a value that cannot be rolled any higher is highlighted.</summary>
        public static string VicePropertyDesc2(
            ProtoAttribute attribute, VicePropertyValueData row, WidgetData piece, bool checkMax, bool showRandomRange) =>
            IsFixed(attribute, piece) && !showRandomRange ? LineOf(attribute, row)
            : checkMax && attribute.AttributeValue >= attribute.Max
                ? LineOf(attribute, row, Rise) + RangeOf(attribute, row, Best)
                : LineOf(attribute, row) + RangeOf(attribute, row, Range);

        /// <summary>The first attribute, and how far the second is above it (1) or below it (-1).</summary>
        public static string VicePropertyDesc(
            ProtoAttribute first, VicePropertyValueData row, ProtoAttribute second, out int contrast)
        {
            // Positive when the second is higher: 0.1 against 0.125 as percent appends [+2.5%] and
            // gives 1.
            var difference = second.AttributeValue - first.AttributeValue;
            var shown = row.ValueType == ViceValueType.Percent ? Percent(difference) : Whole(difference);
            // Judged by the rounded text, not the raw difference, so a gap too small to be seen
            // counts as equal: 0.00004 is written 0% and gives 0. The trim also covers a negative
            // zero.
            contrast = row.ValueType == ViceValueType.None || shown.Trim('-', '%') == "0" ? 0 : MathF.Sign(difference);
            return row.ValueType == ViceValueType.None
                ? ""
                : LineOf(first, row) + Game.ToColor($"[{(contrast < 0 ? "" : "+")}{shown}]", contrast < 0 ? Fall : Rise);
        }

        /// <summary>The short names of the six properties that the growth pages head their columns with.</summary>
        public static string GetAttributeAbbrEnglish(PropertyData property) =>
            DataTools.GetAttributeAbbrEnglish(property.ID) is [_, ..] name ? name : property.Name;

        // An id outside this table gives an empty text, on which the overload above falls back to
        // the property's own name.
        public static string GetAttributeAbbrEnglish(int propertyId) => propertyId switch
        {
            24 => "HP",
            28 => "ATK",
            32 => "DEF",
            36 => "HIT",
            44 => "CRI",
            66 => "DMG",
            _ => "",
        };

        // Unlike the English names, 36 and 66 come from the property's row, and are empty if it is
        // missing.
        public static string GetAttributeAbbrCH(int propertyId) => propertyId switch
        {
            24 => DataTools.GetLanguageString(10010181),
            28 => DataTools.GetLanguageString(10010179),
            32 => DataTools.GetLanguageString(10010180),
            44 => DataTools.GetLanguageString(10010182),
            36 or 66 => DatasManager.Get<PropertyData>(propertyId)?.UiDesc ?? "",
            _ => "",
        };
    }

    /// <summary>
    /// An attribute marked new on a fixed piece still counts as rolled, so its range is shown.
    /// </summary>
    private static bool IsFixed(ProtoAttribute attribute, WidgetData piece) =>
        piece.PropertyType == PropertyType.Fixed && !attribute.IsNew;

    private static string LineOf(ProtoAttribute attribute, VicePropertyValueData row, string? colour = null)
    {
        // Only the number is coloured, not the sentence around it.
        string Dress(string value) => colour is null ? value : Game.ToColor(value, colour);
        // The placeholder differs by type: $2 for percent, $1 for whole numbers. A template with
        // the wrong one would show it unreplaced.
        return row.ValueType switch
        {
            ViceValueType.Percent => row.PropertyDesc.Replace("$2", Dress(Percent(attribute.AttributeValue))),
            ViceValueType.Integer => row.PropertyDesc.Replace("$1", Dress(Whole(attribute.AttributeValue))),
            _ => "",
        };
    }

    private static string RangeOf(ProtoAttribute attribute, VicePropertyValueData row, string colour)
    {
        // Whole-number bounds are written unrounded, though the value in the line is rounded.
        var range = row.ValueType == ViceValueType.Percent
            ? $"[{Percent(attribute.Min)}~{Percent(attribute.Max)}]"
            : FormattableString.Invariant($"[{attribute.Min}~{attribute.Max}]");
        return row.ValueType == ViceValueType.None ? "" : Game.ToColor($"<size=14>{range}</size>", colour);
    }

    /// <summary>
    /// Takes a fraction: 0.125 becomes 12.5%.
    /// </summary>
    private static string Percent(float share) => (share * 100).ToString(Short, CultureInfo.InvariantCulture) + "%";

    private static string Whole(float value) => MathF.Round(value).ToString(CultureInfo.InvariantCulture);
}
