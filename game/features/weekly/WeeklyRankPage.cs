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

    public override void RefreshData(object? data)
    {
        if (data is not WeeklyRankings rankings)
            return;
        toggles.action = null;
        toggles.RegisterButton([.. rankings.Stages.Select(stage => stage.WeeklyStageName)]);
        toggles.action = Show;
        Show(0);

        void Show(int tab)
        {
            List<ProtoRanking> rows =
                [.. (rankings.Ranks.GetValueOrDefault(rankings.Stages[tab].WeeklyStageID) ?? []).Where(entry => entry.Rank > 0)];
            none.Active = rows.Count == 0;
            list.data = rows;
        }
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

    [Part] private Label rankText = null!, playerName = null!, bossLv = null!, dayText = null!, timeText = null!;
    [Part] private RoundImage playerHeadIcon = null!;

    /// <param name="moment">In milliseconds since 1970 UTC.</param>
    public static string DayOf(long moment) =>
        $"{DataTools.GetLanguageString(DayText)}{DataTools.FromUnixTimestamp(moment):yyyy'/'MM'/'dd}";

    public void Refresh(ProtoRanking entry)
    {
        rankText.Text = $"{entry.Rank}";
        playerName.Text = entry.Name;
        playerHeadIcon.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(entry.BgGirl)?.StageHeadIcon ?? "");
        bossLv.Text = $"Lv.{entry.BossLevel}";
        dayText.Text = DayOf(entry.BossCompleteTime * 1000);
        timeText.Text = WeeklyRankItem.TimeOf(entry.BossCompleteSecond);
    }
}
