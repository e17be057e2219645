/*
 * Lists the rounds of one library of ten-recruits. The page is opened with the library's id, and
 * RefreshData clears the list, clones a line for each row with that id and lets the static Show
 * fill it.
 */
namespace Tideward.Features.Recruiting;

/// <summary>An offer round by round, with what each adds. Shown with the offer's library.</summary>
public sealed class LimitRecruitInfoPage : OLUIPage<LimitRecruitInfoUI>
{
    public LimitRecruitInfoPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "LimitRecruitInfoUI";

    public override void StepBack() => ui.closeBtn.Press();

    public override void StepOn() => ui.closeBtn.Press();
}

/// <summary>One line for each round. From the ninth on they are all the same.</summary>
public sealed class LimitRecruitInfoUI : BaseUI
{
    private const int NamedRounds = 8;

    [Part] public Button closeBtn = null!;
    [Part] private Node rounds = null!, roundItem = null!;

    public override void RefreshData(object? data)
    {
        if (data is not int library)
            return;
        UGUITools.ClearChild(rounds);
        // Lines stand in the order in which the table yields its rows; nothing sorts them here.
        foreach (var row in DatasManager.Gets<TenRecruitData>().Where(row => row.TenRecruitID == library))
            Show(UGUITools.CloneUIGameObject(roundItem, rounds), row);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBtn.OnClick = _ => OLUIPage.ClosePage(page!);
    }

    private static void Show(Node line, TenRecruitData row)
    {
        // TenRecruitTime counts from 0. Time 7 gives round 8 without the plus; time 8 gives round
        // 9, shown as 8 with the plus.
        var number = row.TenRecruitTime + 1;
        line.Require<Label>("lbl_BigNumTxt").SetNumber(Math.Min(number, NamedRounds));
        line.Find("plus")!.Active = number > NamedRounds;
        line.Require<Label>("lbl_ChinaNumTxt").Text = DataTools.GetLimitRecruitTimesChinaStr(row.TenRecruitTime);
        line.Require<Label>("lbl_DescTxt").Text = row.Desc;
        var cell = line.Require<BackPackCell>("awardItem");
        cell.Node.Active = row.Award != "";
        // An empty award splits into one piece, so it fails the pattern and nothing is parsed for
        // the hidden cell.
        if (row.Award.Split(',') is [var id, var count])
            cell.ShowDropItem(int.Parse(id), int.Parse(count));
    }
}
