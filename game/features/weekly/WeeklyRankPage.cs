/*
 * Shows the full ranking of one boss at a time, with a tab for each stage. RefreshData takes the
 * stages and the rankings, builds the tabs and opens the first. The dictionary of rankings may
 * still be filling, so OnStep compares the list of the current tab with the one on display and
 * draws again when they differ. The loop list hands each entry to a WeekRankCell through the
 * callback set in OnCreate.
 */
namespace Tideward.Features.Weekly;

/// <summary>All places of each boss. It is shown with <see cref="WeeklyRankings"/>.</summary>
public sealed class WeeklyRankPage : OLUIPage<WeeklyRankUI>
{
    public WeeklyRankPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "WeeklyRankUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <param name="Ranks">By the id of the stage.</param>
public sealed record WeeklyRankings(List<WeeklyStageData> Stages, IReadOnlyDictionary<int, List<ProtoRanking>> Ranks);

public sealed class WeeklyRankUI : BaseUI
{
    [Part] private Button closeBN = null!;
    [Part] private ToggleGroupHandler toggles = null!;
    [Part] private LoopList list = null!;
    [Part] private Node none = null!;

    private WeeklyRankings? rankings;
    private List<ProtoRanking>? shown;
    private int tab;

    /// <summary>Null until the answer has come.</summary>
    private List<ProtoRanking>? Chosen => rankings?.Ranks.GetValueOrDefault(rankings.Stages[tab].WeeklyStageID);

    public override void RefreshData(object? data)
    {
        if (data is not WeeklyRankings opened)
            return;
        rankings = opened;
        // The action is detached while the tabs are rebuilt, so that no selection made by
        // RegisterButton can call Show; the first tab is then opened explicitly.
        toggles.action = null;
        toggles.RegisterButton([.. opened.Stages.Select(stage => stage.WeeklyStageName)]);
        toggles.action = Show;
        Show(0);
    }

    /// <summary>A list can come while the player looks at its tab.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        // The lists are compared by reference, so this draws once when null gives way to a list,
        // and not in each step.
        if (Chosen != shown)
            Show(tab);
    }

    private void Show(int chosen)
    {
        tab = chosen;
        shown = Chosen;
        // Three cases: while the list is null the comparison yields false and the notice stays
        // hidden; a list without a rank above 0 shows it; any such rank hides it.
        none.Active = shown?.Exists(entry => entry.Rank > 0) == false;
        // Entries with rank 0 are left out here too, so the notice and the rows agree.
        list.data = shown?.FindAll(entry => entry.Rank > 0) ?? [];
    }

    protected override void OnCreate()
    {
        closeBN.OnClick = _ => OLUIPage.ClosePage(page);
        list.DataChangeCallback = (cell, entry) => cell.Get<WeekRankCell>()!.Refresh((ProtoRanking)entry);
    }
}

public sealed class WeekRankCell : Component
{
    private const int DayText = 10060123;
    private const int LastOfPodium = 3;

    private static readonly Color Gold = Palette.Accent;

    [Part] private RankSign rankBG = null!;
    [Part] private Label playerName = null!, bossLv = null!, dayText = null!, timeText = null!;
    [Part] private RoundImage playerHeadIcon = null!;

    /// <param name="moment">In milliseconds since 1970 UTC.</param>
    public static string DayOf(long moment) =>
        $"{DataTools.GetLanguageString(DayText)}{DataTools.FromUnixTimestamp(moment):yyyy'/'MM'/'dd}";

    public void Refresh(ProtoRanking entry)
    {
        rankBG.Show(entry.Rank, entry.Rank);
        playerName.Text = entry.Name;
        // Ranks 1 to 3 are gold, and rank 4 is the first in the plain colour.
        playerName.Color = entry.Rank <= LastOfPodium ? Gold : Palette.Text;
        playerHeadIcon.Sprite = Game.Load<Sprite>(DataTools.GetSkinBesideName(entry.Id, entry.BgGirl)?.StageHeadIcon ?? "");
        bossLv.Text = $"Lv.{entry.BossLevel}";
        // The entry holds seconds, whereas DayOf takes milliseconds.
        dayText.Text = DayOf(entry.BossCompleteTime * 1000);
        timeText.Text = WeeklyRankItem.TimeOf(entry.BossCompleteSecond);
    }
}
