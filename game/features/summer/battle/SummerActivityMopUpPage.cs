/*
 * Lets the player repeat a won stage several times for its price. RefreshData takes the stage and
 * team from SummerActivityMopUpUIData and offers a number of runs, ShowTimes writes what that
 * number costs, and Confirm sends the request. Price, Held and Affordable are worked out at each
 * reading from bikiniStageData, so that row must be set before any of them is used.
 */
using Tideward.Features.Result;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <param name="stageID">The summer's row of the stage.</param>
/// <param name="team">Who has won it last, and goes again.</param>
/// <param name="closeCallBack">Runs after a sweep.</param>
public sealed record SummerActivityMopUpUIData(int stageID, int team, Action? closeCallBack);

/// <summary>Wins a stage again, so many times, without a fight.</summary>
public sealed class SummerActivityMopUpPage : OLUIPage<SummerActivityMopUpUI>
{
    public SummerActivityMopUpPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) =>
        uiPath = "Prefabs/UI/SummerActivity/SummerActivityMopUpUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_Confirm.Press();
}

/// <summary>What the runs cost, and what that leaves the player.</summary>
public sealed class SummerActivityMopUpUI : SummerTimesUI
{
    private const int ShortText = 19026, CostText = 19039, TeamText = 10058002, BonusText = 10058003;

    [Part] private Label txt_APLabel = null!, txt_apNum = null!, txt_apHaveNum = null!, txt_apLastNum = null!;
    [Part] private Label team = null!;
    [Part] private Image costIcon = null!;

    private BikiniStageData bikiniStageData = null!;
    private Action? closeCallBack;

    /// <summary>Of one run.</summary>
    private Goods Price => SummerLine.PriceOf(bikiniStageData) ?? default;

    /// <summary>
    /// Never below 0, so the sums built on it can't go negative.
    /// </summary>
    private int Held => Math.Max(0, DataTools.GetSummerActivityTicketNum(Price.Id));

    /// <summary>
    /// Whole runs only: 17 held at a price of 5 pay for 3. Without a price it is 0, which also
    /// avoids a division by zero.
    /// </summary>
    private int Affordable => Price.Count == 0 ? 0 : Held / Price.Count;

    public override void RefreshData(object? data)
    {
        var (stage, number, action) = (SummerActivityMopUpUIData)data!;
        closeCallBack = action;
        bikiniStageData = DatasManager.Get<BikiniStageData>(stage)!;
        txt_APLabel.Text = $"{GetLanguageString(CostText)}: {DatasManager.Get<ItemData>(Price.Id)?.Name}";
        team.Text = WhoGoes(number);
        btn_Confirm.Price = Payment.Goods;
        costIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(Price.Id) ?? "");
        // The lower of the two limits counts. It comes last, when the row that Affordable depends
        // on is in place.
        Offer(Math.Min(SummerLine.MostSweeps, Affordable));
    }

    /// <summary>The team that has won there last, and what its pilots find beyond the usual.</summary>
    private string WhoGoes(int number)
    {
        var bonus = SummerLine.BonusOf(SummerLine.ChapterOf(bikiniStageData), DataCenter.GetBattleGroupByIndex(number));
        return GetLanguageString(TeamText, number) + (bonus > 0 ? GetLanguageString(BonusText, bonus) : "");
    }

    protected override void ShowTimes()
    {
        txt_apHaveNum.Text = $"{Held}";
        // With 17 held, 3 runs at 5 each show × 15 here and leave 2 below.
        txt_apNum.Text = $"× {Times * Price.Count}";
        txt_apLastNum.Text = $"{Math.Max(0, Held - Times * Price.Count)}";
    }

    protected override IEnumerator<Wait> Confirm()
    {
        // Refused before anything is sent, and the page stays open.
        if (Affordable < 1)
        {
            UGUITools.Tell(ShortText, DatasManager.Get<ItemData>(Price.Id)?.Name);
            yield break;
        }

        // Made before the request goes out, while the player's data are still those from before
        // the sweep.
        var lessons = new SweepLessons();
        var sweep = ServerManager.BikiniSweepStage(bikiniStageData.BikiniStageID, Times);
        yield return sweep;
        if (!sweep.IsSuccess())
            yield break;
        closeCallBack?.Invoke();
        OLUIPage.ClosePage(page);
        lessons.ShowAwards();
    }
}
