namespace Tideward.Features.Pilots;

/// <summary>What the page of a skill's next level is shown with.</summary>
/// <param name="ISActivation">The pilot does it in the way of her own suit.</param>
/// <param name="skillArrayData">The skill at its present level.</param>
/// <param name="refreshAction">Sends the request, once everything is there.</param>
public readonly record struct GirlSkillUpStruct(bool ISActivation, SkillArrayData skillArrayData, Action refreshAction);

/// <summary>
/// A skill now and at its next level, and the notes that it takes. Its data is a <see cref="GirlSkillUpStruct"/>.
/// </summary>
public sealed class SkillLvUpPage : OLUIPage<GirlSkillLvUPUI>
{
    public SkillLvUpPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/CharacterUI/SkillLvUpUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.skillInfoQueBtn.Press();
}
