using Tideward.Features.Chapters;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

// From the tap on a stage to its battle, or to its sweep.
public sealed partial class SpringFestivalUI
{
    private const int HeldRunText = 10034004;
    private const int SweepText = 10013612, NoSweepText = 10013613, WinFirstText = 10073908;
    private const int RuleTitle = 10034008, RuleText = 10034009, MoodTitle = 10034010;

    /// <summary>What it has brought waits to be fetched.</summary>
    public bool IsSweepOver => Progress is { AutoBattleStageId: > 0 } sweep && Timestamps.IsPast(sweep.AutoBattleStopTS);

    /// <summary>Once a showing and once a sweep. After that, a tap on a stage opens its window.</summary>
    public void OfferSweep()
    {
        using var byItself = default(Deed).GoOn();
        if (IsSweepOver && !OLUIPage.IsUIPageActive(typeof(SpringFestivalMopUpTimerPage)))
            OLUIPage.ShowPage<SpringFestivalMopUpTimerPage>();
    }

    /// <summary>Describes a stage beside the tower. While a sweep is under way, the player has no pilots to fight with.</summary>
    public void Click(TowerStage stage, SpringFestivalStageIcon icon)
    {
        if (Progress!.AutoBattleStageId > 0)
        {
            OLUIPage.ShowPage<SpringFestivalMopUpTimerPage>();
            return;
        }

        if (!inStage)
        {
            springFestivalScene.SetSelect(true);
            animator.Play("HideEdge");
        }

        chosen = stage;
        stageInfoBox.RefreshData(stage.Stage);
        if (stage.HasProperty)
            stageInfoBox.ShowNote(
                GetLanguageString(MoodTitle),
                string.Join('\n', stage.Properties.Select(today => $"{today.BuffIllstration}　{today.BuffValueIllstration}")));
        else
            stageInfoBox.ShowNote(GetLanguageString(RuleTitle), GetLanguageString(RuleText));
        stageInfoBox.startBtn.OnClick = _ => StartBtnOnClick(stage, icon);
        var canSweep = stage.Floor.IsCanSweep && !stage.IsExtra;
        stageInfoBox.mopUpButton.Node.Active = true;
        stageInfoBox.mopUpButton.Node.Require<Label>("Text").Text = GetLanguageString(canSweep ? SweepText : NoSweepText);
        stageInfoBox.mopUpButton.Interactable = canSweep && Progress.IsWon(stage.Floor, stage.Stage.ID);
        stageInfoBox.mopUpButton.OnClick = _ => MopUp(stage);
        stageInfoBox.mopUpButton.Node.Get<GreyButton>()!.Explain = canSweep
            ? static () => UGUITools.ShowFloatWords(GetLanguageString(WinFirstText))
            : null;

        stagePoint.RefreshData(stage.Stage);
        stagePoint.Set(null, icon.Node);
        if (stage.IsFinal)
        {
            var most = FestivalTower.SpringFestivalChallengeTimes;
            stagePoint.ShowAttempts(most - Progress.KillFinalBossNumToday, most);
        }

        springFestivalScene.ActiveStageInfomation(true);
    }

    public void CloseStage()
    {
        if (!inStage)
            return;
        chosen = null;
        animator.Play("ShowEdge");
        springFestivalScene.ActiveStageInfomation(false);
        springFestivalScene.SetSelect(false);
    }

    /// <summary>An easier boss has taken the place of the chosen one. The readiness page stays in front.</summary>
    private void RefreshUpperUI(TowerStage easier, SpringFestivalStageIcon icon)
    {
        springFestivalScene.RefreshIcons();
        Click(easier, icon);
        springFestivalScene.ActiveStageInfomation(false);
    }

    /// <summary>
    /// A run on a stage map must come to its end first. A full bag keeps the player from nothing, since the pieces come by letter.
    /// </summary>
    private void StartBtnOnClick(TowerStage chosen, SpringFestivalStageIcon icon)
    {
        if (DatasManager.TryGet1<StageData>(DataTools.GetFightingStageIndex()) is { MapID: not 0 } held)
            UGUITools.Ask(HeldRunText, () => StageStart.OpenMap(held));
        else
            StageStart.OfferRoom(Prepare);

        void Prepare()
        {
            if (FestivalTower.EnergyNow < chosen.Cost)
                RecoveryPower();
            else
                SpringFestivalReadinessPage.Open(
                    chosen, focus => springFestivalScene.CameraLocater(focus, icon), easier => RefreshUpperUI(easier, icon));
        }
    }

    private void MopUp(TowerStage chosen) => OLUIPage.ShowPage<SpringFestivalMopUpSettingPage>(
        new SpringFestivalMopUpSettingPage.InitializationData(
            chosen.Floor.Tier, chosen.Stage.ID, chosen.Cost, confirmAction: CloseStage));
}
