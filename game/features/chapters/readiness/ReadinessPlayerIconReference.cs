namespace Tideward.Features.Chapters;

/// <summary>One of the four places of the team on the readiness page.</summary>
public sealed class ReadinessPlayerIconReference : Component
{
    [Part] private Node taken = null!, vacant = null!;
    [Part] private EquipPreviewUI equipPreviewUI = null!;
    [Part] private Label pilotName = null!, professionNameText = null!, levelTest = null!;
    [Part] private IconSwitcher professionImage = null!;

    public void Show(ProtoGirl? pilot)
    {
        taken.Active = pilot is not null;
        vacant.Active = pilot is null;
        if (pilot is null || DatasManager.Get<GirlData>(pilot.Id) is not { } row)
            return;
        pilotName.Text = row.Name;
        levelTest.Text = $"Lv.{pilot.Level}";
        professionNameText.Text = DatasManager.DataUtils.GetEnumString(row.ProfessionType) ?? "";
        professionImage.SelectIndex = (int)row.ProfessionType;
        equipPreviewUI.Fill(pilot);
    }
}
