/*
 * Shows the bonuses in force as a pop-up. ChapterBuffPage opens the prefab and passes each refresh
 * to ChapterBuffUI, which reads the activities afresh, clears its list and spawns one entry per
 * bonus. Each entry gets a ChapterBuffCell for every row of the bonus's effect table, and the cell
 * picks icon, name and percentage by UpTypes. Situation joins the bonus IDs, so its text differs
 * when the set of bonuses does.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>Lists the bonuses in force, each with what it raises.</summary>
public sealed class ChapterBuffPage : OLUIPage<ChapterBuffUI>
{
    public ChapterBuffPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "ChapterBuffUI";

    /// <summary>Some begin and end at an hour of the day.</summary>
    public override object? Situation => string.Join(' ', DataTools.GetMapActivitiesData().Select(bonus => bonus.ID));

    public override void Follow() => ui.RefreshData(null);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The bonuses that are running, with what they give and the time that they have left.</summary>
public sealed class ChapterBuffUI : BaseUI
{
    private const int RemainingText = 10011971;
    private const int DaysText = 10010671;
    private const float EmptyHeight = 148, EntryHeight = 108, MostHeight = 480;

    [Stored] private Template cell = null!, effectCell = null!;
    [Part("Container")] private Box frame = null!;
    [Part("Viewport/Content")] private Node container = null!;
    [Part] private Button bgButton = null!, btn_queding = null!;

    public override void RefreshData(object? data)
    {
        bgButton.OnClick = btn_queding.OnClick = _ => OLUIPage.ClosePage(page);
        // Entries of the last refresh must go first, or the spawned ones would be added beneath
        // them.
        container.DestroyChildren();
        var bonuses = DataTools.GetMapActivitiesData();
        // The frame grows with the list up to a cap: no bonus gives 148, three give 472, and four
        // would need 580 but stop at 480.
        frame.Size = frame.Size with { Y = MathF.Min(MostHeight, EmptyHeight + EntryHeight * bonuses.Count) };
        foreach (var bonus in bonuses)
        {
            var entry = cell.Spawn(container);
            entry.FindDeep("name")!.Get<Label>()!.Text = bonus.ActivityName;
            entry.FindDeep("time")!.Get<Label>()!.Text = bonus.ID == BattleBonuses.MonthCardActivity
                ? $"{GetLanguageString(RemainingText)}{DataTools.GetSurplusDays()}{GetLanguageString(DaysText)}"
                : bonus.ActivityDesc;
            var effects = bonus.ActivityOpenContent;
            var list = entry.Find("Effects");
            // Column 0 of a row holds the UpTypes value and column 1 the amount.
            for (var row = 0; row < effects.GetLength(0); row++)
                effectCell.Spawn<ChapterBuffCell>(list).SetData(bonus, (UpTypes)(int)effects[row, 0], effects[row, 1]);
        }
    }
}

/// <summary>One quantity that a bonus raises.</summary>
public sealed class ChapterBuffCell : Component
{
    /// <summary>By <see cref="UpTypes"/>.</summary>
    private static readonly int[] Names = [10070701, 10070702, 10070703, 10070704, 10070705, 10070706];

    [Part] private RawImageLoader icon = null!;
    [Part] private Label nameText = null!, valueText = null!;

    /// <summary>
    /// The icon comes from the bonus itself, so two bonuses can show different pictures for one
    /// type. Both coin types share a picture, and a type without a case gives an empty name.
    /// </summary>
    public static string GetIcon(MapActivitiesData bonus, UpTypes type) => type switch
    {
        UpTypes.PlayerExp => bonus.MercenaryCorpsIcon,
        UpTypes.GirlExp => bonus.PilotIcon,
        UpTypes.Coin or UpTypes.DailyMaxCoin => bonus.GoldCoinIcon,
        UpTypes.DropRate => bonus.IntegratedMachineIcon,
        UpTypes.DailyMaxExp => bonus.CorpsExpLimitIcon,
        _ => "",
    };

    public void SetData(MapActivitiesData bonus, UpTypes type, float amount)
    {
        icon.AssetName = GetIcon(bonus, type);
        // Names is indexed by the enum's number, so its order must follow UpTypes. A number
        // outside it gives text ID 0 and does not throw.
        nameText.TextId = Names.ElementAtOrDefault((int)type);
        valueText.SetNumber(amount, "+0%");
    }
}
