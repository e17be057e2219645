using System.Text.RegularExpressions;

namespace Tideward.Data;

// The rows and words behind items, awards and skills.
public static partial class DataExt
{
    private const int NumberPatternText = 10011452;
    private const int PowerCostText = 10011920;
    private const int RefundOpeningText = 10011921, RefundClosingText = 10011922;

    public static string GetTypeName(this ItemData item) => item.ItemType switch
    {
        ItemType.Currency or ItemType.CurrencyItem => "COIN",
        ItemType.RandomChest => "CHEST",
        ItemType.PilotSkin => "SKIN",
        ItemType.WidgetPreview => "EQUIP",
        _ => "ITEM",
    };

    public static ItemData? GetItemData(this ProtoViewItem view) =>
        view.StuffType == StuffType.Item ? DatasManager.Get<ItemData>(view.Id) : null;

    public static WidgetData? GetWidgetData(this ProtoViewItem view) =>
        view.StuffType == StuffType.Widget ? DatasManager.Get<WidgetData>(view.Id) : null;

    /// <summary>The pilot whom the award brings, if it brings one.</summary>
    public static GirlData? GetGirlData(this ProtoViewItem view) =>
        view.GetItemData() is { ItemType: ItemType.PilotItem, UsedGetPara: [var pilot, ..] }
            ? DatasManager.Get<GirlData>(pilot)
            : null;

    /// <summary>The quality of the very piece that was won, or of the item.</summary>
    public static WidgetQualityType GetQuality(this ProtoViewItem view) =>
        view.IsInLetter ? view.QualityType : DataCenter.Data.Widgets.GetValueOrDefault(view.WidgetId)?.QualityType
        ?? (WidgetQualityType)(view.GetItemData()?.ItemQualityType ?? default);

    public static string? GetName(this ProtoViewItem view) => view.GetWidgetData()?.Name ?? view.GetItemData()?.Name;

    /// <summary>A piece that has been strengthened also says how much gold taking it apart gives back.</summary>
    public static string GetDesc(this ProtoWidget widget)
    {
        if (DatasManager.Get<WidgetData>(widget.WidgetConfigId) is not { } row)
            return "";
        if (widget.StrengthLevel < 1)
            return row.Disc;
        var refund = DataTools.GetWidgetResolveCoin(widget);
        return refund < 0
            ? row.Disc
            : row.Disc + DataTools.GetLanguageString(RefundOpeningText) + refund + DataTools.GetLanguageString(RefundClosingText);
    }

    /// <summary>The description with its figures, and the power it costs, in the colour given.</summary>
    public static string GetTrunkSkillDesc(this TrunkSkillData skill, string color)
    {
        var plain = DatasManager.DataUtils.ReplaceEnumString(skill.TrunkSkillDesc) ?? "";
        var text = Regex.Replace(plain, DataTools.GetLanguageString(NumberPatternText), $"<color={color}>$&</color>");
        return skill.PowerNeed < 1
            ? text
            : $"{text}<color={color}{DataTools.GetLanguageString(PowerCostText)}{skill.PowerNeed}）</color>";
    }
}
