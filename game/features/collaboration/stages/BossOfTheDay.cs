/*
 * Fills a poster with the weekday, name and figure of the boss that belongs to the server's local
 * day. Show runs whenever the component is enabled, and LimiTimeBossUI calls it again on refresh.
 */
namespace Tideward.Features.Collaboration;

/// <summary>Shows whom the guests have brought along today, wherever they announce it.</summary>
public sealed class BossOfTheDay : Component
{
    private const int DayText = 10050410;

    [Part] private EnemyPreviewUI figure = null!;
    [Part(Optional = true)] private Label? day = null, bossName = null;

    /// <summary>Null on a day without one.</summary>
    public static VestaBossStageData? Row => VestaVisit.BossOf(Today);

    private static DayOfWeek Today => DataCenter.Data.ServerLocalTime.DayOfWeek;

    public void Show()
    {
        var weekday = WeekActivityUI.GetDayNameChinese((int)Today);
        day?.Text = DataTools.GetLanguageString(DayText, weekday);
        bossName?.Text = Row?.MainDesc ?? "";
        // Without a boss, or without a stage, the next lookup asks for id 0 instead of failing on
        // null.
        var stage = DatasManager.TryGet1<StageData>(Row?.SimpleLvl ?? 0);
        var battle = DatasManager.TryGet1<BattleData>(stage?.BattleID[0] ?? 0);
        figure.Fill(EnemyPreviewUI.MonstersOf(battle).FirstOrDefault());
    }

    protected override void OnEnable() => Show();
}
