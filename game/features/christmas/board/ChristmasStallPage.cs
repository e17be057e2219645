/*
 * Shows the board's stall in a pop-up: the page names the shop list as what it needs, and
 * ChristmasStallUI hands the shelf the stall's ID with its three spoken lines.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Christmas;

/// <summary>The stall beside the board, which takes dumplings.</summary>
public sealed class ChristmasStallPage : OLUIPage<ChristmasStallUI>
{
    public ChristmasStallPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(ChristmasStallUI);

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void StepBack() => ClosePage(this);
}

public sealed class ChristmasStallUI : BaseUI
{
    private const int WelcomeLine = 10034111, SoldLine = 10034112, TooFewLine = 10034113;

    [Part] private Button closeButton = null!, bgButton = null!;
    [Part] private SeasonShelf shelf = null!;

    /// <summary>
    /// The data handed in plays no part, since the stall is fixed by SoupBoard.StallID and each
    /// refresh shows that one.
    /// </summary>
    public override void RefreshData(object? data) =>
        shelf.Show(new(SoupBoard.StallID, WelcomeLine, SoldLine, TooFewLine));

    protected override void OnCreate() => closeButton.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
