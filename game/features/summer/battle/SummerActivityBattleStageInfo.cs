/*
 * Fills the panel that describes one stage: kind, difficulty, level, monsters, stars, drops and
 * cost. Show sets all of it and keeps the row in shown, while RefreshCost redraws the cost alone,
 * for SummerActivityBattle too. As long as the panel is enabled it listens for changed items, and
 * Recount then repeats RefreshCost for the kept row.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>What a stage of the summer line is called, asks and costs, in the colours of its kind.</summary>
public sealed class SummerActivityBattleStageInfo : BaseUI
{
    /// <summary>By the level of the stage. All further ones are for heroes.</summary>
    private static readonly int[] Difficulties = [10011000, 10011002, 10011001, 10060007];

    private const int HeroText = 10011003;

    /// <summary>The word on its ribbon, what its name begins with, and its colour, by the kind of the stage.</summary>
    private static readonly (string Word, int Prefix, Color Colour)[] Kinds =
    [
        ("STORY", 10011004, Palette.Tide), ("QUEST", 10011005, Color.FromHex(0x2C8C5A)),
        ("BOSS", 10011006, Color.FromHex(0xD9402B)),
    ];

    [Part] public Button mopUpButton = null!, confirmButton = null!;
    [Part] private StagePicture icon = null!;
    [Part] private Image band = null!, ticketIcon = null!;
    [Part] private Label stageType = null!, stageTypeDesc = null!, difficultyLv = null!, level = null!;
    [Part] private Label ticketName = null!, ticketHave = null!, ticketUse = null!;
    [Part] private Node ticketPanel = null!;
    [Part] private StarTasks stars = null!;
    [Part] private Node drops = null!;
    [Part] private BackPackCell dropItem = null!;

    private BikiniStageData? shown;

    public void Show(ISummerStage record, BikiniStageData row, StageData stage)
    {
        // Kept before the panel is switched on, so that a message arriving from then on recounts
        // this stage and not the last one.
        shown = row;
        SetActive(true, ViewMotion.Show);
        // The kind is the index, so it must lie from 0 to 2; a further kind needs an entry in
        // Kinds first.
        var (word, prefix, colour) = Kinds[row.BikiniStageType];
        stageType.Text = word;
        stageTypeDesc.Text = GetLanguageString(prefix) + row.BikiniName;
        band.Color = colour;
        difficultyLv.Text = DifficultyOf(row);
        level.Text = $"Lv.{stage.GetLevel()}";
        icon.AssetName = stage.Image;
        icon.ShowMonsters(stage);
        stars.Show(stage, record.StarMark);
        BackPackCell.Fill(drops, dropItem, [.. SummerLine.SpoilsOf(stage).Select(goods => goods.Id)]);
        RefreshCost(row);
    }

    public void RefreshCost(BikiniStageData row)
    {
        // Without a price the whole panel is hidden, and the old texts in it stay unseen.
        ticketPanel.Active = SummerLine.PriceOf(row) is not null;
        if (SummerLine.PriceOf(row) is not { } price)
            return;
        ticketIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(price.Id) ?? "");
        ticketName.Text = DatasManager.Get<ItemData>(price.Id)!.Name;
        ticketHave.Text = $"{DataTools.GetItemNum(price.Id)}";
        ticketUse.Text = $"{price.Count}";
    }

    /// <summary>
    /// Added and removed in step with the panel, so a hidden one isn't called; Show recounts anyway
    /// when it comes back.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, Recount);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, Recount);

    private void Recount()
    {
        if (shown is not null)
            RefreshCost(shown);
    }

    /// <summary>
    /// Level 2 takes the third entry, 10011001. Level 4 is past the end and gives HeroText, as does
    /// a negative one.
    /// </summary>
    private static string DifficultyOf(BikiniStageData row) => GetLanguageString(
        row.BikiniStageLevel is >= 0 and var level && level < Difficulties.Length ? Difficulties[level] : HeroText);
}
