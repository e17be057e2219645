namespace Tideward.Features.Items;

/// <summary>The piece on the hook: its card, its attributes, its lock, and the way to the dismantlers.</summary>
public sealed class PieceDetails : Component
{
    private const int LockText = 10010395, UnlockText = 10021201;

    [Part] public Button btn_guanli_equip = null!, btn_lock = null!, btn_huoqu = null!;
    [Part] private HangingThing hook = null!;
    [Part(".")] private GarageEquipWinBigCell card = null!;
    [Part] private NormalWidgetAttribute normalWidgetAttribute = null!;

    public void Show(ProtoWidget piece, bool swings)
    {
        card.Refresh(piece);
        normalWidgetAttribute.RefreshAttribute(piece);
        btn_lock.Node.Require<Label>("Text").TextId = piece.Locked ? UnlockText : LockText;
        btn_guanli_equip.Interactable = !piece.Locked;
        if (swings)
            hook.Hang();
    }
}
