namespace Tideward.Features.TalentTower;

/// <summary>
/// The tower of the day among its dunes, with who lives on which floor, and the player beside the one that is next.
/// </summary>
public sealed class TalentTowerUI : BaseUI
{
    private const float HopSeconds = 0.5f, HopHeight = 34;
    private const float MoveSeconds = 0.4f, FadeSeconds = 0.2f;

    /// <summary>Where the tower stands, and a floor that is looked at, above the lower edge.</summary>
    private const float Foot = 36, EyeHeight = 230;

    private const int HopSound = 100250000;

    /// <summary>Where the player stands beside a floor, from the end of its ledge and from its bottom.</summary>
    private static readonly Vector2 Beside = new(-28, 48);

    [Part] public Button btn_Back = null!;
    [Part] private Button btn_WeekActivtiy = null!;
    [Part] private DoorButton btn_AbilityTest = null!;
    [Part] public TalentTowerDayUI talentTowerDayUI = null!;
    [Part] private TalentTowerBg talentTowerBg = null!;
    [Part] private Group Content = null!;
    [Part] private Box climb = null!, you = null!;
    [Part("you/face")] private RoundImage face = null!;
    [Part] private TalentTowerTierCell[] tiers = [];
    [Part] private WeekdaySalt[] weekDayList = [];

    /// <summary>The floor beside which the player was shown last, from 1; 0 outside of a run.</summary>
    private int stood;

    /// <summary>The depth that the player has chosen and not entered yet. Another day has another tower.</summary>
    public override object? Place
    {
        get => talentTowerDayUI.Choice;
        set => talentTowerDayUI.ChooseAgain(((int, int))value!);
    }

    public override void RefreshData(object? data)
    {
        btn_AbilityTest.RefreshMark();
        var today = DataTools.GetToday();
        var tower = SaltTower.GetTodayTowerID(today);
        talentTowerDayUI.Node.Active = tower > 0;
        foreach (var (day, mark) in weekDayList.Index())
            mark.Show(day, isToday: day == (int)today.DayOfWeek);
        if (tower < 1)
            return;
        talentTowerBg.Show(tower);
        talentTowerDayUI.Refrush(this, tower);
    }

    /// <param name="floors">From the lowest.</param>
    /// <param name="next">The floor that is fought for next.</param>
    /// <param name="isClimbed">Whether the player is in the tower, and not only looking at it.</param>
    public void ShowFloors(IReadOnlyList<TalentTowerStageData> floors, int next, bool isClimbed)
    {
        foreach (var (index, cell) in tiers.Index())
        {
            cell.Node.Active = index < floors.Count;
            if (index < floors.Count)
                cell.UpdateTierDisplay(floors[index], isClear: index + 1 < next, isCurrent: index + 1 == next);
        }

        you.Node.Active = isClimbed && next >= 1 && next <= tiers.Length;
        if (you.Node.Active)
            StandBeside(next);
        stood = you.Node.Active ? next : 0;
    }

    /// <summary>Beside the readiness page only the tower is left, with the next floor in the middle of what is free.</summary>
    public void MakeRoom(bool isNarrow)
    {
        if (IsGone)
            return;
        Content.Hittable = !isNarrow;
        Content.FadeTo(isNarrow ? 0 : 1, FadeSeconds).InRealTime();
        var (from, to) = (climb.At, new Vector2(0, Foot));
        if (isNarrow)
            to = new((ReadinessPage.leftRatio - 0.5f) * Node.Get<Box>()!.Width, MathF.Max(Foot, EyeHeight - tiers[stood - 1].Ledge.Y));
        Tween.Over(MoveSeconds, share => climb.At = Vector2.Lerp(from, to, share)).On(this).InRealTime();
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_WeekActivtiy.OnClick = _ => Doors.Open(ButtonOpenType.SupplyPreparation);
    }

    /// <summary>The player hops up when the floor below has been won.</summary>
    private void StandBeside(int floor)
    {
        var leader = QuickFormationTools.GetQFGirlBattleGroupByGroupID(1)?.Girls.FirstOrDefault() ?? 0;
        face.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(leader)?.StageHeadIcon ?? "");
        var (from, to) = (you.At, tiers[floor - 1].Ledge + Beside);
        you.At = to;
        if (stood != floor - 1 || stood == 0)
            return;
        Game.Play(HopSound);
        Tween.Over(HopSeconds, share => you.At = Vector2.Lerp(from, to, share) + new Vector2(0, HopHeight * MathF.Sin(share * MathF.PI)))
            .On(this).InRealTime();
    }
}
