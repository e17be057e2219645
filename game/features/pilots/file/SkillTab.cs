/*
 * Lists the pilot's battle skills and handles the button that raises one. Show fills the rows from
 * the pilot's skin data and wires their buttons to LevelUp, which refuses a finished skill or
 * opens SkillLvUpPage. Only the server's success reply closes that page and refreshes the file.
 */
namespace Tideward.Features.Pilots;

/// <summary>The skills of a pilot in battle, each with the button that raises it.</summary>
public sealed class SkillTab : PilotTab
{
    private const int LearnedText = 10010933;
    private const int LearnSound = 100280000;

    [Part] private SkillRow[] skills = [];

    public override Mood Mood => Mood.Stern;

    public override PilotNews News => PilotNews.Skill;

    /// <summary>For lessons to point at.</summary>
    public Button GetSkillupBtn(int index) => skills[index].skillUpBtn;

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        // Column 0 holds the skill's array id, column 1 the star that unlocks it. Without skin
        // data the table has zero rows, which hides the skill rows.
        var array = DataTools.GetGirlSkinDataByGrilId(pilot.Id)?.SkillArray ?? new int[0, 2];
        var isActivation = WidgetGroupTools.GetWidgetGroup(pilot) is { IsActivated: true };
        foreach (var (index, skill) in skills.Index())
        {
            skill.Node.Active = index < array.GetLength(0);
            if (!skill.Node.Active)
                continue;
            skill.Show(pilot, array[index, 0], array[index, 1], isActivation);
            skill.skillUpBtn.OnClick = _ => LevelUp(pilot, skill, isActivation);
        }
    }

    private void LevelUp(ProtoGirl pilot, SkillRow skill, bool isActivation)
    {
        // IsMaxLv is also true while Data is null, so past this check Data can be used.
        if (skill.IsMaxLv)
        {
            Tell(LearnedText);
            return;
        }

        new FunnelStep("85_Tutorial_Select_Character_Skillup", Guide: 15, Step: 4).Report();
        OLUIPage.ShowPage<SkillLvUpPage>(new GirlSkillUpStruct(isActivation, skill.Data!, () =>
            ServerManager.GirlSkillUp(pilot.Id, skill.Data!.ArrayID).successAction = _ =>
            {
                OLUIPage.ClosePage<SkillLvUpPage>();
                Game.Play(LearnSound);
                File.figure.Speak(VoiceInner._skillLevelUp);
                File.SwitchRefresh();
                skill.Flash();
            }));
    }
}
