/*
 * Spreads the state of one prize pool over several strings of bulbs and guards the draw. ShowLeft
 * turns what is left in the pool into lit bulbs and shows the chosen level, while MayDraw refuses
 * until there is one. The button opens a page whose answer comes back to Choose, which sends it to
 * the server.
 */
using Tideward.Features.Lottery;

namespace Tideward.Features.Lights;

/// <summary>Sixty prizes hang on sixty bulbs, and each draw lights one.</summary>
public sealed class BulbStrings : LuckDraw
{
    private const int NoLevelText = 10010825, UnchosenText = 10010834;

    private static readonly Color Warning = Color.White, Calm = Palette.Text;

    [Part] private BulbString[] strings = [];
    [Part] private Button btn_awardLevel = null!;
    [Part] private Label lbl_selectLevelTxt = null!;
    [Part("btn_awardLevel/Words")] private Label levelWords = null!;
    [Part] private Node unchosen = null!;

    protected override int PoolText => 10011574;
    protected override int DrawsText => 10011575;
    protected override int LastText => 10060350;

    /// <summary>
    /// At least 1, so that pieces have a level to be shown with before the player has chosen.
    /// </summary>
    protected override int PieceLevel => Math.Max(1, ChosenLevel);

    /// <summary>Of all pieces that the player draws; 0 before she has chosen.</summary>
    private int ChosenLevel => DataTools.SelectLevelByIndex(Season?.CurrentRewardPool?.SelectLevelIndex ?? -1);

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_awardLevel.OnClick = _ => OLUIPage.ShowPage<SelectAwardLevelPage>(
            new SelectAwardLevelPage.Question(Season!.Id, index => Run(Choose(index))));
    }

    protected override bool MayDraw()
    {
        if (ChosenLevel == 0)
            UGUITools.Tell(NoLevelText);
        return ChosenLevel > 0;
    }

    protected override void ShowLeft(int left, int total)
    {
        base.ShowLeft(left, total);
        lbl_selectLevelTxt.Text = ChosenLevel > 0 ? $"{ChosenLevel}" : DataTools.GetLanguageString(UnchosenText);
        lbl_selectLevelTxt.Color = levelWords.Color = ChosenLevel > 0 ? Calm : Warning;
        unchosen.Active = ChosenLevel == 0;
        // Each string gets what the ones before it could not hold. With 60 prizes and 43 left, 17
        // are lit: the first string shows 12, the second 5, and the third gets -7, which lights
        // none.
        var lit = total - left;
        foreach (var each in strings)
        {
            each.Show(lit);
            lit -= BulbString.Bulbs;
        }
    }

    private IEnumerator<Wait> Choose(int index)
    {
        var request = ServerManager.SetRewardPoolLvIndex(Season!.Id, index);
        yield return request;
        // After a failed request the selection page stays open, and the choice can be made again.
        if (!request.IsSuccess())
            yield break;
        OLUIPage.ClosePage<SelectAwardLevelPage>();
        Closed?.Invoke();
    }
}
