/*
 * Offers the three games of the beach and leads to each of them through the SummerActivityUI that
 * Show was given. The ball and the machine open directly, while the reporter first needs her
 * season to be open and her tasks to be fetched. Show has to run before a button is pressed, as
 * the handlers from OnCreate read the stored field only then.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>The corner of the beach with the games: the reporter, the ball and the machine.</summary>
public sealed class SummerActivityPlay : BaseUI
{
    private const string ReporterSeason = "泳装活动记者站玩法关联时间";
    private const int ReporterClosedText = 10011802;

    [Part] public Button returnButton = null!;
    [Part] private SummerActivityBattleSelectIcon reporterIcon = null!, volleyIcon = null!, capsuleIcon = null!;
    [Part("reporterIcon/dot")] private Node reporterDot = null!;

    private SummerActivityUI summerActivityUI = null!;

    public void Show(SummerActivityUI summerActivityUI)
    {
        this.summerActivityUI = summerActivityUI;
        Node.Active = true;
        reporterDot.Active = SummerActivityReporter.IsPhotoReady;
        summerActivityUI.summerActivityBackground.LookAt(SummerActivityBackground.Type.Play);
        Run(summerActivityUI.summerActivityBackground.FillMachine());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        returnButton.OnClick = _ => Quit();
        reporterIcon.Set(ShowReporter);
        volleyIcon.Set(() => summerActivityUI.ShowVolleyball());
        capsuleIcon.Set(() => summerActivityUI.ShowGacya());
    }

    private void ShowReporter()
    {
        // The activity row found through this key gives both the opening times for the check and
        // the dates in the refusal.
        var season = DatasManager.Get<ActivityListData>(GetSystemId(ReporterSeason))!;
        if (Timestamps.IsNow(season.ActivityOpenTime, season.ActivityCloseTime))
        {
            Run(EnterReporter());
            return;
        }

        UGUITools.Tell(ReporterClosedText, season.Dates);
    }

    private IEnumerator<Wait> EnterReporter()
    {
        var list = ServerManager.GetDataByOperationCode(OperationCode.GetBikiniBackGroundTaskList, true);
        yield return list;
        // The reporter's page reads the first record without a check, so an empty list must not
        // get through. This corner is hidden only afterwards, and on failure the player simply
        // stays here.
        if (!list.IsSuccess() || DataCenter.Data.protoBikiniBackgrounds.Count == 0)
            yield break;
        Node.Active = false;
        summerActivityUI.ShowReporter();
    }

    private void Quit()
    {
        Node.Active = false;
        summerActivityUI.ReturnToIsland();
    }
}
