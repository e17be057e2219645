namespace Tideward.Features.Items;

/// <summary>Asks before one piece is taken apart. Enter is no answer, since nothing brings the piece back.</summary>
public sealed class FenjieAlertAlertPage : OLUIPage<FenjieAlertPageUI>
{
    public FenjieAlertAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "FenjieAlertUI";

    public override void StepBack() => ClosePage(this);

    /// <param name="Piece">What is taken apart.</param>
    /// <param name="Done">Run once it is, and the pop-up has closed.</param>
    public sealed record InitData(ProtoWidget Piece, Action Done);
}

/// <summary>The piece, and what dismantling it gives.</summary>
public sealed class FenjieAlertPageUI : BaseUI
{
    private const int HammerSound = 100310000;

    [Part] public Button btn_QuechushouItem = null!;
    [Part] private Button closeBtn = null!, bgButton = null!;
    [Part] private BackPackCell fenjie_ItemCell = null!, parts = null!, gold = null!;
    [Part] private Label equipTitleName = null!;

    private FenjieAlertAlertPage.InitData init = null!;

    public override void RefreshData(object? data)
    {
        init = (FenjieAlertAlertPage.InitData)data!;
        equipTitleName.Text = fenjie_ItemCell.Refresh(init.Piece) ?? "";
        parts.ShowDropItem(ItemIds.Part, DataTools.GetWidgetResolveNum(init.Piece));
        var refund = DataTools.GetWidgetResolveCoin(init.Piece);
        gold.Node.Active = refund > 0;
        gold.ShowDropItem(ItemIds.Gold, refund);
    }

    protected override void OnCreate()
    {
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_QuechushouItem.IsAnswer = true;
        btn_QuechushouItem.OnClick = _ => Run(Dismantle());
    }

    private IEnumerator<Wait> Dismantle()
    {
        Game.Play(HammerSound);
        var request = ServerManager.WidgetResolve([init.Piece.Id]);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        page!.closeHandler = init.Done;
        OLUIPage.ClosePage(page);
    }
}
