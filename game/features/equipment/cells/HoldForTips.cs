namespace Tideward.Features.Equipment;

/// <summary>The cell beside it explains its piece when it is held, and then is not clicked by the release.</summary>
public sealed class HoldForTips : Component
{
    /// <summary>A slow hand's click takes a third of a second.</summary>
    private const float HoldSeconds = 0.5f;

    [Part(".")] private Button button = null!;

    private float held;

    private ProtoWidget? Piece => Node.Get<GarageEquipWinCell>()?.pw ?? Node.Get<BackPackCell>()?.pw;

    protected override void OnStep()
    {
        if (!button.IsDown)
        {
            held = 0;
            return;
        }

        var before = held;
        held += Clock.RealDelta;
        if (before >= HoldSeconds || held < HoldSeconds || Piece is not { WidgetConfigId: > 0 } piece)
            return;
        button.isClicked = true;
        OLUIPage.ShowPage<EquipTipsPage>(new EquipTipsPage.InitData(piece, CanBeLocked: false));
    }
}
