/*
 * Describes the gallery's small effects, such as flights, waiting wheels, spins and fades. Entries
 * made with Exhibit.Of hand the first widget of that type to their delegate, while those made with
 * new get only the showcase and find parts by name or call static helpers. Effects that run by
 * themselves have no delegate. Others offer buttons that start or stop them, and watches that show
 * their state as text.
 */
namespace Tideward.Debugging;

/// <summary>The small effects of the gallery.</summary>
internal static class EffectExhibits
{
    public static Exhibit[] All =>
    [
        new(nameof(AwardBulletEffect), "Flies from where something was gained to where it is kept.", show =>
            show.Offer("Fly", () => AwardBulletEffect.Create(
                show.Part<Box>("Gained"), show.Part<Box>("Kept"), () => show.Report("arrived"), lockInput: true))),
        new(nameof(ShowFloatWords), "A short message that needs no answer.", show =>
        {
            show.Offer("Plain", () => UGUITools.ShowFloatWords("燃料不足"));
            show.Offer("Rising", () => UGUITools.ShowFloatWords("好感 +5", Palette.Buoy, WordType.上升));
        }),
        Exhibit.Of<ScreenMoveManage>("How fast each layer of a scenery slides by; Q gives them their own speeds back.", (scenery, show) =>
            show.Watch(() => string.Join("  ", scenery.Speeds.Select(speed => $"{speed:0.00}")))),
        new(nameof(TouchEffects), "Every press is answered with a ripple, and followed by a glow."),
        new(nameof(GUIScreenManagerShow), "Holds input off while the game waits for the server; here, for two seconds.", show =>
            show.Offer("Wait", () =>
            {
                // The indicator is closed by a delayed call on the game, not by a second button,
                // since input is held off while it shows.
                GUIScreenManagerShow.LoadingWaitUI();
                Game.instance.CallDelayEvent(2, GUIScreenManagerShow.CloseLoadingUI);
            })),
        Exhibit.Of<SmalLoading>("The wheel of the waiting indicator.", (wheel, show) =>
        {
            show.Offer("Play", () => wheel.Play(speed: 2));
            show.Offer("Stop", wheel.Stop);
            show.Offer("RePlay", wheel.RePlay);
            // Reads the speed from the state machine itself, so that the text shows what Play,
            // Stop and RePlay really did to it.
            show.Watch(() => $"speed {wheel.Node.Get<StateMachine>()!.Speed}");
        }),
        Exhibit.Of<UGUIRotation>("Spins its node."),
        Exhibit.Of<UGUIBreath>("Lets its box swell and sink a little."),
        Exhibit.Of<UGUIShake>("Lets its node wobble about a point."),
        Exhibit.Of<UGUITransformEvent>("Brings one of two elements to the front.", (stack, show) =>
        {
            show.Offer("First", stack.SetTransform1);
            show.Offer("Second", stack.SetTransform2);
            // The last child counts as the front one, so its name tells which element was raised.
            show.Watch(() => $"{stack.Node.Children[^1].Name} in front");
        }),
        Exhibit.Of<UIEffectLifeTimer>("Hides an effect when its second is over, once."),
        Exhibit.Of<UIAnimatorEvent>("Its clip waits half way for a press, and hides it at the end.", (events, show) =>
        {
            // Whatever text the clip's event passes goes straight to the report line, while hiding
            // passes none and needs a text of its own.
            events.action = show.Report;
            events.hideAction = () => show.Report("hidden");
        }),
        new("SceneryParts",
            "What moves scenery by itself: water, a sheet of frames, a ring and its glow, a lattice, a gust, a whim.", show =>
        {
            show.Chequer(show.Part<MeshDrawer>("Water"));
            show.Chequer(show.Part<MeshDrawer>("Sheet"));
            // Sparks is looked up once, while the sample is filled; each press then calls Play on
            // that same object.
            show.Offer("Burst", show.Part<MeshPartical>("Sparks").Play);
        }),
        Exhibit.Of<CombatConfirmGuide>("A circle closes in on a point of the screen.", (circle, show) =>
        {
            // Aims a third of the way across and half way along the height. The float divisors
            // keep fractions: a width of 1000 gives 333.3.
            show.Offer("Aim", () => circle.StartCombatConfirmGuide(Screen.Width / 3f, Screen.Height / 2f));
            show.Watch(() => circle.working ? "closing in" : "there");
        }),
        Exhibit.Of<TextureAlphaManage2D>("Pulses along a curve, or in steps with a rest at each end."),
        Exhibit.Of<TextureAlphaUpdateManage>("Waits, fades out and is gone."),
        Exhibit.Of<ColorFollow>("The anchor takes the tint of the tile.", (follower, show) =>
            show.Offer("Tint", () => follower.target!.Tint = Palette.Coral)),
    ];
}
