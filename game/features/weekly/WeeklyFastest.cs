/*
 * Asks the server for the ranking of each boss of a weekly map, then shows the leading places of
 * one boss after the other in an endless round. Open sets the map and empties the stored rankings;
 * Turn starts the routine, both from there and whenever the component is enabled. The routine
 * fills the dictionary first and turns the pages afterwards. The rank page is given that same
 * dictionary, so it sees answers that come in while it is open.
 */
namespace Tideward.Features.Weekly;

/// <summary>Who ended a meeting the fastest this week, one boss after the other.</summary>
public sealed class WeeklyFastest : Component
{
    private const int WeeklyBoss = 4;
    private const float SecondsEach = 2.5f;

    private static readonly Color Now = Palette.Buoy, Other = Color.FromHex(0x5B6B90);

    [Part] private Label boss = null!;
    [Part] private Node rankContent = null!, rankDotContent = null!, none = null!;
    [Part] private Button rankBN = null!, awardBN = null!;

    /// <summary>By the id of the stage, as far as they have been asked for. One that could not be had is empty.</summary>
    private readonly Dictionary<int, List<ProtoRanking>> ranks = [];

    private WeeklyMapData map = null!;
    private Routine? carousel;

    public void Open(WeeklyMapData shown)
    {
        map = shown;
        // Emptied, not replaced, because an empty dictionary makes the routine ask for all stages
        // again.
        ranks.Clear();
        rankBN.OnClick = _ => OLUIPage.ShowPage<WeeklyRankPage>(new WeeklyRankings(map.GetRankStages(), ranks));
        awardBN.OnClick = _ => OLUIPage.ShowPage<WeeklyAwardPage>(map);
        Turn();
    }

    protected override void OnEnable() => Turn();

    private void Turn()
    {
        // Open and OnEnable can both lead here, so the running routine is stopped before another
        // begins; two at once would fight over the same labels. OnEnable may also come before
        // Open, when there is no map yet, and Open may come while the node is hidden, in which
        // case OnEnable starts the round later.
        carousel?.Stop();
        if (map is not null && Node.ActiveInTree)
            carousel = Run(ShowInTurn(map.GetRankStages()));
    }

    private IEnumerator<Wait> ShowInTurn(List<WeeklyStageData> stages)
    {
        // Stages that already have an entry are passed over, so hiding and showing the component
        // does not ask for them again. A failed request is stored as an empty list and thus also
        // waits for the next Open.
        foreach (var stage in stages.Where(stage => !ranks.ContainsKey(stage.WeeklyStageID)))
        {
            var asked = ServerManager.GetRanking(WeeklyBoss, stage.WeeklyStageID);
            yield return asked;
            ranks[stage.WeeklyStageID] =
                asked.IsSuccess() ? [.. asked.GetData<ProtoRanking>(DataTypes.ProtoRanking).OfType<ProtoRanking>()] : [];
        }

        // With 3 stages the turn runs 0, 1, 2, 0 and so on until the routine is stopped. Without
        // stages the loop ends at once, which also keeps the remainder from dividing by zero.
        for (var turn = 0; stages.Count > 0; turn = (turn + 1) % stages.Count)
        {
            Show(stages[turn]);
            foreach (var (index, dot) in rankDotContent.Children.Index())
            {
                dot.Active = index < stages.Count;
                dot.Get<Image>()!.Color = index == turn ? Now : Other;
            }

            yield return Wait.RealSeconds(SecondsEach);
        }
    }

    private void Show(WeeklyStageData stage)
    {
        boss.Text = stage.WeeklyStageName;
        var rows = ranks.GetValueOrDefault(stage.WeeklyStageID) ?? [];
        none.Active = rows.Count == 0;
        // Hidden rows must be included: RefreshRank switches off rows without an entry, and they
        // could not be found again for a boss that has one. Places past the end of the list give
        // null.
        foreach (var (place, row) in rankContent.GetAllBelow<WeeklyRankItem>(includeInactive: true).Index())
            row.RefreshRank(rows.ElementAtOrDefault(place));
    }
}

/// <summary>One of the first three.</summary>
public sealed class WeeklyRankItem : Component
{
    private static readonly Color Own = Color.FromHex(0xFFE2A0), Other = Color.FromHex(0x2A3760);
    private static readonly Color Pale = Color.FromHex(0xF1F4FA), Gold = Palette.Buoy;

    [Part(".")] private Image plate = null!;
    [Part] private Label rank = null!, nameText = null!, timeText = null!;

    public static string TimeOf(int seconds) => TimeSpan.FromSeconds(seconds).ToString(BattleUI.ClockPatternOf(seconds));

    public void RefreshRank(ProtoRanking? entry)
    {
        // Null does not match the pattern either, so a missing entry and one with rank 0 both hide
        // the row.
        Node.Active = entry is { Rank: > 0 };
        if (entry is null)
            return;
        var isOwn = entry.Id == DataCenter.Data.User.UserId;
        plate.Color = isOwn ? Own : Other;
        rank.Color = isOwn ? Palette.Text : Gold;
        nameText.Color = timeText.Color = isOwn ? Palette.Text : Pale;
        (rank.Text, nameText.Text) = ($"{entry.Rank}", entry.Name);
        timeText.Text = TimeOf(entry.BossCompleteSecond);
    }
}
