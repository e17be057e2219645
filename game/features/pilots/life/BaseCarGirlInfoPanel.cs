/*
 * Shows a pilot's natures, energy and base skills, and opens the pages that change them. Show
 * stores the pilot, and the button handlers set once in OnCreate read that field when pressed, so
 * they follow a change of pilot. Those pages announce their changes through MCVSkillChanged, on
 * which the enabled tab asks the file to refresh. NatureLine and BaseSkillSlot draw the single
 * entries; the slot also serves the page where books are read.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>The pilot's life in the base: her character, how rested she is, and her skills there.</summary>
public sealed class BaseCarGirlInfoPanel : PilotTab
{
    private const int NotBegunText = 10013283, NoBookText = 10013282;

    [Part("natureItemList")] private NatureLine[] natureItemList = [];
    [Part("mcvSkillItemList")] private BaseSkillSlot[] mcvSkillItemList = [];
    [Part] private Label lbl_ProgressPoint = null!;
    [Part] private Meter energySlider = null!;
    [Part] private Button btn_ChangeSkill = null!, btn_Study = null!, btn_LogisticsSkill = null!;
    [Part("btn_LogisticsSkill/new_img")] private Node newMark = null!;

    private ProtoGirl pilot = null!;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        this.pilot = pilot;
        // Natures are numbered from 1, the lines from 0. A nature missing from the dictionary gets
        // a blank entry, so its line still shows.
        foreach (var (index, line) in natureItemList.Index())
            line.Show(
                index + 1, pilot.NatureDic.GetValueOrDefault(index + 1) ?? new() { AttrId = index + 1 },
                GetLanguageString(NotBegunText));
        lbl_ProgressPoint.Text = $"{pilot.Energy}/{row.EnergyLimit}";
        // The cast keeps the fraction: 30 of 120 gives 0.25, where whole numbers would give 0. A
        // limit of zero leaves the meter empty.
        energySlider.Value = row.EnergyLimit > 0 ? (float)pilot.Energy / row.EnergyLimit : 0;
        foreach (var (index, slot) in mcvSkillItemList.Index())
            slot.Show(DatasManager.TryGet1<MCVGirlSkillData>(pilot.UsedSkillIDs.ElementAtOrDefault(index)));
        // Has to run before the mark is read, so that the mark reflects the pilot's present
        // skills.
        LocalUserStorage.RefreshNewLogisticsSkill(pilot);
        newMark.Active = LocalUserStorage.ContainsNewLogisticsSkill(pilot.Id);
    }

    public override void StepOn() => btn_ChangeSkill.Press();

    protected override void OnCreate()
    {
        btn_LogisticsSkill.OnClick = _ => OLUIPage.ShowPage<CharacterGirlLogisticsSkillPage>(pilot);
        btn_ChangeSkill.OnClick = _ => OLUIPage.ShowPage<CharacterMCVSkillChangeAlertPage>(pilot.Id);
        btn_Study.OnClick = _ =>
        {
            // The page picks the first book as it opens and would throw without one.
            if (CharacterMCVSkillAlertUI.Books().Any())
                OLUIPage.ShowPage<CharacterMCVSkillAlert>(pilot.Id);
            else
                Tell(NoBookText);
        };
    }

    /// <summary>
    /// Paired with OnDisable, so a tab that is not enabled does not refresh the file.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.MCVSkillChanged, Refresh);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.MCVSkillChanged, Refresh);

    private void Refresh() => File.SwitchRefresh();
}

/// <summary>One of the pilot's natures: its letter, and how far the next level is.</summary>
public sealed class NatureLine : Component
{
    [Part] private Label nametxt = null!, lbl_score = null!, progress = null!;
    [Part] private Meter Slider = null!;

    /// <param name="nature">Its number.</param>
    /// <param name="grown">How much of it the pilot has.</param>
    /// <param name="notBegun">Stands for the progress before the first level.</param>
    public void Show(int nature, GirlNature grown, string notBegun)
    {
        var step = DatasManager.TryGet1<MCVNatureUpdateData>(grown.AttrLvl);
        // The top is reached when the table has no row for the level above.
        var isTop = !DatasManager.Has<MCVNatureUpdateData>(grown.AttrLvl + 1);
        // With 30 experience and 120 needed the share is 0.25. At the top it is 1, and a level
        // without a row gives 0.
        var share = isTop ? 1 : step is null ? 0 : grown.AttrExp / (float)step.UpgradeExp;
        nametxt.Text = DataTools.GetMCVNatureDesc(nature) ?? "";
        lbl_score.Text = CharacterGirlLogisticsSkillUI.GetNatureLevelStr(grown.AttrLvl);
        // The level is tested first, so a nature below level 1 shows the notBegun words whatever
        // the table holds.
        progress.Text = grown.AttrLvl < 1 ? notBegun : isTop ? "MAX" : $"{grown.AttrExp} / {step?.UpgradeExp}";
        Slider.Value = share;
    }
}

/// <summary>A base skill, or the room for one.</summary>
public sealed class BaseSkillSlot : Component
{
    [Part] private Node HaveSkill = null!, Add = null!;
    [Part] private Image icon = null!;
    [Part] private Label skillName = null!, skillDesc = null!;

    public void Show(MCVGirlSkillData? skill)
    {
        HaveSkill.Active = skill is not null;
        Add.Active = skill is null;
        if (skill is null)
            return;
        icon.Sprite = Game.Load<Sprite>(skill.SkillIcon);
        (skillName.Text, skillDesc.Text) = (skill.SkillName, skill.SkillDesc);
    }
}
