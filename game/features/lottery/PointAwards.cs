/*
 * Lists the gifts for a season's points and claims them. Show sorts the rows for the loop list,
 * whose callback hands each cell the stored points and Choose. Choose asks for a level first if
 * the gift is a widget; Claim then sends the request and, on success, raises Claimed, on which
 * LotteryUI redraws the tab.
 */
namespace Tideward.Features.Lottery;

/// <summary>The gifts for a season's points: first what can be taken, and then what is still to be reached.</summary>
public sealed class PointAwards : Component
{
    public Action? Claimed;

    /// <summary>Whether what the player has taken stays in the list.</summary>
    public bool showsTaken;

    [Part] private LoopList pointList = null!;
    [Part] private Label nextAwardPtTXT = null!;
    [Part] private Node nullTxt = null!;

    private int points;

    public void Show(int season, int reached)
    {
        // Stored before the list gets its data, since the cell callback reads it.
        points = reached;
        var gifts = DatasManager.Gets<RevozudPointsData>()
            .Where(gift => gift.ActivityID == season && (showsTaken || !gift.IsTaken()))
            .OrderBy(gift => gift.IsTaken() ? 2 : gift.ActivityPoints > reached ? 1 : 0)
            .ToList();
        pointList.data = gifts;
        nullTxt.Active = gifts.Count == 0;
        // Min over int? gives null when no gift lies ahead, so the label reads 0 pt; with 120
        // reached and the next at 200 it reads 80 pt.
        var next = gifts.Where(gift => gift.ActivityPoints > reached).Min(gift => (int?)gift.ActivityPoints);
        nextAwardPtTXT.Text = $"{(next ?? reached) - reached} pt";
    }

    protected override void OnCreate() =>
        pointList.DataChangeCallback = (cell, gift) => cell.Get<PointAwardCell>()!.Show((RevozudPointsData)gift, points, Choose);

    private void Choose(RevozudPointsData gift)
    {
        if (gift.StuffType == StuffType.Widget)
            OLUIPage.ShowPage<SelectAwardLevelPage>(
                new SelectAwardLevelPage.Question(gift.ActivityID, level => Run(Claim(gift, level))));
        else
            Run(Claim(gift, level: 0));
    }

    private IEnumerator<Wait> Claim(RevozudPointsData gift, int level)
    {
        var request = ServerManager.GetActivityPointReward((byte)gift.ID, (byte)level);
        yield return request;
        // Comes before the success check, so a failed claim closes the level page too.
        if (gift.StuffType == StuffType.Widget)
            OLUIPage.ClosePage<SelectAwardLevelPage>();
        if (!request.IsSuccess())
            yield break;
        OLUIPage.ShowPage<AwardAlertPage>();
        Claimed?.Invoke();
    }
}
