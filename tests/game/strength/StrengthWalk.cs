using System.Globalization;
using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;

namespace Tideward.Tests.Strength;

/// <summary>A player past her first area, who follows what the game says would make her team stronger.</summary>
public abstract class StrengthWalk : LessonWalk
{
    protected const int Gold = 1001, Crate = 3018, Purse = 3006, Parts = 2001, Team = 1, SecondTeam = 2;
    protected const int Harpoon = 30011, Plates = 39001, Fender = 39002;
    protected const int Newcomer = 14, Notice = 5014;
    protected const int MinutesOfWork = 240;
    protected const int BeforeTheIsles = 20101;
    protected const int TooMuch = 99_999;

    /// <summary>Of what was promised.</summary>
    protected const float Kept = 0.9f;

    protected StrengthWalk()
        : base(skipTutorial: true)
    {
        WinStoryUpTo(BeforeTheIsles);
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != StrengthLessons.SpendFirst);
        GuideManager.instance.groups.Single().Restore(0);
        Follow();
    }

    protected static int Power => DataTools.CombatEffectivenessValue(Team);

    /// <summary>The page before a fight that is as good as lost gives the same advice as the one after it.</summary>
    protected void AskWhetherToGoWith(IReadOnlyList<int> pilots)
    {
        OLUIPage.ShowPage<WeakTeamPage>(
            new WeakTeamPage.Question(Stage(BeforeTheIsles), pilots, () => { }, door => Doors.Open(door)));
        Until(IsShown<WeakTeamPage>);
        Settle();
    }

    protected static void LetNextStageAsk(int power)
    {
        var next = DataTools.GetMaxStage(isComplete: false)!;
        var battle = DatasManager.Get<BattleData>(next.BattleID[0])!;
        DatasManager.DataUtils.GetBattleValueData(battle, next.GetLevel())!.RecommendAbility = power;
    }

    /// <summary>From the chart until nothing useful lies about.</summary>
    protected void Follow()
    {
        BeginAt($"\n{Power}:");
        Remedy? left = null;

        // A piece may be finished just as she is.
        for (var visits = 0; visits == 0 || (visits < 2 && left is FinishedPieces); visits++)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage<ChapterPage>();
            Settle();
            FollowAll();
            left = WayUp.GoingOn(UnusedStrength.OfTeam(Team));
        }

        Assert.True(left is null, $"{left} is left. {Way}");
    }

    /// <summary>With pieces that she has seen.</summary>
    protected void FillStores(int free = 0)
    {
        Give(Harpoon, DataTools.GetBackPackAvailableVolume() - free);
        foreach (var piece in Model.Widgets.Values)
            LocalUserStorage.RemoveProtoWidget(piece);
    }

    protected void Have(Type remedy)
    {
        switch (remedy.Name)
        {
            case nameof(SpareShells):
                Give(Gold, 7575);
                break;
            case nameof(BetterPieces):
                foreach (var piece in new[] { 30011, 30012, 30013, 30014, 30081, 30082, 30083, 30084 })
                    Give(piece, 1, WidgetQualityType.SR);
                break;
            case nameof(StrongerPilots):
                Give(Notice, 1);
                Do(ServerManager.Embattle(Newcomer, Team, DataCenter.TeamPlaces - 1));
                break;
            case nameof(ClosedCrates):
                Give(Crate, 2);
                break;
            case nameof(FullStores):
                Give(Crate, 1);
                FillStores();
                break;
            case nameof(IdleWorks):
                // Her dock is still taken, and perhaps once more by what she has left.
                do
                {
                    Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "later", I32_1 = MinutesOfWork }));
                    Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
                    Follow();
                }
                while (Model.protoBuild.Count > 0);
                Give(Gold, 600);
                Give(Parts, 5);
                break;
        }
    }
}
