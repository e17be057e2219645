namespace Tideward.Features.Garage;

/// <summary>
/// The power of the team and the distances at which its pilots fight; then the chosen pilot, with the shape of her mecha.
/// </summary>
public sealed class GarageTeamInfo : Component
{
    private const float ShapeSeconds = 0.5f;
    private const int ShapeScale = 50;
    private const int TeamText = 10070501, ReserveText = 10070502;

    [Part] private BattlePoint battlePoint = null!, power = null!;
    [Part] private Label teamName = null!, girlName = null!, englishName = null!, kind = null!;
    [Part] private IconSwitcher profession = null!;
    [Part] private GradePlate grade = null!;
    [Part] private GarageProperties properties = null!;
    [Part] private Node attribute = null!;
    [Part("distances")] private DistanceMark[] distances = [];

    private int teamPower;

    /// <summary>The figures of the mecha that was shown last.</summary>
    public FiveStats? Stats { get; private set; }

    /// <param name="team">The team that is shown.</param>
    /// <param name="girlid">Who is looked at; 0 for nobody.</param>
    public void RefreshTeamInfo(ProtoBattleGroup? team, int girlid)
    {
        var mecha = (team?.WidgetGroups ?? []).Select(id => DataCenter.Data.WidgetGroup.GetValueOrDefault(id))
            .OfType<ProtoWidgetGroup>().ToList();
        teamName.Text = team?.Id is >= 1 and <= DataCenter.FightingTeams and var number
            ? DataTools.GetLanguageString(TeamText, DataTools.GetChinaeseNummber(number))
            : DataTools.GetLanguageString(ReserveText);
        var before = teamPower;
        teamPower = mecha.Sum(each => each.BattlePower);
        battlePoint.Show(teamPower, team?.Id ?? 0, than: before);
        ShowDistances(mecha, girlid);
        RefreshAttributes(girlid);
    }

    /// <summary>Shows what the team would be worth with these mecha, and how that compares with the team as it is.</summary>
    public void Foresee(IReadOnlyCollection<ProtoWidgetGroup> mecha)
    {
        battlePoint.Show(mecha.Sum(each => each.BattlePower), than: teamPower);
        ShowDistances(mecha, 0);
    }

    public void RefreshAttributes(int girlid)
    {
        attribute.Active = girlid != 0;
        if (DataCenter.Data.Girls.GetValueOrDefault(girlid) is not { } pilot || DatasManager.Get<GirlData>(girlid) is not { } row)
            return;
        girlName.Text = row.Name;
        englishName.Text = row.EnglishName.ToUpperInvariant();
        grade.Grade = row.GirlQualityType.ToString();
        profession.SelectIndex = (int)row.ProfessionType;
        kind.Text = $"{NameOf(row.ProfessionType)}・{NameOf(DataTools.GetProfessionDistance(row.ProfessionType))}";
        power.Show(WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0, girlid);
        Stats = FiveStats.Of(pilot);
        properties.DOAttributes(Stats.Ratios, ShapeSeconds, ShapeScale);
        properties.SetText(Stats.Labels);
    }

    private void ShowDistances(IEnumerable<ProtoWidgetGroup> mecha, int girlid)
    {
        var crew = mecha.Select(each => DatasManager.Get<GirlData>(each.GirlId)).OfType<GirlData>()
            .ToLookup(pilot => DataTools.GetProfessionDistance(pilot.ProfessionType));
        foreach (var (index, mark) in distances.Index())
            mark.Show([.. crew[DistanceType.Front + index]], girlid);
    }

    private static string? NameOf(Enum value) => DatasManager.DataUtils.GetEnumString(value);
}
