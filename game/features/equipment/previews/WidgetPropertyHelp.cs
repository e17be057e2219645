using System.Globalization;

namespace Tideward.Features.Equipment;

/// <summary>All that a piece is good for, as names and numbers.</summary>
public static class WidgetPropertyHelp
{
    private const string Magazine = "弹量", Reload = "装填", Endless = "9999";
    private const int SecondsText = 10023131, EndlessText = 10023132;
    private const int MostShots = 9000;

    /// <summary>Only weapons have a magazine.</summary>
    public static Dictionary<string, float> GetFeatureProperty(WidgetData row) => row.EquipType != EquipType.Weapon ? [] : new()
    {
        [Magazine] = row.Clip,
        [Reload] = MathF.Round(row.ReloadTime / 1000f, 1),
    };

    /// <summary>A name that comes twice keeps its last value.</summary>
    public static Dictionary<string, float> GetDeputyAttributes(ProtoWidget piece)
    {
        var attributes = new Dictionary<string, float>();
        foreach (var attribute in piece.DeputyAttributes)
            attributes[attribute.AttributeName] = attribute.AttributeValue;
        return attributes;
    }

    public static Dictionary<string, float> GetProperty(ProtoWidget piece, WidgetData row) =>
        new(DatasManager.DataUtils.GetWidgetMainPropertyData(row.EquipSubType, piece.QualityType, piece.Level)
            ?.WidgetBasicProperty.propertys ?? []);

    /// <summary>What strengthening has added so far.</summary>
    public static Dictionary<string, float> GetPropertyAndRatio(WidgetData row, ProtoWidget piece) =>
        new(DatasManager.DataUtils.GetWidgetIntensifyData(row.EquipSubType, piece.QualityType, piece.StrengthLevel)
            ?.IntensifyProperty.propertys ?? []);

    /// <summary>Main property, magazine and attributes, of which the last decides.</summary>
    public static Dictionary<string, float> GetAllAttributes(WidgetData row, ProtoWidget piece)
    {
        var all = GetProperty(piece, row);
        foreach (var (name, value) in GetFeatureProperty(row).Concat(GetDeputyAttributes(piece)))
            all[name] = value;
        return all;
    }

    /// <summary>Puts the unit behind a time, and a word in place of a magazine that never ends. False for any other property.</summary>
    public static bool FeatureTextHandle(string key, ref string text)
    {
        if (key == Reload)
            text += DataTools.GetLanguageString(SecondsText);
        else if (key == Magazine
            && (text.Contains(Endless) || (float.TryParse(text, CultureInfo.InvariantCulture, out var shots) && shots > MostShots)))
            text = DataTools.GetLanguageString(EndlessText);
        return key is Reload or Magazine;
    }
}
