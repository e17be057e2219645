/*
 * Shows whether a block of the chart is open and how its level compares with the player's. IsOpen
 * switches clouds and padlock at once, while LiftClouds animates the clouds and sets IsOpen at its
 * end. KeepClear only changes the plate's alpha, so it does not disturb ChapterMapObj, which
 * switches the plate itself on and off.
 */
namespace Tideward.Features.Chapters;

/// <summary>A part of an area's chart with its name plate. It lies under clouds until it is opened.</summary>
public sealed class ChartBlock : Component
{
    private const float LiftSeconds = 1;

    private static readonly Color Outgrown = Color.FromHex(0x8E97AB);
    private static readonly Color Fitting = Color.FromHex(0x3C9AD9);
    private static readonly Color TooHard = Palette.Alarm;

    [Part] private Group clouds = null!;
    [Part] private Image lamp = null!;
    [Part] private Label blockName = null!;
    [Part] private Node padlock = null!;
    [Part("plate")] private Group plateGroup = null!;

    [Part] public Node plate { get; private set; } = null!;

    /// <summary>Where on the chart its clouds lie.</summary>
    public Vector2 Place => clouds.Box.At;

    public bool IsOpen
    {
        // Alpha and swell go back to 1 because LiftClouds leaves them at 0 and 1.5, and clouds
        // shown again would be invisible.
        set => (clouds.Node.Active, padlock.Active, clouds.Alpha, clouds.Box.Swell) = (!value, !value, 1, 1);
    }

    public void KeepClear(ChartClearance clearance) => plateGroup.Alpha = clearance.AlphaBeside(plateGroup.Box.ScreenRect);

    public void Refresh(AreaBlockData block)
    {
        var level = block.GetLevel();
        blockName.Text = block.Name;
        // The player's level is tested first. At player level 30 and a low stage level of 25, 31
        // is TooHard, 26 to 30 are Fitting, and 25 is Outgrown.
        lamp.Color = level > DataCenter.Data.User.Level ? TooHard : level > DataTools.GetLowStageLevel() ? Fitting : Outgrown;
    }

    public void LiftClouds() => Tween.Over(LiftSeconds, share => (clouds.Alpha, clouds.Box.Swell) = (1 - share, 1 + share / 2))
        .On(this).Eased(Ease.InQuad).OnComplete(() => IsOpen = true);
}
