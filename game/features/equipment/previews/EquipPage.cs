namespace Tideward.Features.Equipment;

/// <summary>A piece of equipment that has been won, on a page of its own. Shown with the id of its row.</summary>
public sealed class EquipPage : OLUIPage<EquipUI>
{
    static EquipPage() => World.Resetting += () => closeAction = null;

    public EquipPage()
        : base(UIType.Normal, UIMode.NeedBack, UICollider.Normal) => uiPath = "Prefabs/UI/EquipUI/EquipUI";

    /// <summary>Runs once, when the page closes.</summary>
    public static Action? closeAction { get; set; }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);

    public override void Disable()
    {
        var once = closeAction;
        closeAction = null;
        once?.Invoke();
        base.Disable();
    }
}

/// <summary>The piece and what it says of itself.</summary>
public sealed class EquipUI : BaseUI
{
    [Part] private GarageEquipWinBigCell card = null!;
    [Part] private NormalWidgetAttribute attributes = null!;
    [Part] private Button btn_back = null!;

    public override void RefreshData(object? data)
    {
        var piece = new ProtoWidget { WidgetConfigId = (int)data!, Level = 1 };
        card.Refresh(piece);
        attributes.RefreshAttribute(piece);
    }

    protected override void OnCreate() => btn_back.OnClick = _ => OLUIPage.ClosePage(page);
}
