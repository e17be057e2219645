/*
 * Fills a list cell from a pilot's data, her table row and the garage's teams. Show does all the
 * work and is called again whenever the cell gets a pilot, so it sets each state both ways, on and
 * off. Tag writes the small labels and hides the empty ones.
 */
namespace Tideward.Features.Garage;

/// <summary>A pilot in her mecha, with its power, and what keeps her busy.</summary>
public sealed class GarageWidgetGroupWinCell : Component
{
    private const int TeamText = 10010869, SupportText = 10013836;

    private static readonly Color Front = Color.FromHex(0xD8402F), Middle = Color.FromHex(0xB26A00), Back = Palette.Tide;

    [Part(".")] private Button button = null!;
    [Part(".")] private ItemFrame frame = null!;
    [Part] private EquipPreviewUI equips = null!;
    [Part] private Label roleName = null!, levelTxt = null!, battlePoint = null!, classText = null!;
    [Part] private Image weaponDistance = null!;
    [Part] private GradePlate roleGrade = null!;
    [Part] private IconSwitcher characterClasses = null!;
    [Part] private Node stars = null!;
    [Part] private TalentSimpleIcon talents = null!;
    [Part] private Node dark = null!, formation = null!, occupation = null!;

    /// <param name="pilot">Whom the cell shows.</param>
    /// <param name="garage">Its teams say where she stands now.</param>
    /// <param name="pick">A tap on her.</param>
    public void Show(ProtoGirl pilot, GarageUI garage, Action<ProtoGirl> pick)
    {
        // Without a table row the cell is left untouched.
        if (DatasManager.Get<GirlData>(pilot.Id) is not { } row)
            return;
        var quality = row.GirlQualityType.ToString();
        frame.Grade = roleGrade.Grade = quality;
        frame.Icon = null;
        equips.Fill(pilot);
        roleName.Text = row.Name;
        levelTxt.Text = $"LV{pilot.Level}";
        // A pilot without a widget group shows a power of 0.
        battlePoint.SetNumber(WidgetGroupTools.GetWidgetGroup(pilot)?.BattlePower ?? 0, "N0");
        characterClasses.SelectIndex = (int)row.ProfessionType;
        classText.Text = DatasManager.DataUtils.GetEnumString(row.ProfessionType) ?? "";
        var distance = DataTools.GetProfessionDistance(row.ProfessionType);
        // Any distance other than Front or Middle takes the Back colour.
        weaponDistance.Color = distance switch { DistanceType.Front => Front, DistanceType.Middle => Middle, _ => Back };
        Tag(weaponDistance.Node, DatasManager.DataUtils.GetEnumString(distance) ?? "");
        talents.RefreshIcon(pilot);
        // Counts from 0, so a StarLevel of 3 switches on stars 0, 1 and 2 and resets the rest.
        foreach (var (index, star) in stars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < pilot.StarLevel ? 1 : 0;
        button.OnClick = _ => pick(pilot);

        // Only the support team shows who is in it, since its members fight in another team too.
        var team = garage.GetBattleGirls().FirstOrDefault(team =>
            garage.isFriendMode == (team.Key == DataCenter.FriendTeam) && team.Value.Contains(pilot.Id)).Key;
        // When no team matches, the default pair has the key 0, so 0 means she is in none. In
        // friend mode only FriendTeam can match, otherwise every team but that one.
        dark.Active = team != 0;
        Tag(formation, team == 0 ? "" : garage.isFriendMode
            ? DataTools.GetLanguageString(SupportText)
            : $"{DataTools.GetLanguageString(TeamText)}{team}");
        // Hidden in the same two modes in which GarageWidgetGroupWin.Pick skips the duty check, so
        // a duty shows only where it can hold her back.
        Tag(occupation, garage.IsTempBattleGroup || garage.isFriendMode ? "" : PilotDuty.Of(pilot));
    }

    private static void Tag(Node label, string text)
    {
        // Empty text hides the whole node, not just its wording; the node needs a label named Text
        // below it.
        label.Active = text.Length > 0;
        label.Require<Label>("Text").Text = text;
    }
}
