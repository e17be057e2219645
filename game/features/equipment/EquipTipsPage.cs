namespace Tideward.Features.Equipment;

/// <summary>
/// Shows one piece of equipment: the <see cref="ProtoWidget"/> or the record's id it is shown with, or the row of a piece, for a
/// preview. The player's own can be locked here.
/// </summary>
public sealed class EquipTipsPage : OLUIPage<EquipTipsUI>
{
    private const int WonSound = 100350000;

    public EquipTipsPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/EquipTipsAlert";
        destoryOnDisable = true;
    }

    /// <summary>The piece has just been won. Set it in the callback that the page is shown with.</summary>
    public bool showEffect { get; set; }

    /// <summary>Hears of the piece once its lock has been switched here. Set it in the same way.</summary>
    public Action<ProtoWidget>? LockSwitched { get; set; }

    public override void Refresh()
    {
        if (showEffect)
            Game.Play(WonSound);
        ui.ShowAsWon(showEffect);
        base.Refresh();
    }

    public override void Disable()
    {
        base.Disable();
        showEffect = false;
        LockSwitched = null;
    }

    public override void StepBack() => ui.btn_close2.Press();

    public override void StepOn() => ui.btn_close2.Press();

    /// <param name="Piece">As the page itself takes it.</param>
    /// <param name="CanBeLocked">False where a choice is being made that the lock would change.</param>
    public sealed record InitData(object Piece, bool CanBeLocked);
}

/// <summary>The card of the piece, all that it says of itself, and its lock.</summary>
public sealed class EquipTipsUI : BaseUI
{
    private const int WonText = 10011753, UnknownText = 10010833, LockText = 10010395, UnlockText = 10021002;

    [Part] public Button btn_close2 = null!;

    [Part("bgButton")] private Button btn_close = null!;
    [Part] private Button btn_lock = null!;
    [Part("btn_lock/Text")] private Label btn_lock_Text = null!;
    [Part] private Label title = null!, sources = null!;
    [Part] private Node effect = null!;
    [Part] private GarageEquipWinBigCell curWidget = null!;
    [Part] private NormalWidgetAttribute normalAttibute = null!;

    /// <summary>The record on show; the player's own where she has one.</summary>
    public ProtoWidget? pw { get; private set; }

    private bool IsHers => DataCenter.Data.Widgets.ContainsKey(pw?.Id ?? "");

    public void ShowAsWon(bool won) => effect.Active = won;

    public override void RefreshData(object? data)
    {
        var (piece, canBeLocked) = data is EquipTipsPage.InitData init ? (init.Piece, init.CanBeLocked) : (data, true);
        pw = piece switch
        {
            int row => new ProtoWidget { WidgetConfigId = row, QualityType = WidgetQualityType.R, UseLevel = 1 },
            string id => DataCenter.Data.Widgets.GetValueOrDefault(id),
            ProtoWidget record => DataCenter.Data.Widgets.GetValueOrDefault(record.Id, record),
            _ => null,
        };
        btn_lock.Node.Active = canBeLocked && IsHers;
        sources.Text = !IsHers && pw is not null ? WaysToGet.Told(pw.WidgetConfigId) : "";
        Show();
        if (pw is { Level: < 1 })
            curWidget.ShowUnknown(DataTools.GetLanguageString(UnknownText));
    }

    protected override void OnCreate()
    {
        btn_close.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);
        btn_lock.OnSwitch = _ => Run(SwitchLock());
    }

    private void Show()
    {
        if (pw is null)
            return;
        var row = curWidget.Refresh(pw);
        title.Text = (effect.Active ? DataTools.GetLanguageString(WonText) : "") + row?.Name;
        normalAttibute.RefreshAttribute(pw, DataCenter.Data.WidgetGroup.GetValueOrDefault(pw.WidgetGroupId));
        btn_lock_Text.TextId = pw.Locked ? UnlockText : LockText;
    }

    private IEnumerator<Wait> SwitchLock()
    {
        yield return ServerManager.WidgetLock(pw!.Id, !pw.Locked);
        pw = DataCenter.Data.Widgets.GetValueOrDefault(pw.Id, pw);
        Show();
        ((EquipTipsPage)page!).LockSwitched?.Invoke(pw);
    }
}
