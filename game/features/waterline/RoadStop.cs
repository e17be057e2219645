using Tideward.Features.Chapters;

namespace Tideward.Features.Waterline;

/// <summary>A stop of the road: who waits there, its name, and the stars that the player has earned.</summary>
public sealed class RoadStop : Component
{
    private const float FadeSeconds = 0.2f, Faded = 0.25f;
    private const float PlateHeight = 22, PlateWithStars = 38;

    private static readonly Color Won = Palette.Done, Open = Palette.Coral, Locked = Color.FromHex(0x8E97AB);
    private static readonly Color Bright = Color.White, Soft = Palette.TextOnDarkSoft;

    /// <summary>Told that it was tapped, and whether it is open.</summary>
    public Action<RoadStop>? Chosen;

    [Part(".")] private Box box = null!;
    [Part(".")] private Group group = null!;
    [Part] private Button tap = null!;
    [Part] private Image rim = null!;
    [Part] private EnemyPreviewUI face = null!;
    [Part] private Node ring = null!, shade = null!, stars = null!;
    [Part] private Box plate = null!;
    [Part] private Label text = null!;

    public ActivityCriticalPointData Mission { get; private set; } = null!;

    public StageData Stage { get; private set; } = null!;

    /// <summary>Null before the stop in front of it is won.</summary>
    public ProtoCriticalPointMission? Record { get; private set; }

    public bool IsWon => Record?.CompleteCount > 0;

    public Vector2 Place => box.At;

    /// <summary>Another one has been chosen.</summary>
    public bool IsFaded
    {
        set
        {
            group.FadeTo(value ? Faded : 1, FadeSeconds).InRealTime();
            group.Hittable = !value;
        }
    }

    /// <param name="mission">What is fought for there.</param>
    /// <param name="isNext">The player stands here.</param>
    public void Show(ActivityCriticalPointData mission, bool isNext)
    {
        if (Stage?.ID != mission.StageID)
        {
            Stage = DatasManager.Get<StageData>(mission.StageID)!;
            var monsters = EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(Stage.BattleID[0]));
            face.Fill(monsters.ElementAtOrDefault(mission.StagePos % Math.Max(1, monsters.Count)));
        }

        Mission = mission;
        Record = DataCenter.Data.CriticalPointActivityMissions.GetValueOrDefault(mission.ID);
        rim.Color = Record is null ? Locked : IsWon ? Won : Open;
        shade.Active = Record is null;
        ring.Active = isNext;
        stars.Active = IsWon;
        plate.Height = IsWon ? PlateWithStars : PlateHeight;
        text.Text = LanguageTools.GetTextByID(mission.MissionName);
        text.Color = Record is null ? Soft : Bright;
        foreach (var (bit, star) in stars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = Record?.StarMark >> bit & 1 ?? 0;
    }

    public void Press() => tap.Press();

    protected override void OnCreate() => tap.OnClick = _ => Chosen?.Invoke(this);
}
