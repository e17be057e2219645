using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Features.Strength.Remedies;
using Tideward.Map;
using static Tideward.Features.Garage.HangarLessons;
using static Tideward.Features.Tutorial.GuideUI;

namespace Tideward.Features.Strength;

/// <summary>What the player does with what she has won, before a stage that asks for more power than her team has.</summary>
public sealed class StrengthLessons : Lessons
{
    public const int SpendFirst = 43;

    private static (int Frame, Remedy? Remedy) seen;

    public override Dictionary<int, GuideGroup> All => new()
    {
        [175] = UseWhatIsThere(SpendFirst),
    };

    /// <summary>What the lesson leads to; null while it has nothing to say.</summary>
    internal static Remedy? Next
    {
        get
        {
            if (seen.Frame != Clock.Frame)
                seen = (Clock.Frame, Look());
            return seen.Remedy;
        }
    }

    internal static UnusedStrength Team => UnusedStrength.Of(WayUp.Team);

    private static bool IsOnTheMap => OLUIPage.GetUIPage<MapInfoPage>() is not null && MapInfoPage.isBattle;

    private static bool IsOnTheThreshold => OLUIPage.IsUIPageActive([typeof(ReadinessPage), typeof(MapInfoPage)]);

    private static bool IsBeforeTheFight => IsOnTheThreshold || OLUIPage.IsUIPageActive([typeof(ChapterPage)]);

    /// <summary>Where the story goes on; null while the player is about to go elsewhere.</summary>
    private static StageData? Ahead => DataTools.GetMaxStage(isComplete: false) is { } next
        && (!IsOnTheThreshold || next.ID == (OLUIPage.GetUIPage<ReadinessPage>()?.Stage.ID ?? UICommonData.stageId)) ? next : null;

    /// <summary>Another team than the first is chosen, and strong enough. What would help the first can wait.</summary>
    private static bool IsAnotherReady => OLUIPage.GetUIPage<ReadinessPage>() is { ui: { Chosen.Number: not WayUp.FirstTeam } chosen }
        && chosen.TeamPower >= chosen.RecommendedPower;

    /// <summary>
    /// On the chart she is called, and from a team that is about to set out, to the hangar behind it. There she is led on, and
    /// elsewhere if she has followed.
    /// </summary>
    private static Remedy? Look()
    {
        if (IsOnTheMap)
            return null;
        if (!IsBeforeTheFight)
            return WayUp.IsWalked || (WayUp.IsCalled && Hangar is not null) ? WayUp.GoingOn(Team) : null;
        var isCalled = (Ahead is not null && WayUp.IsTooWeak) || (WayUp.IsWalked && WayUp.GoingOn(Team) is not null);
        if (IsOnTheThreshold)
            return isCalled && Ahead is not null && !IsAnotherReady ? WayUp.InTheHangar(Team) : null;
        return isCalled ? WayUp.NextFor(Team) : WayUp.OnTheBench(Team);
    }

    /// <summary>It comes back as often as it is needed, so it has no end.</summary>
    private static GuideGroup UseWhatIsThere(int id) => new GuideGroup(id)
    {
        conditionWindows =
            [typeof(ReadinessPage), typeof(MapInfoPage), typeof(GaragePage), typeof(BackpackPage), typeof(RecruitWidgetPage)],
        conditionWindowsInReadyStep = [typeof(MainPage), typeof(ChapterPage)],
        readyStep = int.MaxValue,
        isNews = true,
        helpsToWin = true,
        condition = () =>
        {
            if (Next is not null)
                return true;
            if (!IsOnTheThreshold)
                WayUp.Leave();
            return false;
        },

        // A team that is too weak hears of more than a recruit.
        read = () => WayUp.Call(Next is StrongerPilots && !WayUp.IsTooWeak ? Team.Changes.Select(change => change.Comes.Id) : []),
    }.With([.. WayUp.Remedies.SelectMany(remedy => remedy.Steps), .. StepsOutOfTheHangar, Never()]);

    /// <summary>The next pilot waits in the hall, and what comes after her, behind it.</summary>
    private static GuideCommand[] StepsOutOfTheHangar =>
    [
        new()
        {
            line = 30,
            direction = Direction.Buttom,
            condition = () => Next is not SpareShells || !IsShown(Wanted),
            target = () => PieceWindow?.btn_back.Node,
        },
        new()
        {
            line = 31,
            condition = () => IsBarOut && (Next is StrongerPilots || !IsShown(Wanted)),
            target = () => Hangar?.garageRoleInfo.btn_completion.Node,
        },
    ];

    /// <summary>On whom something is to be done in the hangar.</summary>
    private static ProtoGirl? Wanted => (Next as HangarRemedy)?.Whom(Team);

    private static bool IsShown(ProtoGirl? pilot) => pilot?.Id == Hangar?.GetRoleId();
}
