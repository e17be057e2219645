namespace Tideward.Features.Building;

/// <summary>
/// Makes pieces of a pilot's own set of the drawings that her story brings. Shown with the
/// <see cref="RoleDevelopFrontData.RoleDevelopFrontID"/> of the set.
/// </summary>
public sealed class PersonalStoryDevelopAlertPage : OLUIPage<PersonalStoryDevelopAlertUI>
{
    public PersonalStoryDevelopAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/PersonalStoryDevelopAlertPage";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_confirm.Press();
}
