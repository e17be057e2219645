namespace Tideward.Features.Result;

/// <summary>The result of a battle, over a blurred still of its last frame. Its data is the outcome.</summary>
public sealed class BattleEndPage : OLUIPage<BattleEndUI>
{
    public BattleEndPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None)
    {
        uiPath = "Prefabs/UI/Battle/childUI/battleui_end";
        destoryOnDisable = true;
    }

    public Outcome Outcome => (Outcome)data!;

    protected override bool IsPassing => true;

    /// <summary>The last blow may have been her own, and was not meant for it.</summary>
    protected override bool IsCalled => false;

    public override void Active()
    {
        base.Active();
        ui.Open(Outcome);
    }

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.Proceed();
}
