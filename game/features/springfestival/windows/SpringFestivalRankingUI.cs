/*
 * Shows the festival ranking and its prizes on two boards, each with a row for the player's own
 * place. Show hides both boards and asks the server; Receive, run on success, reads the records
 * from DataCenter, fills both lists and the two own rows, and lets Switch reveal the board held in
 * shown. The two templates each draw a single row, and serve the lists as well as the player's own
 * place.
 */
using Tideward.Features.Items;
using Tideward.Features.Pilots;
using Tideward.Features.Social;

namespace Tideward.Features.SpringFestival;

/// <summary>Who has won the most couplets, and what the places are worth.</summary>
public sealed class SpringFestivalRankingUI : SpringFestivalChildWindow
{
    private const int MostRows = 100;

    [Part] private Node rankBoard = null!, awardBoard = null!;
    [Part] private LoopList rankLoopList = null!, awardLoopList = null!;
    [Part] private SpringFestivalRankTemplate selfRankTemplate = null!;
    [Part] private SpringFestivalAwardTemplate selfAwardTemplate = null!;
    [Part] private Button[] bottomBtns = [];

    /// <summary>The player's own place, listed or not.</summary>
    private ProtoRanking selfIntegralRank = new();

    private ButtonType shown;

    public enum ButtonType
    {
        IntegralRank,
        IntegralAward,
    }

    /// <summary>The board that she looks at. It is filled once the server has answered.</summary>
    public override object? Place
    {
        get => shown;
        // Only stores the choice, which Receive later hands to Switch. Show resets it to
        // IntegralRank, so a board has to be set after Show and before the answer comes.
        set => shown = (ButtonType)value!;
    }

    public override void Show()
    {
        base.Show();
        shown = ButtonType.IntegralRank;
        rankBoard.Active = awardBoard.Active = false;
        ServerManager.GetRanking(FestivalTower.Ranking).successAction = _ => Receive();
    }

    protected override void OnCreate()
    {
        rankLoopList.DataChangeCallback = (row, rank) => row.Get<SpringFestivalRankTemplate>()!.Show((RankingDataView)rank);
        awardLoopList.DataChangeCallback =
            (row, prize) => row.Get<SpringFestivalAwardTemplate>()!.Show((SpringFestivalRankingData)prize);
        // A button's position in the array is cast to ButtonType: 0 opens the ranking, 1 the
        // awards. Reordering the buttons or the enum alone would swap the boards.
        foreach (var (index, button) in bottomBtns.Index())
            button.OnClick = _ => Switch((ButtonType)index);
    }

    private static RankingDataView ViewOf(ProtoRanking record) =>
        new(record.Rank, record.Name, record.Value, FestivalTower.Ranking, record.BgGirl, record.Id);

    private void Receive()
    {
        // The answer can come after the window was hidden. Nothing is filled then, and the next
        // Show asks again.
        if (!Node.ActiveInTree)
            return;
        var records = DataCenter.Data.protoRankings.Values;
        // Searched among all records, before the cut at MostRows, so a player at place 250 still
        // sees her own rank. Without a record an empty one stands in, and the own rows can still
        // be drawn.
        selfIntegralRank = records.FirstOrDefault(record => record.Id == DataCenter.Data.User.UserId) ?? new();
        rankLoopList.data = records.Where(record => record.Rank is >= 1 and <= MostRows).Select(ViewOf).ToList();
        awardLoopList.data = DatasManager.Gets<SpringFestivalRankingData>()
            .Where(prize => prize.SpringFestivalActivityType == SpringFestivalActivityType.Integral).ToList();
        selfRankTemplate.Show(ViewOf(selfIntegralRank));
        selfAwardTemplate.Show(FestivalTower.PrizeOf(selfIntegralRank.Rank), selfIntegralRank.Rank);
        Switch(shown);
    }

    private void Switch(ButtonType board)
    {
        shown = board;
        foreach (var (index, button) in bottomBtns.Index())
            button.Selected = index == (int)board;
        rankBoard.Active = board == ButtonType.IntegralRank;
        awardBoard.Active = board == ButtonType.IntegralAward;
        (rankBoard.Active ? rankLoopList : awardLoopList).ResetPosition();
    }
}

/// <summary>One place of the ranking.</summary>
public sealed class SpringFestivalRankTemplate : Component
{
    private const int PointsText = 14030, BossesText = 14031;

    [Part] private Label rank = null!, playerName = null!, desc = null!, point = null!;
    [Part] private Image headImage = null!;

    public void Show(RankingDataView row)
    {
        rank.Text = row.index > 0 ? $"{row.index}" : "–";
        playerName.Text = row.girlName;
        desc.Text = DataTools.GetLanguageString(row.rankType == FestivalTower.Ranking ? PointsText : BossesText);
        point.SetNumber(row.point, "N0");
        headImage.Sprite = Game.Load<Sprite>(DataTools.GetSkinBesideName(row.player, row.bgGirl)?.StageHeadIcon ?? "");
        headImage.Hidden = headImage.Sprite is null;
    }
}

/// <summary>What a range of places is worth.</summary>
public sealed class SpringFestivalAwardTemplate : Component
{
    private const int MostAwards = 5;
    private const float UsualSize = 25;

    [Part] private Label rankNumber = null!;
    [Part] private Node itemList = null!, loseImg = null!;
    [Part] private BackPackCell awardCell = null!;

    /// <param name="ownRank">Stands in place of the range when nothing is to be had there.</param>
    public void Show(SpringFestivalRankingData? prize, int ownRank = 0)
    {
        // Without a prize both ends become ownRank, so 250 prints as a single number and 0 as a
        // dash. A prize for places 4 to 10 prints both ends with a tilde between them.
        var (first, last) = prize?.Places() ?? (ownRank, ownRank);
        rankNumber.Text = first == last ? first > 0 ? $"{first}" : "–" : $"{first}<color=#A66B7D>~</color>{last}";
        rankNumber.Size = prize?.FontSize ?? UsualSize;
        // A missing prize or award table becomes an array of no rows, so the cells are filled from
        // an empty list.
        BackPackCell.Fill(itemList, awardCell, [.. Goods.In(prize?.RankingAward ?? new int[0, 2]).Take(MostAwards)]);
        loseImg.Active = prize is null;
    }
}
