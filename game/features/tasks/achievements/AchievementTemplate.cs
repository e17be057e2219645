/*
 * Draws one achievement as a hanging card. Refresh sets the parts from the view it is given, so a
 * cell can be reused for another achievement, and the button hands that same view back to the
 * caller. It also stores the phase from which OnStep works out the swing in each step.
 */
namespace Tideward.Features.Tasks;

/// <summary>A card that hangs from its knot. Small knots above it are the steps that are done.</summary>
public sealed class AchievementTemplate : Component
{
    private const int TakenText = 10021221, UnfinishedText = 10021222;
    private const float Sway = 0.9f, SwaySeconds = 5;

    private static readonly Color[] Colours =
        [Color.FromHex(0xF2A25C), Palette.Glass, Color.FromHex(0x9FC6E8), Color.FromHex(0xE9A0B4)];

    private static readonly Color Paper = Palette.Foam, ReadyPaper = Color.FromHex(0xFFF0C4);
    private static readonly Color TakenPaper = Color.FromHex(0xDDE0D6);

    [Part] private Image card = null!, head = null!, iconImage = null!;
    [Part] private Node hanging = null!, halo = null!, ring = null!, point = null!, awards = null!;
    [Part] private Node[] tied = [];
    [Part] private Label nameText = null!, descriptionText = null!, percentText = null!, pointText = null!, stateText = null!;
    [Part] private Meter slider = null!;
    [Part("slider/Fill")] private Image fill = null!;
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Button receiveButton = null!;

    /// <summary>
    /// Shifts the sine of the sway, in radians. It comes from the group number, so that cards of
    /// different groups do not swing as one.
    /// </summary>
    private float phase;

    public void Refresh(AchievementDataView knot, Action<AchievementDataView> receive)
    {
        var (row, isReady, isTaken) = (knot.Row, knot.State == RewardGetState.Completed, knot.State == RewardGetState.Received);
        phase = row.AchieveGroup;
        card.Color = isReady ? ReadyPaper : isTaken ? TakenPaper : Paper;
        // Event achievements have the negated task id as their group, and a negative remainder
        // would be no valid index. Group -6 gives 6 % 4 = 2, the third colour.
        head.Color = Colours[Math.Abs(row.AchieveGroup) % Colours.Length];
        halo.Active = ring.Active = isReady;
        // The row is the step under way, so it counts as done only once its reward is taken: at
        // step 3 two small knots show, and three after the claim.
        foreach (var (step, small) in tied.Index())
            small.Active = step < (isTaken ? row.AchieveArray : row.AchieveArray - 1);

        iconImage.Sprite = Game.Load<Sprite>(row.Icon);
        (nameText.Text, descriptionText.Text) = (row.Name, string.Format(row.Desc, row.CompleteCount));
        slider.Value = knot.Progress;
        fill.Sprite = Game.Load<Sprite>(knot.State == RewardGetState.Uncompleted ? "ui_bar_glass" : "ui_bar_hp");
        // The cast cuts off the fraction, so 199 of 200 reads 99% and not 100%.
        percentText.Text = $"{(int)(knot.Progress * 100)}%";
        // Event achievements carry an award table of zeros, which hides the points here.
        point.Active = pointText.Node.Active = row.Award[0, 1] > 0;
        pointText.Text = $"+{row.Award[0, 1]}";
        BackPackCell.Fill(awards, backPackCell, knot.Reward, isTaken);
        receiveButton.Node.Active = isReady;
        receiveButton.OnClick = _ => receive(knot);
        stateText.Node.Active = !isReady;
        stateText.TextId = isTaken ? TakenText : UnfinishedText;
    }

    /// <summary>There is always some wind.</summary>
    protected override void OnStep() =>
        hanging.LocalAngles = new Vector3(0, 0, Sway * MathF.Sin(Clock.RealTimeWithin(SwaySeconds) * MathF.Tau / SwaySeconds + phase));
}
