/*
 * Draws how far the player has come in one area and in the story. Refresh is the way in: it
 * updates the mission levels and the bounty, then the shares of the area in UICommonData.areaId,
 * then the next stage with what still keeps her from it. The gains beside the numbers are
 * differences from values kept outside the component, in TopBarAlertUI.oldExps and UICommonData,
 * and showing a gain overwrites the kept value. A tap on the target goes out through stageChosen,
 * so the subscriber decides what opens.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// How far the player has come: her mission levels and bounty, the area's stars and shares, and the next stage of the story.
/// </summary>
public sealed class TaskStageInfo : Component
{
    private const int TargetText = 10011542;
    private const int ReadyText = 10010942;
    private const int NeedsText = 10011932;
    private const int HasText = 10011933;
    private const int PowerText = 10071901;
    private const int StarsText = 10019185;

    private const int FirstTeam = 1;

    public Action<StageData>? stageChosen;

    [Part] private Node levels = null!, Taskgoldbar = null!;
    [Part] private LevelBadge ATTACK = null!, COMMAND = null!, ESCORT = null!, DEFENSE = null!;
    [Part] private Label MAXLV = null!, starCount = null!;
    [Part("explored/Value")] private Label areaProgressText = null!;
    [Part("collected/Value")] private Label equipProgressText = null!;
    [Part("explored/Bar")] private Meter areaProgress = null!;
    [Part("collected/Bar")] private Meter equipProgress = null!;
    [Part] private Label stageTargetTitle = null!, stageTargetDesc = null!;
    [Part] private GainText bountyAddText = null!, areaProgressAddText = null!, equipProgressAddText = null!;
    [Part] private Meter starProgress = null!, stageTargetProgress = null!;
    [Part] private StarChests starChests = null!;
    [Part] private Button changeBtn = null!, limit = null!, storyOver = null!;
    [Part] private ChapterStageIcon stageTargetIcon = null!;

    [Part] public Button toporenwu { get; private set; } = null!;
    [Part] public Button stageTarget { get; private set; } = null!;

    /// <param name="showGains">False only draws the values, and keeps the gains for a later call.</param>
    public void Refresh(bool showGains)
    {
        toporenwu.Node.Active = DataTools.GetPromotionStage() is not null;
        // RefreshDengji moves the remembered bounty on as it draws, so a call without gains skips
        // it whole and leaves the levels and the bounty as they stood.
        if (showGains)
            RefreshDengji(DataCenter.Data.User);
        if (DataCenter.Data.areas.TryGetValue(UICommonData.areaId, out var area))
            RefreshProgress(area, showGains);
        RefreshTarget(DataTools.GetMaxStage(isComplete: false));
    }

    protected override void OnCreate()
    {
        // The right side is read before either is set, so levels gets its opposite and Taskgoldbar
        // the old state of levels. After a press exactly one of the two is active, whatever they
        // were before.
        changeBtn.OnSwitch = _ => (levels.Active, Taskgoldbar.Active) = (!levels.Active, levels.Active);
        storyOver.OnClick = _ => LastPage.Show();
        limit.OnClickDown = _ => TopBarAlertUI.CreateAndSetPostion(TopBarItemType.BreakthroughLevel, limit.Node.Get<Box>()!);
    }

    private void RefreshDengji(ProtoPlayer player)
    {
        var bounty = DataTools.GetBountsValue();
        // With no remembered bounty the current one stands in for it, so the first gain is 0 and
        // not the whole sum. From 1200 to 1500 it shows 300.
        bountyAddText.Show(bounty - TopBarAlertUI.oldExps.GetValueOrDefault(TopBarItemType.Bounty, bounty), "0");
        TopBarAlertUI.oldExps[TopBarItemType.Bounty] = bounty;

        ATTACK.Show(player.AttackLevel, player.AttackExp);
        COMMAND.Show(player.LeaderLevel, player.LeaderExp);
        ESCORT.Show(player.ProtectLevel, player.ProtectExp);
        DEFENSE.Show(player.DefenceLevel, player.DefenceExp);
        // The limit comes from the row of her attack level; without such a row that level itself
        // is shown as the maximum.
        MAXLV.Text = $"MAX {DatasManager.TryGet1<RandomMissionLevelData>(player.AttackLevel)?.LevelLimit ?? player.AttackLevel}";
    }

    private void RefreshProgress(ProtoArea area, bool showGains)
    {
        // The share of tasks can come out above 1, and is capped so that neither the text nor the
        // gain goes past 100%.
        var explored = Math.Min(area.GetTaskCompletePercent(), 1);
        var collected = area.GetEquipCompletePercent();
        var (stars, total) = (DataTools.GetStarCount(area.Id), DataTools.GetStarTotal(area.Id));
        starCount.Text = $"{stars} / {total}";
        starChests.Show(area.Id, stars, total);
        starProgress.Value = area.GetStoryCompletePercent();
        areaProgress.Value = explored;
        equipProgress.Value = collected;
        areaProgressText.SetNumber(explored, "0%");
        equipProgressText.SetNumber(collected, "0%");
        // Leaves before the remembered shares are touched, so that a later call with gains still
        // counts from what was last shown as a gain.
        if (!showGains)
            return;
        areaProgressAddText.Show(explored - UICommonData.oldAreaProgress, "0%");
        equipProgressAddText.Show(collected - UICommonData.oldEquipProgress, "0%");
        // Stored only after the difference is taken: 0.40 and then 0.55 shows 15%, and the same
        // call again shows 0%.
        UICommonData.oldAreaProgress = explored;
        UICommonData.oldEquipProgress = collected;
    }

    private void RefreshTarget(StageData? target)
    {
        // No target means that no unfinished stage is left, and storyOver then takes the place of
        // the target.
        stageTarget.Node.Active = target is not null;
        storyOver.Node.Active = target is null;
        if (target is null)
            return;
        var (missing, share) = FindMissing(target);
        stageTargetIcon.SetIcon(target);
        stageTargetTitle.Text = GetLanguageString(TargetText) + target.Name;
        stageTargetDesc.Text = missing ?? GetLanguageString(ReadyText);
        stageTargetProgress.Node.Active = missing is not null;
        stageTargetProgress.Value = share;
        // Set anew on each refresh, so that the press hands over the stage now drawn. stageChosen
        // is read at the press, and may be set after Refresh.
        stageTarget.OnClick = _ => stageChosen?.Invoke(target);
    }

    /// <summary>What keeps her from the stage, or should, and the share of it that she has; null when she can set out.</summary>
    private static (string? Words, float Share) FindMissing(StageData target)
    {
        // The checks run in a fixed order, limit, stars, power, and the first that falls short
        // gives both the words and the share.
        var (has, needs) = (target.GetLimitCurrentValue(), target.GetLimitValue());
        if (has < needs)
        {
            // Without the cast to float, whole numbers would divide to 0 for as long as she has
            // less than she needs. 12 of 15 gives 0.8.
            return (
                $"{GetLanguageString(NeedsText)}{target.GetLimitTypeName()}{needs}{GetLanguageString(HasText)}{has}</color>]",
                has / (float)needs);
        }

        // The pattern with var matches any count and only names it, so that the test, the words
        // and the share use the same number. A stage that needs 0 stars doesn't get in here, so
        // nothing is divided by 0.
        if (DataTools.GetStarCount(target.AreaID) is var stars && stars < target.NeedStars)
            return (GetLanguageString(StarsText, stars, target.NeedStars), stars / (float)target.NeedStars);
        var (power, recommended) = (DataTools.CombatEffectivenessValue(FirstTeam), target.GetRecommendedPower());

        // Even with a little less she is called to what would help, so she must not read that she is ready.
        return power < recommended ? (GetLanguageString(PowerText, power, recommended), power / (float)recommended) : (null, 1);
    }
}
