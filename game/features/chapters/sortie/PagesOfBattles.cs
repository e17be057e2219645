/*
 * Carries out what a battle asks of the pages by handing each request to the page or helper that
 * does the work. Teach also reports whether there was a guide manager to take the hint.
 */
using Tideward.Features.Recruiting;
using Tideward.Features.Result;

namespace Tideward.Features.Chapters;

/// <summary>Answers what battles and stories ask of the pages.</summary>
public sealed class PagesOfBattles : FloorAbove
{
    public override Component? AwaitedControl => GuideManager.instance?.AwaitedControl;

    /// <summary>
    /// With the readiness page away, a screen of 1920 by 1080 gives (960, 540); with it, only the
    /// horizontal share changes.
    /// </summary>
    public override Vector2 SortiePoint =>
        Screen.Size * new Vector2(OLUIPage.IsUIPageActive(typeof(ReadinessPage)) ? ReadinessPage.leftRatio : 0.5f, 0.5f);

    public override Routine? StartStage(int stageId) => GameTools.DirectlyGoBattleScene(stageId);

    public override void ShowSettings() => OLUIPage.ShowPage<SettingPage>();

    public override void ShowResult(Outcome outcome) => BattleExit.Show(outcome);

    public override void SkipResult(Outcome outcome) => Game.instance.Run(BattleExit.SkipBattleEndPage(outcome));

    public override IEnumerator<Wait> Welcome(ProtoViewItem award) => RecruitShowPage.Welcome(award);

    public override bool Teach(StagePartData.BattleGuide hint, Action done)
    {
        // False tells the caller that done was not passed on.
        if (GuideManager.instance is not { } guides)
            return false;
        // Returns without waiting for the lesson, which runs on the level controller.
        Battle.instance.levelController.Run(guides.Teach(hint, done));
        return true;
    }
}
