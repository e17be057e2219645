/*
 * Fills a pilot's papers in one pass of `ShowWidgetInfo`, from her `GirlData` row and the rows it
 * points to. Stars, quality and chart come from that row, not from the player's own copy of the
 * pilot. Skills and the own suit are optional: each is looked up, and its button, text or preview
 * depends on whether a row was found.
 */
namespace Tideward.Features.Collection;

/// <summary>A pilot's papers, as they were when she reported: what the player has made of her since is on her own page.</summary>
public sealed class CollectGirlInfoPanel : BaseUI
{
    private const int GoodAtText = 10070311;
    private const int StoryText = 10011602, NearText = 10010096;
    private const float ChartSeconds = 0.5f;
    private const int ChartFactor = 100;
    private const string TitleColour = nameof(Palette.Tide);

    [Part] private Image smallPilot = null!;
    [Part] private Label shengaoTxt = null!, xingquTxt = null!, xinggeTxt = null!, likeTxt = null!, taoyanTxt = null!;
    [Part] private Label birthdayTxt = null!, jingliTxt = null!, GirlGoodTxt = null!, girlNameTxt = null!;
    [Part] private Label girlNameEnglishTxt = null!;
    [Part] private Label ExpertSkillWeapeon = null!, ExpertSkillequip = null!, lbl_zhiyeTxt = null!, distanceTxt = null!;
    [Part] private GradePlate pinjie = null!;
    [Part] private IconSwitcher zhiye = null!;
    [Part] private PilotPicture Pilot = null!;
    [Part] private Image zhenyingIcon = null!;
    [Part("startList")] private Node startList = null!;
    [Part("Chart/Shape")] private GarageProperties garageProperties = null!;
    [Part] private EquipPreviewUI suit = null!;
    [Part] private Node weikaifang = null!;
    [Part] private Button masteryBtn = null!, suitSkillBtn = null!;
    [Part("suitSkillBtn/Text")] private Label suitSkillName = null!;

    public void ShowWidgetInfo(int girlId)
    {
        // An unknown id leaves the panel with its previous contents.
        if (DatasManager.Get<GirlData>(girlId) is not { } row)
            return;
        (shengaoTxt.Text, xingquTxt.Text, xinggeTxt.Text) = ($"{row.GirlHeight} cm", row.Hobby, row.BloodType);
        (likeTxt.Text, taoyanTxt.Text, birthdayTxt.Text) = (row.LikeThing, row.GirlHate, row.Birthday);
        jingliTxt.Text = Game.ToColor(DataTools.GetLanguageString(StoryText), TitleColour) + row.OwnStory;
        (girlNameTxt.Text, girlNameEnglishTxt.Text, GirlGoodTxt.Text) = (row.Name, row.EnglishName, row.GirlGood);
        pinjie.Grade = UGUITools.GirlQualityTypeToString(row.GirlQualityType);
        ExpertSkillWeapeon.Text = NameOf(row.ExpertSkillWeapeon, row.WeaponRecommend);
        ExpertSkillequip.Text = NameOf(row.ExpertSkillEquip, row.ChestRecommend);
        // Without a row there is no skill to open, and the weapon text above then names only the
        // recommended kind.
        masteryBtn.Node.Active = DatasManager.Has<TrunkSkillData>(row.ExpertSkillWeapeon);
        lbl_zhiyeTxt.Text = DatasManager.DataUtils.GetEnumString(row.ProfessionType) ?? "";
        // The texts lie in a row from `NearText` for distance 1, so distance 2 reads 10010096 - 1
        // + 2 = 10010097.
        distanceTxt.Text = DataTools.GetLanguageString(NearText - 1 + (int)DataTools.GetProfessionDistance(row.ProfessionType));
        zhiye.SelectIndex = (int)row.ProfessionType;
        // A level of 3 shows children 0, 1 and 2 and hides the rest.
        foreach (var (index, star) in startList.Children.Index())
            star.Active = index < row.BasicStarLevel;
        garageProperties.DOAttributes(
            [row.FiveDimenJR, row.FiveDimenBL, row.FiveDimenFY, row.FiveDimenXY, row.FiveDimenRN], ChartSeconds, ChartFactor);
        zhenyingIcon.Sprite = Game.Load<Sprite>($"{row.GirlCampIcon}_big");
        masteryBtn.OnClick = _ => OLUIPage.ShowPage<SkillAlertPage>(row);

        Pilot.Show(DataTools.GetGirlSkinDataByGrilId(girlId), Mood.Smile);
        smallPilot.Sprite = SmallPilot.Of(girlId);
        // A `SuitID` without a row gives null, and `weikaifang` is then shown in the preview's
        // place.
        var ownSuit = DatasManager.TryGet1<SuitData>(row.SuitID);
        weikaifang.Active = ownSuit is null;
        // Activated before `Fill`, since the preview dresses at once only if its node is active in
        // the tree; otherwise it waits until it is enabled.
        suit.Node.Active = ownSuit is not null;
        if (ownSuit is not null)
            suit.Fill(model: 0, ownSuit);

        var suitSkill = GirlTools.GetSuitSkill(girlId);
        // Both are needed, as the label joins the names of suit and skill; if either is null, the
        // hidden button takes the half-empty text with it.
        suitSkillBtn.Node.Active = ownSuit is not null && suitSkill is not null;
        suitSkillName.Text = $"{ownSuit?.SuitName}・{suitSkill?.TrunkSkillName}";
        suitSkillBtn.OnClick = _ => OLUIPage.ShowPage<SkillAlertPage>(suitSkill);
    }

    /// <summary>Without a skill, only the kind that the pilot handles best.</summary>
    private static string NameOf(int skill, EquipSubType kind) =>
        DatasManager.TryGet1<TrunkSkillData>(skill)?.TrunkSkillName
            ?? DataTools.GetLanguageString(GoodAtText, DatasManager.DataUtils.GetEnumString(kind));
}
