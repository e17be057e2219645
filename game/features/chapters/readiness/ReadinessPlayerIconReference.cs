/*
 * Fills one place from the same index in ReadyTeam.Places, where an entry holds either the
 * player's own pilot or a story guest. ReadinessUI calls Show again whenever a team is chosen, so
 * each call sets the guest tag, fading and meters anew and leaves nothing there from the team
 * before.
 */
namespace Tideward.Features.Chapters;

/// <summary>One of the four places of the team on the readiness page.</summary>
public sealed class ReadinessPlayerIconReference : Component
{
    [Part(".")] public Button button { get; private set; } = null!;

    private const float Faint = 0.4f;

    [Part] private Node taken = null!, vacant = null!, guestTag = null!;
    [Part("taken")] private Group looks = null!;
    [Part] private EquipPreviewUI equipPreviewUI = null!;
    [Part] private Label pilotName = null!, professionNameText = null!, levelTest = null!;
    [Part] private IconSwitcher professionImage = null!;
    [Part("green")] private Meter life = null!;
    [Part("blue")] private Meter power = null!;

    public void Show(ReadyTeam team, int place)
    {
        // Null if the team has fewer pilots than places: with two pilots, index 2 turns to the
        // vacant look, and its meters are hidden.
        var shown = team.Places.ElementAtOrDefault(place);
        var (guest, pilot) = (shown?.Guest, shown?.Pilot);
        guestTag.Active = shown is { ComesAlong: true };
        Describe(guest?.GirlID ?? pilot?.Id, shown?.Level);
        if (guest is not null)
            equipPreviewUI.Fill(guest);
        else if (pilot is not null)
            equipPreviewUI.Fill(pilot);

        looks.Alpha = shown is { HasFallen: true } ? Faint : 1;
        var state = shown?.State;
        // A team whose squads carry no states has null here and shows no meters. Otherwise percent
        // becomes a fraction, so Hp 45 fills 0.45.
        life.Node.Active = power.Node.Active = state is not null;
        life.Value = (state?.Hp ?? 0) / 100f;
        power.Value = (state?.Power ?? 0) / 100f;
    }

    private void Describe(int? girlId, int? level)
    {
        taken.Active = girlId is not null;
        vacant.Active = girlId is null;
        if (girlId is null || DatasManager.Get<GirlData>(girlId.Value) is not { } row)
            return;
        pilotName.Text = row.Name;
        levelTest.Text = $"Lv.{level}";
        professionNameText.Text = DatasManager.DataUtils.GetEnumString(row.ProfessionType) ?? "";
        professionImage.SelectIndex = (int)row.ProfessionType;
    }
}
