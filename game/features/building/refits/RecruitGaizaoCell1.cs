/*
 * Draws one refit in the workshop and counts down its rest. Show takes the refit, loads both
 * pictures and writes the captions, then calls Count; after that OnStep keeps calling Count, which
 * touches the nodes only when the whole second has changed. RestOf is static, so the panel can ask
 * for a rest without a cell when it works out the price of ending it. Count reads data, so Show
 * has to run before the first step.
 */
namespace Tideward.Features.Building;

/// <summary>One refit: the old piece beside the new one, and how long its workbench still needs to rest.</summary>
public sealed class RecruitGaizaoCell1 : Component
{
    private const int ReadyText = 10011989, RestingText = 10011990;
    private const string LitName = nameof(Palette.Tide), LitWord = nameof(Palette.Text), Plain = nameof(Palette.TextSoft);

    [Part(".")] public Button button = null!;

    [Part] private Node normalGo = null!, overGo = null!, highlightGo = null!;
    [Part] private Label normalText = null!, normalEnglishText = null!, coolDownText = null!, coolDownTimeText = null!;
    [Part] private Meter progress = null!;
    [Part] private Image icon1 = null!, icon2 = null!;

    /// <summary>
    /// The seconds last drawn. Show sets it back to -1, which no count equals, so a cell given
    /// another refit is redrawn even if both have the same time left.
    /// </summary>
    private long shownSeconds = -1;

    public SuitDevelopData data { get; private set; } = null!;

    /// <summary>How long until it can be used again.</summary>
    public static TimeSpan RestOf(SuitDevelopData refit)
    {
        // A refit without an entry gives 0, which counts as rested. An end that has passed comes
        // out negative and is returned as zero.
        var end = DataCenter.Data.protoSuitDevelop?.DevelopCoolDown.GetValueOrDefault(refit.ID) ?? 0;
        var left = end == 0 ? TimeSpan.Zero : -DataTools.DeltaTime(end);
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    public void Show(SuitDevelopData refit, bool isSelected)
    {
        (data, shownSeconds) = (refit, -1);
        var (made, source) =
            (DatasManager.Get<WidgetData>(refit.RecruitPrew)!, DatasManager.Get<WidgetData>(refit.SourceWidgetId)!);
        icon1.Sprite = Game.Load<Sprite>(made.Icon_Large);
        icon2.Sprite = Game.Load<Sprite>(source.Icon_Large);
        highlightGo.Active = isSelected;

        var kind = DatasManager.DataUtils.GetEnumString(made.EquipType) ?? "";
        var opening = $"{Game.ToColor(kind, isSelected ? LitName : Plain)} <color={(isSelected ? LitWord : Plain)}";
        normalText.Text = opening + DataTools.GetLanguageString(ReadyText);
        coolDownText.Text = opening + DataTools.GetLanguageString(RestingText);
        normalEnglishText.Text = $"{DataTools.GetEquipTypeEnglishName(made.EquipType)} REFIT";
        Count();
    }

    protected override void OnStep() => Count();

    private void Count()
    {
        var left = RestOf(data);
        // Rounded up, so 0.2 seconds left still shows as 1, and the ready caption waits until the
        // rest is over.
        var seconds = (long)Math.Ceiling(left.TotalSeconds);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        overGo.Active = seconds > 0;
        normalGo.Active = seconds == 0;
        // With a RecruitCoolDown of 3600 and 900 seconds left the meter stands at 0.75. Max keeps
        // a cooldown of 0 from dividing by zero.
        progress.Value = 1 - seconds / (float)Math.Max(1, data.RecruitCoolDown);
        // 3725 seconds read 01:02:05.
        coolDownTimeText.Text = $"{seconds / 3600:00}:{seconds / 60 % 60:00}:{seconds % 60:00}";
    }
}
