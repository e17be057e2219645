/*
 * Shows the prizes of a draw in a popup, one opened capsule for each single prize. When the page
 * becomes active, it takes the awards from DataCenter, splits them with Unfold and hands them to
 * GacyaAlertUI, which clones an OpenedCapsule for each. The page's data is the callback for
 * closing, through which SummerActivityGacya brings its machine back to rest.
 */
namespace Tideward.Features.Summer;

/// <summary>What was in the capsules of the last draw. An action as its data runs when it closes.</summary>
public sealed class GacyaAlertPage : OLUIPage<GacyaAlertUI>
{
    public GacyaAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/GacyaAlertUI";
        destoryOnDisable = true;
    }

    protected override bool IsMessage => true;

    /// <summary>One entry for each capsule.</summary>
    public static List<ProtoViewItem> Unfold(IEnumerable<ProtoViewItem> awards) =>
    [
        .. awards.SelectMany(award => Enumerable.Range(0, award.Num).Select(_ =>
            new ProtoViewItem { Id = award.Id, Num = 1, StuffType = award.StuffType, WidgetId = award.WidgetId })),
    ];

    public override void Active()
    {
        base.Active();
        closeHandler = data as Action;
        // An award with Num 3 becomes three entries with Num 1, and so three capsules; one with
        // Num 0 brings none.
        ui.Show(Unfold(DataCenter.Data.TakeAwards()));
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_close.Press();
}

/// <summary>The capsules, opened one after another.</summary>
public sealed class GacyaAlertUI : BaseUI
{
    private const float CellsApart = 0.05f;

    [Part] public Button btn_close = null!;
    [Part] private Node capsules = null!;
    [Part] private OpenedCapsule capsule = null!;

    public void Show(List<ProtoViewItem> prizes)
    {
        // Clones are only added here and none is cleared, so each draw counts on a page without
        // earlier capsules.
        foreach (var prize in prizes)
            UGUITools.CloneUIGameObject(capsule, capsules).Show(prize);
        AnimatorUtils.PlayCellAnim(capsules, CellsApart, unscaledTime: true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close.OnClick = _ => OLUIPage.ClosePage(page);
    }
}

/// <summary>A capsule whose halves have sprung apart, with the prize between them.</summary>
public sealed class OpenedCapsule : Component
{
    [Part] private Image upper = null!, lower = null!;
    [Part] private BackPackCell awordItem = null!;
    [Part] private Node rays = null!;

    public void Show(ProtoViewItem prize)
    {
        var piece = DataCenter.Data.Widgets.GetValueOrDefault(prize.WidgetId);
        // Without an entry in Widgets the prize counts as an item, and its grade comes from the
        // item table, or is R if it has no row there. The text is also part of the sprite's name
        // below.
        var quality = piece is null ? $"{CapsuleHeap.QualityOf(prize.Id)}" : UGUITools.GetGradeString(piece.QualityType);
        upper.Sprite = Game.Load<Sprite>("capsule_shell_top");
        lower.Sprite = Game.Load<Sprite>($"capsule_shell_{quality}");
        rays.Active = quality is "SSR" or "UR";
        if (piece is null)
            awordItem.ShowDropItem(prize.Id);
        else
            awordItem.Refresh(piece);
    }
}
