using Tideward.Features.PersonalStory;

namespace Tideward.Features.Chapters;

public sealed class SortieDoor() : Door(ButtonOpenType.Sortie)
{
    public override bool IsLit => DataTools.CheckButtonOpen("活动任务") && SeasonNews.IsAny;
    public override bool IsRunning => DataTools.GetFightingStageIndex() != 0 || Scenario.IsEnter();
    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 1;
    public override LinkPage Link => LinkPage.Chart;

    public override FunnelStep[] Funnel =>
    [
        new("14_Tutorial_Enter_Mission", Guide: 2),
        new("29_Tutorial_Start_Mission_Rizozuda", From: 28, To: 28),
        new("53_Tutorial_Select_Mission_Rariv2-2", From: 47, To: 53),
        new("63_Tutorial_Select_Mission_Rariv2-3-2", From: 54, To: 62),
    ];

    public override bool LeadsTo(OLUIPage page) => page is ChapterPage or WeekActivityPage;

    public override void Open()
    {
        if (Scenario.Enter())
            return;
        if (DatasManager.TryGet1<StageData>(DataTools.GetFightingStageIndex()) is { } held)
        {
            if (held.MapID != 0 && held.SceneType != SceneType.CharacterStory)
            {
                StageStart.OpenMap(held);
                return;
            }

            ServerManager.StageComplete(false, 0, 0, 0, 0);
        }

        Game.TryPlayVoice(DataCenter.Data.User.BgGirlId, (int)VoiceInner._task);
        OLUIPage.ShowPage<ChapterPage>();
    }
}
