namespace Tideward.Features.Chapters;

/// <summary>The supply days: one line of stages for each day of the week. It opens on today's, or on one that it is shown with.</summary>
public sealed class WeekActivityPage : OLUIPage<WeekActivityUI>
{
    public WeekActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/ActivityUI/WeekActivityUI";

    protected override Type Behind => typeof(ChapterPage);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}

/// <summary>The days of the week, with the supply stages that each opens.</summary>
public sealed class WeekActivityUI : BaseUI
{
    private const int SundayText = 10010675;
    private const int MondayText = 10010652;
    private const float FadeSeconds = 0.2f;

    private static readonly string[] DayNameEng = ["SUN", "MON", "TUE", "WED", "THU", "FRI", "SAT"];
    private static readonly Color OpenToday = Palette.Buoy;

    [Part] public DoorButton btn_TalentTower = null!;
    [Part] public DoorButton btn_abilityTest = null!;
    [Part("Content")] private Group content = null!;
    [Part] private Button btn_Back = null!;
    [Part("days")] private Button[] tabs = [];
    [Part] private WeekActivityDayUI weekActivityDay = null!;

    private DailyStageData[] lines = [];
    private int day, today;

    /// <summary>The day and the difficulty, unless the line was open on a day that is over by now. On Sundays all are.</summary>
    public override object? Place
    {
        get => (today, day, weekActivityDay.Level);
        set
        {
            var (then, chosen, level) = ((int, int, int))value!;
            if (then != today && lines[chosen].IntoTime.Contains(lines[then].OpenTime))
                return;
            Select(chosen);
            weekActivityDay.Level = level;
        }
    }

    public static string GetDayNameChinese(int weekday) =>
        DataTools.GetLanguageString(weekday == 0 ? SundayText : MondayText + weekday - 1);

    /// <summary>While the readiness page lies over this one, only the scenery is left of it.</summary>
    public void ShowReadyPanel(bool isShown)
    {
        if (IsGone)
            return;
        MenuBar.SetEnabled(!isShown);
        content.Hittable = !isShown;
        content.FadeTo(isShown ? 0 : 1, FadeSeconds).InRealTime();
    }

    public override void RefreshData(object? data)
    {
        btn_TalentTower.RefreshMark();
        btn_abilityTest.RefreshMark();
        var now = DataTools.GetToday();
        UICommonData.stageId = 0;
        lines = [.. DatasManager.Gets<DailyStageData>().Take(tabs.Length)];
        foreach (var (index, tab) in tabs.Index())
        {
            tab.Node.Active = index < lines.Length;
            if (!tab.Node.Active)
                continue;
            tab.OnClick = _ => Select(index);
            tab.Node.Require<Label>("t1").Text = GetDayNameChinese(lines[index].OpenTime);
            tab.Node.Require<Label>("t2").Text = DayNameEng[lines[index].OpenTime];
            tab.Node.Require<Image>("lamp").Color = lines[index].IsOpen(now) ? OpenToday : Color.Clear;
        }

        today = Math.Max(0, Array.FindIndex(lines, line => line.OpenTime == (int)now.DayOfWeek));
        Select(data is DailyStageData line ? Array.IndexOf(lines, line) : today);
    }

    public void StepOn() => weekActivityDay.btn_ok.Press();

    protected override void OnCreate() => btn_Back.OnClick = _ => page!.StepBack();

    private void Select(int chosen)
    {
        day = chosen;
        foreach (var (index, tab) in tabs.Index())
            tab.Selected = index == day;
        weekActivityDay.Show(lines[day]);
    }
}
