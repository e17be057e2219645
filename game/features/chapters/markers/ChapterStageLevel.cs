namespace Tideward.Features.Chapters;

/// <summary>
/// A stage's marker on the chart: its number or kind, whether it is locked or won, its stars and who waits there.
/// </summary>
public sealed partial class ChapterStageLevel : Element
{
    private const int AppearSound = 100220000, NextSound = 100100000;

    /// <summary>How far its stars hang below it, as a share of its height.</summary>
    private const float StarsBelow = 0.3f;

    private static readonly Color Won = Palette.Done;
    private static readonly Color Next = Palette.Coral;
    private static readonly Color Locked = Color.FromHex(0x8E97AB);
    private static readonly Color Timed = Color.FromHex(0xE9A020);
    private static readonly Color Special = Color.FromHex(0x9A62E8);
    private static readonly Color Ordinary = Color.FromHex(0x3C9AD9);

    [Part(".")] private StateMachine animator = null!;
    [Part] private Image quan = null!, fleet = null!, headIcon = null!;
    [Part] private Node selectQuan = null!, lockImage = null!, levelBox = null!;
    [Part] private ChapterStageIcon icon = null!;
    [Part] private Label number = null!, storyText = null!;
    [Part] private LitStars stars = null!;
    [Part] private MissionCountdown timeText = null!;
    [Part("timeText")] private Label countdown = null!;

    private StageData? data;
    private WeeklyMapData? weeklyMapData;

    /// <summary>The pin with the face of the player's home pilot.</summary>
    public static Sprite? FleetPin => Game.Load<Sprite>(PinOf(DataCenter.Data.User.BgGirlId));

    [Part(".")] public Button button { get; private set; } = null!;

    /// <summary>Where it stands on the chart.</summary>
    public Vector2 Place => Node.Parent!.Get<Box>()!.At;

    /// <summary>Null on the marker of a weekly map.</summary>
    public StageData? GetData() => data;

    public WeeklyMapData? GetWeeklyMapData() => weeklyMapData;

    public void SetData(WeeklyMapData point)
    {
        data = null;
        weeklyMapData = point;
        Node.Name = $"weekly{point.ID}";
        quan.Color = Special;
        lockImage.Active = number.Node.Active = stars.Node.Active = levelBox.Active = false;
        timeText.Node.Active = fleet.Node.Active = headIcon.Node.Active = false;
        icon.SetIcon(SceneType.WeeklyDungeon);
    }

    public void SetData(StageData stage, bool locked)
    {
        data = stage;
        weeklyMapData = null;
        var isStory = stage.SceneType == SceneType.StoryMission;
        var isWon = isStory && DataTools.JudgeStageComplate(stage.ID);
        Node.Name = $"stage{stage.ID}";
        quan.Color = locked ? Locked : isWon ? Won : ColorOf(stage.SceneType);
        lockImage.Active = locked;
        number.Node.Active = !locked && isStory;
        icon.Node.Active = !locked && !isStory;
        stars.Node.Active = isWon;
        levelBox.Active = !isWon && stage.SceneType != SceneType.UrgentBounty;
        number.Text = stage.StoryTitleNum;
        RefreshLevel();
        stars.Show(stage.GetStageStar());
        icon.SetIcon(stage);
        timeText.Show(stage);

        fleet.Node.Active = !locked && stage == DataTools.GetMaxStage(isComplete: false);
        fleet.Sprite = FleetPin;
        var head = StageStart.DungeonOf(stage) is { } dungeon ? PinOf(dungeon.BossID) : stage.Icon;
        headIcon.Node.Active = !isWon && head != "";
        if (headIcon.Node.Active)
            headIcon.Sprite = Game.Load<Sprite>(head);
    }

    public void RefreshLevel()
    {
        if (data?.GetLevel() is { } level)
            storyText.Text = $"Lv.<color={GetLevelColor(level, dark: false)}>{level}</color>";
    }

    public void KeepClear(ChartClearance clearance)
    {
        var place = Box.ScreenRect;
        var stars = place.Height * StarsBelow;
        Node.Parent!.Get<Group>()!.Alpha = clearance.AlphaOf(place with { Y = place.Y - stars, Height = place.Height + stars });
    }

    /// <summary>The plate beside a selected marker counts down too.</summary>
    public void Select(bool selected)
    {
        selectQuan.Active = selected;
        countdown.Hidden = selected;
    }

    /// <summary>A won story stage stays on the chart with its stars; any other marker fades.</summary>
    public void ShowHideEffect()
    {
        Node.Active = true;
        animator.Play(data?.SceneType == SceneType.StoryMission ? "Won" : "CLEAR");
    }

    /// <param name="isFirst">Only the first of several marks rings for long.</param>
    public void ShowNewEffect(bool isFirst)
    {
        Node.Active = true;
        animator.Play("Show");
        Game.Play(isFirst ? AppearSound : NextSound);
    }

    private static string PinOf(int pilot) => $"pin_{DataTools.GetGirlSkinDataByGrilId(pilot)?.GirlVoice ?? "friend"}";

    private static Color ColorOf(SceneType kind) => kind switch
    {
        SceneType.StoryMission => Next,
        SceneType.UrgentBounty or SceneType.DailyMission => Timed,
        SceneType.UnlockMission or SceneType.PromotionMission or SceneType.AreaUnlockMission
            or SceneType.PersonalDungeon => Special,
        _ => Ordinary,
    };
}
