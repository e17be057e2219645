/*
 * Chooses and fills the panel in the middle of the stage box. ShowTasks picks it by scene type and
 * by what stands in the player's way, and ShowPanel switches off its siblings. The panels for
 * limits and gains share the order of Lines, which ties a row's place to its mission line. Stars
 * can be set at once or stamped on by a routine, which is kept in starChange so that a later
 * display can stop it. OnStep keeps the weekly countdown current while that panel is active.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

// The middle of the box: one panel that depends on the kind of the stage.
public sealed partial class StageInfoBox
{
    private const int ResetPattern = 10011708;
    private const int ScoutingText = 10011703;
    private const int OpensAreaText = 10011704;
    private const int OpensBlockText = 10011705;
    private const int PromotionText = 10011701;
    private const int DailyLeftText = 10011706;
    private const int LockedText = 10011702;
    private const int LineLevelText = 10011707;
    private const int TooLowText = 10010881;
    private const int MostGain = 3;
    private const float FaintMark = 0.15f;

    /// <summary>The four mission lines in the order of the panels' rows, each with its name.</summary>
    private static readonly (GetLimitType Kind, int NameText)[] Lines =
    [
        (GetLimitType.AttackLevel, 10010227),
        (GetLimitType.ProtectLevel, 10010689),
        (GetLimitType.DefenceLevel, 10010688),
        (GetLimitType.LeaderLevel, 10010879),
    ];

    /// <summary>
    /// ShowPanel compares the children of panels with the node it is given, so a panel has to be a
    /// direct child of it to be shown.
    /// </summary>
    [Part] private Node panels = null!, tupo = null!, common = null!, jinji = null!, unlock = null!;
    [Part] private Node daily = null!, weekly = null!;
    [Part] private StarTasks stars = null!;
    [Part] private Label tupoText = null!, unlockTitle = null!, unlockText = null!;
    [Part] private Label dailyNum = null!, dailyText = null!, weeklyText = null!;

    /// <summary>
    /// The whole second last written to the countdown. Null forces the text to be written at the
    /// next step.
    /// </summary>
    private long? secondsShown;
    private Routine? starChange;

    /// <summary>How much the stage gives to each mission line, from 0 to 3, compared with its other lines.</summary>
    public static int[] GetStartCount(StageData stage)
    {
        // The order must match Lines, since ShowGains uses the same index for both.
        int[] gains = [stage.AttackEXP, stage.ProtectEXP, stage.DefenceEXP, stage.LeaderEXP];
        var (low, high) = (gains.Min(), gains.Max());
        // Equal lines have no range to divide by: all get 3 if the stage gives something, or 0 if
        // it gives nothing.
        if (low == high)
            return [.. gains.Select(_ => low > 0 ? MostGain : 0)];
        // Scales between the lowest and highest gain and rounds up, so a line above the lowest
        // gets at least one mark. Gains of 0, 10, 50 and 100 give 0, 1, 2 and 3.
        return [.. gains.Select(gain => (int)MathF.Ceiling((gain - low) / (float)(high - low) * MostGain))];
    }

    /// <param name="rows">One for each mission line.</param>
    public static void ShowGains(Node rows, StageData stage)
    {
        foreach (var (index, count) in GetStartCount(stage).Index())
        {
            // With a count of 2 the first two marks are opaque and the rest faint.
            foreach (var (place, mark) in NameRow(rows, index, Lines[index].NameText).Find("marks")!.Children.Index())
                mark.Get<Image>()!.Alpha = place < count ? 1 : FaintMark;
        }
    }

    /// <summary>Shows the stars as they were, and then stamps the new ones on, one by one.</summary>
    public void ChangeStar(int oldValue, int newValue)
    {
        SetStar(oldValue);
        // Keeps the bits that are new: from 1 (binary 001) to 5 (101) leaves 4 (100), so only the
        // third star is stamped. SetStar has stopped an earlier routine by now.
        starChange = Run(stars.Stamp(newValue & ~oldValue));
    }

    public void SetStar(int starMark)
    {
        // A routine still running would go on stamping over the stars lit here.
        starChange?.Stop();
        stars.Light(starMark);
    }

    /// <summary>For pages whose stages have a rule of their own. It takes the place of the tasks.</summary>
    public void ShowNote(string title, string text)
    {
        ShowPanel(unlock);
        unlockTitle.Text = title;
        unlockText.Text = text;
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (!weekly.Active)
            return;
        var left = DataTools.GetNextServerLocalTimeMondayStartClientLocalTime() - DataCenter.Data.ServerTime;
        // Steps come more often than seconds change, so the text is rebuilt when the whole second
        // differs. Null equals no number, which makes the first step write.
        if (secondsShown != (long)left.TotalSeconds)
            weeklyText.Text = left.ToString(GetLanguageString(ResetPattern));
        secondsShown = (long)left.TotalSeconds;
    }

    private void ShowTasks(StageData stage)
    {
        // The order of the cases matters. An obstacle comes first, so a blocked story mission
        // shows its reason and not its stars. An unlock mission that opens nothing new passes both
        // of its cases and ends at the gains. SpringFestival2019 matches no case, so the panels
        // stay as they are.
        switch (stage.SceneType)
        {
            case SceneType.StoryMission or SceneType.UnlockMission or SceneType.AreaUnlockMission
                when StageObstacle.Before(stage) is { Reason: var reason }:
                ShowUnlock(LockedText, reason);
                break;
            case SceneType.StoryMission or SceneType.CharacterStory:
                ShowStars(stage, stage.GetStarMark());
                break;
            case SceneType.UnlockMission or SceneType.AreaUnlockMission when DataTools.OpensSomethingNew(stage.ID):
                var opens = stage.SceneType == SceneType.AreaUnlockMission ? OpensAreaText : OpensBlockText;
                ShowUnlock(ScoutingText, GetLanguageString(opens));
                break;
            case SceneType.UrgentBounty:
                ShowLevelLimits(stage);
                CheckLevels(stage);
                break;
            case SceneType.PromotionMission:
                ShowPromotion();
                break;
            case SceneType.DailyMission:
                ShowDaily();
                CheckLevels(stage);
                break;
            case SceneType.MobileBasePreMission:
                ShowIntroduction(stage);
                break;
            case not SceneType.SpringFestival2019:
                ShowGains(stage);
                CheckLevels(stage);
                break;
        }
    }

    private void ShowPanel(Node shown)
    {
        foreach (var panel in panels.Children)
            panel.Active = panel == shown;
    }

    private void ShowStars(StageData stage, int starMark)
    {
        ShowPanel(stars.Node);
        // Stops stamping that was meant for the stage shown before.
        starChange?.Stop();
        stars.Show(stage, starMark);
    }

    /// <summary>Makes the start button name the lines that are too low, unless the page gives it something else to do.</summary>
    private void CheckLevels(StageData stage)
    {
        // Names the lines whose level is below the stage's limit. The result is empty when all
        // four suffice.
        var jinjiLimitTxt = string.Join('、', Lines
            .Where(line => DataCenter.Data.User.LevelOf(line.Kind) < stage.GetLimitValue(line.Kind))
            .Select(line => GetLanguageString(LineLevelText, GetLanguageString(line.NameText))));
        // The warning replaces the button's handler, so a page that wants its own must assign it
        // after the refresh. With no line too low the handler is left alone.
        if (jinjiLimitTxt != "")
            startBtn.OnClick = _ => UGUITools.Tell(jinjiLimitTxt + GetLanguageString(TooLowText));
    }

    private void ShowIntroduction(StageData stage)
    {
        ShowPanel(unlock);
        // Takes the first two entries as title and text. With fewer than two, neither label is
        // changed.
        if (DatasManager.TryGet1<MCVPreTaskStageData>(stage.ID)?.MissionStar is [var title, var text, ..])
            (unlockTitle.Text, unlockText.Text) = (title + ":", text);
    }

    private void ShowUnlock(int titleText, string text) => ShowNote(GetLanguageString(titleText), text);

    private void ShowLevelLimits(StageData stage)
    {
        ShowPanel(jinji);
        foreach (var (index, (kind, nameText)) in Lines.Index())
        {
            var limit = stage.GetLimitValue(kind);
            // The palette members' names go into the mark-up as colour names, so renaming a member
            // changes the text that is written here.
            var color = DataCenter.Data.User.LevelOf(kind) < limit ? nameof(Palette.Short) : nameof(Palette.Tide);
            NameRow(jinji, index, nameText).Require<Label>("levelTxt").Text = $"<color={color}>Lv.{limit}</color>";
        }
    }

    private void ShowGains(StageData stage)
    {
        ShowPanel(common);
        ShowGains(common, stage);
    }

    private static Node NameRow(Node panel, int index, int nameText)
    {
        // Rows are found by their place among the children, so moving one in the panel gives it
        // another line's caption and numbers.
        var row = panel.Children[index];
        row.Require<Label>("Caption").Text = GetLanguageString(nameText);
        return row;
    }

    private void ShowPromotion()
    {
        ShowPanel(tupo);
        if (DatasManager.Get<RandomMissionLevelData>(DataCenter.Data.User.AttackLevel) is not { } level)
            return;
        // An UpgradeExp of -1 marks the last level, which reads Lv.Max. Otherwise the limit comes
        // from the entry with the next ID.
        var next = level.UpgradeExp == -1 ? "Max" : $"{DatasManager.Get<RandomMissionLevelData>(level.ID + 1)?.LevelLimit}";
        tupoText.Text = GetLanguageString(PromotionText, $"Lv.{level.LevelLimit}", $"Lv.{next}");
    }

    private void ShowDaily()
    {
        ShowPanel(daily);
        var left = DataTools.FromUnixTimestamp(DataCenter.Data.User.SixHourMissionRefreshTime) - DataCenter.Data.ServerTime;
        dailyNum.Text = $"<color=signal>{UICommonData.dailyTaskCount}</color>/{GetSystemId("日常任务刷新次数")}";
        // Hours and Minutes are parts of the span, not totals: 125 minutes give 2 and 5. Once the
        // time has passed the parts are negative or zero, and both show 0.
        dailyText.Text = GetLanguageString(DailyLeftText, Math.Max(0, left.Hours), Math.Max(0, left.Minutes));
    }
}
