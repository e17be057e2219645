namespace Tideward.Features.Weekly;

/// <summary>The table of a weekly map. It is shown with its <see cref="WeeklyMapData"/>, or with the stage that was fought.</summary>
public sealed class WeeklyPage : OLUIPage<WeeklyUI>
{
    public WeeklyPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/WeeklyUI/WeeklyUI";

    protected override Type Behind => typeof(ChapterPage);

    protected override OperationCode[] Needs => [OperationCode.GetWeeklyStageList];

    public override void StepBack() => ui.backButton.Press();

    public override void StepOn() => ui.StepOn();

    /// <summary>Her team may have grown since she was last here, and the bosses with it.</summary>
    protected override void StartLoad() => DataTools.ForgetList(OperationCode.GetWeeklyStageList);
}
