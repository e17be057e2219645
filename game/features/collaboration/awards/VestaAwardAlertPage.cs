namespace Tideward.Features.Collaboration;

/// <summary>
/// Shows once what the last answer has brought, on any page of the guest harbour. A text that it is shown with stands below.
/// </summary>
public sealed class VestaAwardAlertPage : GuestPopUpPage<VestaAwardAlertUI>
{
    protected override bool IsMessage => true;

    public override void StepOn() => ClosePage(this);
}

/// <summary>The goods, one after the other. What has come several times is one heap.</summary>
public sealed class VestaAwardAlertUI : BaseUI
{
    private const int AwardSound = 100350000;
    private const float CellPause = 0.06f;

    [Part] private Button btn_close1 = null!, btn_close2 = null!, btn_ok = null!;
    [Part] private ScrollView scrollView = null!;
    [Part] private Node clone_item = null!;
    [Part] private Label note = null!;

    public override void RefreshData(object? data)
    {
        var gained = DataCenter.Data.TakeAwards().Where(award => award.Num > 0)
            .GroupBy(award => (award.Id, award.WidgetId))
            .Select(same => new ProtoViewItem
            {
                Id = same.Key.Id,
                Num = same.Sum(award => award.Num),
                StuffType = same.First().StuffType,
                WidgetId = same.Key.WidgetId,
            })
            .ToList();
        note.Text = data as string ?? "";
        InterfaceSound.Play(AwardSound);
        Run(LayOut(gained));
    }

    protected override void OnCreate() => btn_close1.OnClick = btn_close2.OnClick = btn_ok.OnClick = _ => page!.StepBack();

    private IEnumerator<Wait> LayOut(List<ProtoViewItem> gained)
    {
        foreach (var award in gained)
        {
            var cell = UGUITools.CloneUIGameObject(clone_item, scrollView.Content.Node);
            cell.GetBelow<BackPackCell>()!.ShowDropItem(award);
            cell.Require<Label>("nameText").Text = award.GetName() ?? "";
            yield return Wait.RealSeconds(CellPause);
        }
    }
}
