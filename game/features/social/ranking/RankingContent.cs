namespace Tideward.Features.Social;

/// <summary>What one row of a ranking shows. The last two are for rankings of events.</summary>
public sealed record RankingDataView(int index, string girlName, long point, int rankType = 0, int bgGirl = 0, long player = 0);

/// <summary>One board: its rows, and below them the player's own, which never scrolls.</summary>
public sealed class RankingContent : Component
{
    private const int MostRows = 100;

    [Part] private ScrollView scrollRect = null!;
    [Part] private RankingTemplate RankRow = null!, own = null!;
    [Part] private Label timeText = null!;
    [Part] private StateMachine tide = null!;

    private HorizontalOrVerticalLayoutGroupLooper<RankingTemplate>? horizontalOrVerticalLayoutGroupLooper;
    private List<RankingDataView> rankingDataViews = [];
    private bool isRisen;

    /// <summary>From the latest answer in which the player had a place.</summary>
    public RankingDataView? selfRankingDataView { get; private set; }

    public string FilledAt => timeText.Text;

    public static RankingDataView ConvertRankingDataView(ProtoRanking record) => new(record.Rank, record.Name, record.Value);

    /// <summary>Turns round where it is if the player changes her mind.</summary>
    public void Rise(bool isChosen)
    {
        if (isRisen == isChosen)
            return;
        isRisen = isChosen;
        tide.Play(isChosen ? "Default" : "Ebb");
    }

    public void Refresh()
    {
        var records = DataCenter.Data.protoRankings.Values;
        rankingDataViews =
            [.. records.Where(record => record.Rank is >= 0 and <= MostRows).Take(MostRows).Select(ConvertRankingDataView)];
        if (records.FirstOrDefault(record => record.Id == DataCenter.Data.User.UserId) is { } hers)
            selfRankingDataView = ConvertRankingDataView(hers);

        horizontalOrVerticalLayoutGroupLooper ??= new(scrollRect, RankRow.Node);
        horizontalOrVerticalLayoutGroupLooper.Init(rankingDataViews.Count, (index, row) => row.Refresh(rankingDataViews[index]));
        own.Node.Active = selfRankingDataView is not null;
        if (selfRankingDataView is not null)
            own.Refresh(selfRankingDataView);
        timeText.Text = $"{DataCenter.Data.ServerTime:MM/dd  HH:mm}";
    }
}
