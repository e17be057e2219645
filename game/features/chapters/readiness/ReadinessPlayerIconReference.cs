namespace Tideward.Features.Chapters;

/// <summary>One of the four places of the team on the readiness page.</summary>
public sealed class ReadinessPlayerIconReference : Component
{
    [Part(".")] public Button button { get; private set; } = null!;

    [Part] private Node taken = null!, vacant = null!;
    [Part] private EquipPreviewUI equipPreviewUI = null!;
    [Part] private Label pilotName = null!, professionNameText = null!, levelTest = null!;
    [Part] private IconSwitcher professionImage = null!;

    public void Show(ProtoGirl? pilot)
    {
        Describe(pilot?.Id, pilot?.Level);
        if (pilot is not null)
            equipPreviewUI.Fill(pilot);
    }

    public void Show(StoryGirlData? pilot)
    {
        Describe(pilot?.GirlID, pilot?.GirlLevel);
        if (pilot is not null)
            equipPreviewUI.Fill(pilot);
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
