/*
 * Fills one place of a team by joining the server's record of a pilot with the table rows of the
 * pilot and the skin. Refresh hides the place when there is no pilot, and otherwise overwrites
 * each part of it, so the same component can show one pilot after another.
 */
namespace Tideward.Features.Social;

/// <summary>One pilot of somebody's team, in her mecha.</summary>
public sealed class FriendBattleGroup : Component
{
    [Part] private EquipPreviewUI equipPreviewUI = null!;
    [Part] private IconSwitcher professorImage = null!;
    [Part] private GradePlate grade = null!;
    [Part] private Label levelText = null!, englishNameText = null!, nameText = null!, combatEffecivenessText = null!;
    [Part] private Node stars = null!;

    public void Refresh(ProtoFriendGirlInfo? pilot)
    {
        Node.Active = pilot is not null;
        if (pilot is null || DatasManager.Get<GirlData>(pilot.GirlId) is not { } row)
            return;
        var skin = DatasManager.Get<GirlSkinData>(pilot.GirlSkinId);
        // Without a skin row the model is 0, and the name further down comes from the pilot's own
        // row.
        equipPreviewUI.Fill(skin?.ModelID ?? 0, pilot.Widgets);
        professorImage.SelectIndex = (int)row.ProfessionType;
        grade.Grade = row.GirlQualityType.ToString();
        levelText.Text = $"LV.{pilot.Level}";
        englishNameText.Text = row.EnglishName;
        nameText.Text = skin?.SkinName ?? row.Name;
        combatEffecivenessText.SetNumber(pilot.BattlePower, "N0");
        // Star level 3 switches places 0, 1 and 2 to icon 1 and the others back to 0.
        foreach (var (index, star) in stars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < pilot.StarLevel ? 1 : 0;
    }
}
