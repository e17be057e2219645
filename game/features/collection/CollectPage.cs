namespace Tideward.Features.Collection;

/// <summary>The book of everybody who has reported aboard, and of every machine that the player has seen.</summary>
public sealed class CollectPage : OLUIPage<CollectPageUI>
{
    public CollectPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "CollectUI";
        destoryOnDisable = true;
    }

    /// <summary>No day changes what is in the book, and an open album stays open.</summary>
    public override bool KeepsItsDay => true;

    protected override OperationCode[] Needs => [OperationCode.GetCollectList];

    public override void StepBack() => ui.btn_Back.Press();
}
