/*
 * Lists the star prizes of one area at one difficulty and lets the player take them. The rows are
 * built from the place that the page was shown with. Taking a prize asks the server first and then
 * builds them again from the same place, so the button of the taken prize goes.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>What the stars of an area bring at one difficulty. Show it with a <see cref="Place"/>.</summary>
public sealed class VestaStageAwardAlertPage : GuestPopUpPage<VestaStageAwardAlert>
{
    public sealed record Place(int Chapter, int Difficulty);
}

/// <summary>The prizes, from the one that takes the fewest stars.</summary>
public sealed class VestaStageAwardAlert : BaseUI
{
    private const int StarsText = 18057;

    [Part] private Button btn_close1 = null!, btn_close2 = null!;
    [Part] private Node cloneParent = null!, clone_items = null!;
    [Part] private BackPackCell cell = null!;

    public override void RefreshData(object? data)
    {
        var (chapter, difficulty) = (VestaStageAwardAlertPage.Place)data!;
        var stars = VestaStageUI.GetChapterStarNum(chapter, difficulty);
        // The list is built again after each prize, and the old rows would stay above the new
        // ones.
        cloneParent.DestroyChildren();
        foreach (var award in VestaStageUI.AwardsOf(chapter, difficulty))
        {
            var (row, isTaken) = (UGUITools.CloneUIGameObject(clone_items, cloneParent), VestaStageUI.IsTaken(award));
            row.Active = true;
            row.Require<Label>("Desc").Text = GetLanguageString(StarsText, award.Star);
            BackPackCell.Fill(row.Find("grid")!, cell, [.. Goods.In(award.Award)], isTaken);
            var take = row.Require<Button>("btn_get");
            take.Node.Active = !isTaken;
            // With 10 stars, a prize for 12 keeps its button, but it cannot be pressed.
            take.Interactable = stars >= award.Star;
            take.OnClick = _ => Run(Take(award, data));
        }
    }

    protected override void OnCreate() => btn_close1.OnClick = btn_close2.OnClick = _ => page!.StepBack();

    private IEnumerator<Wait> Take(VestaAreaStarsData award, object data)
    {
        var taking = ServerManager.RecieveAreaStarsAward(award.ID);
        yield return taking;
        // After a failed request the rows stay as they are, and the prize can be tried again.
        if (!taking.IsSuccess())
            yield break;
        RefreshData(data);
        OLUIPage.GetUIPage<VestaStagePage>()?.ui?.Refresh();
        OLUIPage.ShowPage<VestaAwardAlertPage>();
    }
}
