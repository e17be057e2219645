namespace Tideward.Features.Tasks;

/// <summary>Every achievement is a knot in a rope. Shown with anything, it opens on those of the season.</summary>
public sealed class AchievementPage : OLUIPage<AchievementUI>
{
    public AchievementPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/AchievementUI/AchievementUI";

    protected override OperationCode[] Needs => [OperationCode.GetAchivementList, OperationCode.GetActivityList];

    public override void StepBack() => ui.backButton.Press();

    public override void StepOn() => ui.oneclickpickupButton.Press();
}
