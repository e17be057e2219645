/*
 * Fills a pilot's badge from her data row, texts and camp sign separately or both through Refresh.
 * Parts marked optional may be null and are then skipped, so badges with fewer labels can share
 * this code.
 */
namespace Tideward.Features.Pilots;

/// <summary>A pilot's badge: her name and quality, her profession, and the sign of her camp.</summary>
public sealed class GirlCampImage : Component
{
    [Part] private Image zhenyingIcon = null!;
    [Part] private GradePlate pinjie = null!;
    [Part] private Label girlNameTxt = null!;
    [Part(Optional = true)] private Label? girlNameEnglishTxt = null, girlGoodTxt = null, lbl_gilrCVTxt = null, campName = null;
    [Part(Optional = true)] private Label? professionName = null;
    [Part(Optional = true)] private IconSwitcher? profession = null;

    public void Refresh(GirlData row)
    {
        RefreshText(row);
        RefreshIcon(row);
    }

    public void RefreshText(GirlData row)
    {
        girlNameTxt.Text = row.Name;
        girlNameEnglishTxt?.Text = row.EnglishName;
        pinjie.Grade = UGUITools.GirlQualityTypeToString(row.GirlQualityType);
        girlGoodTxt?.Text = row.GirlGood;
        lbl_gilrCVTxt?.Text = $"CV:{row.CV}";
        // The first camp row with the same GirlCamp gives the name; without one the label is
        // emptied.
        campName?.Text = DatasManager.Gets<CampCnNameData>().FirstOrDefault(camp => camp.GirlCamp == row.GirlCamp)?.WidgetCampCn
            ?? "";
        professionName?.Text = DatasManager.DataUtils.GetEnumString(row.ProfessionType) ?? "";
        // The enum's number is the icon's index, so the switcher's icons must keep the enum's
        // order.
        profession?.SelectIndex = (int)row.ProfessionType;
    }

    public void RefreshIcon(GirlData row) => zhenyingIcon.Sprite = Game.Load<Sprite>($"{row.GirlCampIcon}_big");
}
