namespace Tideward.Features.Christmas;

/// <summary>The solstice: a token walks over the dumplings in a bowl of soup, as far as the die says.</summary>
public sealed class ChristmasPage : OLUIPage<ChristmasUI>
{
    public ChristmasPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/ChristmasUI/ChristmasUI";
        destoryOnDisable = true;
    }

    public override bool KeepsItsDay => ui is { IsWalking: true } or { IsReading: true };

    protected override OperationCode[] Needs => [OperationCode.GetChristmasInfo];

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();
}

public sealed class ChristmasDoor() : Door(ButtonOpenType.Christmas)
{
    public override ActivityType Event => ActivityType.Christmas;
    public override bool HasBegun => DataCenter.Data.protoChristmas is not null;
    public override LinkPage Link => LinkPage.Christmas;

    /// <summary>Whether a task's die waits to be fetched, or a gift for the player's steps.</summary>
    public override bool IsLit =>
        DataCenter.Data.protoChristmasMissions.Values.Any(task => task.RewardState == RewardGetState.Completed)
        || (DataCenter.Data.protoChristmas is { } board && SoupBoard.NextGift(board) is { IsReached: true });

    public override OperationCode[] News => [OperationCode.GetChristmasInfo];

    public override bool LeadsTo(OLUIPage page) => page is ChristmasPage;

    public override void Open() => OLUIPage.ShowPage<ChristmasPage>();
}
