namespace Tideward.Features.Equipment;

/// <summary>
/// What a piece would gain from others that are fed to it: a bar runs through the levels, and the lines below it name its
/// properties. The gold that strengthening a piece takes is also what it is worth as food.
/// </summary>
public sealed class EquipLevelUPManage : Component
{
    private const float waitAnimTime = 0.5f;
    private const string Gain = "<color=enoughOnDark>(+{0})</color>";

    /// <summary>The experience of each level. Levels that cost nothing are all gained at once.</summary>
    public int oldMaxExp;

    [Part] private Image expimag = null!;
    [Part] private Label exp = null!, getExp = null!, level = null!, needGold = null!, holdGold = null!;
    [Part("lines")] private EquipWordbar[] lines = [];

    private float lastExp = -1;

    public int calLevel { get; private set; }

    public int GetCalLevel() => calLevel;

    /// <param name="oldWidgetId">The piece that grows.</param>
    /// <param name="widgetmateras">Those that are fed to it.</param>
    /// <param name="anim">The bar runs from where it was.</param>
    public void RefreshWidgetInfo(string oldWidgetId, IReadOnlyList<string> widgetmateras, bool anim)
    {
        if (DataCenter.Data.Widgets.GetValueOrDefault(oldWidgetId) is not { } piece
            || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
            return;

        var own = DataTools.GetIntensifyGoldNeed(piece);
        var fed = widgetmateras.Select(DataCenter.Data.Widgets.GetValueOrDefault).OfType<ProtoWidget>()
            .Sum(DataTools.GetIntensifyGoldNeed);
        (needGold.Text, holdGold.Text) = ($"{fed}", $"{DataTools.GetItemNum(ItemIds.Gold)}");
        var most = Math.Max(0, piece.UseLevel - piece.Level);
        calLevel = oldMaxExp < 1 ? most : Math.Clamp((own + fed) / oldMaxExp, 0, most);
        level.Text = $"{piece.Level}/{piece.UseLevel}" + (calLevel > 0 ? string.Format(Gain, calLevel) : "");
        ShowProperties(row, piece);

        Tweens.StopAll(this);
        var from = lastExp < 0 ? own : lastExp;
        if (anim)
            Tween.To(from, own + fed, waitAnimTime, total => ShowExp(total, own)).On(this).InRealTime();
        else
            ShowExp(own + fed, own);
    }

    public void Clear()
    {
        Tweens.StopAll(this);
        (lastExp, calLevel) = (-1, 0);
        needGold.Text = holdGold.Text = "0";
    }

    private static string NameOf(string property) =>
        Array.Find(DatasManager.Gets<PropertyData>(), row => row.Name == property)?.UiDesc ?? property;

    private void ShowExp(float total, int own)
    {
        lastExp = total;
        exp.Text = $"{(int)total}/{oldMaxExp}";
        getExp.Text = $"{(int)total - own}";
        expimag.FillAmount = oldMaxExp < 1 ? 0 : total / oldMaxExp % 1;
    }

    private void ShowProperties(WidgetData row, ProtoWidget piece)
    {
        var properties = WidgetPropertyHelp.GetPropertyAndRatio(row, piece).ToList();
        foreach (var (index, line) in lines.Index())
        {
            line.Node.Active = index < properties.Count;
            if (index < properties.Count)
                line.Text(NameOf(properties[index].Key), $"{MathF.Round(properties[index].Value, 2)}");
        }
    }
}
