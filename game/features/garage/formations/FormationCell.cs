namespace Tideward.Features.Garage;

/// <summary>A formation in the list: its name, its motto, and whom it asks for, or finds if it asks for nobody.</summary>
public sealed class FormationCell : Component
{
    private static readonly Color Found = Palette.Ink, Missing = Palette.Alarm;

    [Part(".")] public Button button = null!;
    [Part("Title")] private Label title = null!;
    [Part("Detail")] private Label detail = null!;
    [Part] private IconSwitcher[] professions = [];

    /// <param name="row">The formation.</param>
    /// <param name="proposal">The weapons of those who are proposed; a kind that is missing turns red. Null: not chosen.</param>
    public void Show(FormationData row, IReadOnlyCollection<EquipSubType>? proposal)
    {
        title.Text = row.TeamName;
        detail.Text = row.Description;
        button.Selected = proposal is not null;
        var asked = row.ID == Formations.Strongest ? [.. proposal ?? []] : Formations.Asked(row);
        var present = (proposal ?? asked).Select(DataTools.GetProfessionTypeByWeaponType).ToList();
        foreach (var (place, icon) in professions.Index())
        {
            icon.Node.Active = place < asked.Length;
            if (!icon.Node.Active)
                continue;
            var profession = DataTools.GetProfessionTypeByWeaponType(asked[place]);
            icon.SelectIndex = (int)profession;
            icon.Node.Get<Image>()!.Color = present.Remove(profession) ? Found : Missing;
        }
    }
}
