/*
 * Explains one of two things in the same popup, by the type of its data: a skill row fills the
 * skill panel, a pilot's row the panel with her role and her two masteries. RefreshData fills the
 * labels first and then shows the panel that matches. NameOf is static, so a skill's kind can be
 * named without opening the page.
 */
namespace Tideward.Features.Pilots;

/// <summary>Explains a skill, or the two things that a pilot is at home with. Its data is the row of either.</summary>
public sealed class SkillAlertPage : OLUIPage<SkillAlertUI>
{
    private const int ActiveText = 10023007, PassiveText = 10023008, PanelText = 10023009, NoneText = 10023001;

    public SkillAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/SkillAlertPage";

    /// <summary>
    /// Goes by the number of the kind; whatever isn't 1, 2 or 3 gets the text for none.
    /// </summary>
    public static string NameOf(TrunkSkillType kind) => DataTools.GetLanguageString((int)kind switch
    {
        1 => ActiveText,
        2 => PassiveText,
        3 => PanelText,
        _ => NoneText,
    });

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The skill, or the pilot's two.</summary>
public sealed class SkillAlertUI : BaseUI
{
    private const int WeaponText = 10023128, ArmourText = 10023129, InSuitText = 10023130;
    private const int FirstRoleText = 10073754;
    /// <summary>
    /// The name of a palette entry and not a colour, as GetTrunkSkillDesc is given a name. All
    /// descriptions here share it.
    /// </summary>
    private const string NumberColour = nameof(Palette.Signal);

    [Part] private Node skilPanel = null!, Mastery = null!;
    [Part] private Label skillName = null!, skillType = null!, skillLevel = null!, skillDisc = null!, weapoon = null!;
    [Part] private Label widget = null!, role = null!;
    [Part] private Image skillIcon = null!;
    [Part] private Button button = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        if (data is TrunkSkillData skill)
        {
            skillName.Text = skill.TrunkSkillName;
            skillType.Text = SkillAlertPage.NameOf(skill.TrunkSkillType);
            skillLevel.Text = $"LV.{skill.TrunkSkillLevel}";
            // The second part is empty unless the pilot's own suit turns the skill into another
            // one.
            skillDisc.Text = skill.GetTrunkSkillDesc(NumberColour) + FormInSuit(skill);
            skillIcon.Sprite = Game.Load<Sprite>(skill.TrunkSkillIcon);
        }
        else if (data is GirlData pilot)
        {
            // The role texts stand in the order of the profession numbers: number 2 reads 10073754
            // + 2 = 10073756. A new profession needs its text at the matching place.
            role.Text = DataTools.GetLanguageString(FirstRoleText + (int)pilot.ProfessionType);
            weapoon.Text = DataTools.GetLanguageString(WeaponText) + DescriptionOf(pilot.ExpertSkillWeapeon);
            widget.Text = DataTools.GetLanguageString(ArmourText) + DescriptionOf(pilot.ExpertSkillEquip);
        }
        else
        {
            // Leaves before the panels are switched, so null or data of another type changes
            // nothing on the page.
            return;
        }

        skilPanel.Active = data is TrunkSkillData;
        Mastery.Active = data is GirlData;
    }

    protected override void OnCreate() => button.OnClick = bgButton.OnClick = _ => page!.StepBack();

    /// <summary>What the pilot does instead in her own suit, below the skill as it is without.</summary>
    private static string FormInSuit(TrunkSkillData skill) =>
        GirlTools.InOwnSuit(skill) is var (form, suit) && form != skill
            ? DataTools.GetLanguageString(InSuitText, suit.SuitName, form.TrunkSkillName)
                + form.GetTrunkSkillDesc(NumberColour)
            : "";

    /// <summary>
    /// An ID without a row gives an empty text, and only the heading is left. The colour tag closed
    /// here isn't opened by this string itself, so the heading or the name has to open it.
    /// </summary>
    private static string DescriptionOf(int skill) =>
        DatasManager.TryGet1<TrunkSkillData>(skill) is { } row
            ? $"{DatasManager.DataUtils.ReplaceEnumString(row.TrunkSkillName)}</color>\n{row.GetTrunkSkillDesc(NumberColour)}"
            : "";
}
