/*
 * Fills the pilot's profile tab from two sources: her record gives level, experience and stars,
 * and her data row gives the fixed facts. Show writes every part anew on each call, so it can be
 * repeated whenever the record changes. What she handles best is the name of her expert skill
 * where NameOf finds one, and otherwise the recommended kinds listed by KindsOf.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>Who the pilot is: her level and stars, her tastes, what she handles best, and how she came here.</summary>
public sealed class FileTab : PilotTab
{
    private const float ChartSeconds = 0.5f;
    private const int ChartScale = 50;
    private const int BirthdayText = 10023101;
    private const int HeightText = 10023102;
    private const int SpecialityText = 10023103;

    [Part] private Label levelTxt = null!, shengaoTxt = null!, birthdayTxt = null!, xingquTxt = null!, likeTxt = null!;
    [Part] private Label taoyanTxt = null!;
    [Part] private Label zhiyeTxt = null!, dictanceTxt = null!, storyTitle = null!, jingliTxt = null!;
    [Part] private Meter expslider_xiangqing = null!;
    [Part] private Node startList = null!;
    [Part] private GarageProperties garageProperties = null!;
    [Part] private PropertyRows infopropertys = null!;
    [Part] private Button masteryBtn = null!;

    public override Mood Mood => Mood.Smile;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        levelTxt.SetNumber(pilot.Level);
        var need = UGUITools.GetGirlLevelData(pilot.Id, pilot.Level)?.UpgradeExp ?? 0;
        // With 30 of 120 points the bar stands at 0.25. A missing level row, or one that needs
        // nothing, gives a full bar instead of a division by zero.
        expslider_xiangqing.Value = need > 0 ? (float)pilot.Exp / need : 1;
        // A star level of 3 lights the stars at 0, 1 and 2.
        foreach (var (index, star) in startList.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < pilot.StarLevel ? 1 : 0;
        garageProperties.DOAttributes(
            [row.FiveDimenJR, row.FiveDimenBL, row.FiveDimenFY, row.FiveDimenXY, row.FiveDimenRN], ChartSeconds, ChartScale);
        infopropertys.Show(pilot);

        shengaoTxt.Text = GetLanguageString(HeightText, row.GirlHeight);
        // "3/14" becomes the numbers 3 and 14 for the text; a birthday without exactly two parts
        // is shown as written. Both parts must be whole numbers, or int.Parse throws.
        birthdayTxt.Text = row.Birthday.Split('/') is [var month, var day]
            ? GetLanguageString(BirthdayText, int.Parse(month), int.Parse(day), row.BloodType)
            : row.Birthday;
        (xingquTxt.Text, likeTxt.Text, taoyanTxt.Text) = (row.Hobby, row.LikeThing, row.GirlHate);
        (storyTitle.Text, jingliTxt.Text) = (row.OwnStory, row.Autobiography);

        zhiyeTxt.Text = GetLanguageString(SpecialityText, NameOf(row.ExpertSkillWeapeon) ?? KindsOf(row.WeaponRecommend));
        dictanceTxt.Text = NameOf(row.ExpertSkillEquip) ?? KindsOf(row.ChestRecommend, row.LegRecommend, row.BagRecommend);
        // Zero means no weapon skill, so there is nothing for the button to open.
        masteryBtn.Node.Active = row.ExpertSkillWeapeon != 0;
        masteryBtn.OnClick = _ => OLUIPage.ShowPage<SkillAlertPage>(row);
    }

    /// <summary>
    /// A null result is what sends Show on to the recommended kinds.
    /// </summary>
    private static string? NameOf(int skill) =>
        DatasManager.DataUtils.ReplaceEnumString(DatasManager.TryGet1<TrunkSkillData>(skill)?.TrunkSkillName);

    private static string KindsOf(params EquipSubType[] kinds) =>
        string.Join("、", kinds.Select(kind => DatasManager.DataUtils.GetEnumString(kind)));
}
