/*
 * Builds the gallery's samples of transitions between pages, scenes and contents. ChangeScenery
 * swaps the picture, and a transition has to call or wait for it at the moment its cover allows.
 * Some covers are spawned or switched outside the sample's own node, so the photo and the static
 * blur setting are cleaned up through Closed. Tear serves the two glitch effects, which change no
 * scenery.
 */
namespace Tideward.Debugging;

/// <summary>The ways in the gallery from one picture to the next.</summary>
internal static class TransitionExhibits
{
    public static Exhibit[] All =>
    [
        new(nameof(HidingTransition), "Between pages: the old picture is frozen, blurred and faded out.", show =>
        {
            // The entries here call Create again and again and rely on it handing back the same
            // root: one below starts an animation on one call's result and ends it on another's.
            var cover = OLUIRoot.Create().hidingTransition;
            show.Offer("Cover", () => show.Run(Pass()));
            show.Watch(() => cover.isRunning ? "covered" : "clear");

            IEnumerator<Wait> Pass()
            {
                // The routine stops here until the wait for StartAnim is over, and only then goes
                // on to change the scenery.
                yield return Wait.For(cover.StartAnim(stopAtStart: false));
                ChangeScenery(show);
            }
        }),
        new(nameof(OLUITransitionAnimator), "The black screen, which stays until the next page is there.", show =>
            show.Offer("Cover", () => OLUIRoot.Create().PlayAnimation(UIPageAnimType.BlackScreen, () =>
            {
                ChangeScenery(show);
                // The black screen stays until AnimationEnd is called, so the delay of 0.5 plays
                // the part of a page that takes time to load.
                Game.instance.CallDelayEvent(0.5f, OLUIRoot.Create().AnimationEnd);
            }))),
        new(nameof(BlackTransition), "Between scenes: through black, or from a frozen picture.", show =>
        {
            show.Offer("Black", () => Cover(type: 0));
            show.Offer("Frozen", () => Cover(type: 1));

            void Cover(int type)
            {
                // Each press spawns a new cover. Its type and callbacks are set straight after,
                // before control goes back to the frame loop.
                var cover = Game.Load<Template>(nameof(BlackTransition))!.Spawn<BlackTransition>();
                cover.type = type;
                cover.action = () => ChangeScenery(show);
                cover.endAction = () => show.Report($"type {type} ended");
            }
        }),
        new(nameof(GrabRawImage), "For a page that changes its content: the old picture dissolves, sharp or blurred.", show =>
        {
            var photo = Game.Load<Template>("SampleGrab")!.Spawn<GrabRawImage>(OLUIRoot.Create().fixedRoot);
            photo.grabCamera = OLUIRoot.Create().fixedCamera;
            // The photo hangs below the fixed root and not below the sample, so it would stay
            // behind if it were not destroyed on closing.
            show.Closed += photo.Node.Destroy;
            show.Offer("Sharp", () => Dissolve(blur: false));
            show.Offer("Blurred", () => Dissolve(blur: true));

            // The first callback changes the content behind the grabbed picture, and the second
            // reports the end. One photo serves both buttons.
            void Dissolve(bool blur) =>
                photo.StartGrabPhoto(blur, time: 1, () => ChangeScenery(show), () => show.Report(blur ? "blurred" : "sharp"));
        }),
        Exhibit.Of<UIGlitchTransition>("A bad signal on an image, which clears within a second.", Tear),
        Exhibit.Of<GlitchTransition>("The same on everything that is drawn below a node of a scene.", Tear),
        new(nameof(FrostedGlassPanel), "Behind every pop-up, unless the player has switched it off.", show =>
        {
            // The switch is static and belongs to the player's settings, so the value found is
            // kept and restored on closing.
            var setting = CameraBlurGrab.staticEnabled;
            show.Closed += () => CameraBlurGrab.staticEnabled = setting;
            show.Offer("Frosted", () => Open(frosted: true));
            show.Offer("Clear", () => Open(frosted: false));

            static void Open(bool frosted)
            {
                // Set before the pop-up is opened, so that it opens with the chosen background.
                CameraBlurGrab.staticEnabled = frosted;
                UGUITools.Tell(Exhibit.Story);
            }
        }),
    ];

    private static void ChangeScenery(Showcase show)
    {
        var vista = show.Node.GetBelow<Vista>()!;
        // Toggles between two biomes. Any other starting value leads to the swamp first.
        vista.Biome = vista.Biome == "swamp" ? "wasteland" : "swamp";
    }

    /// <summary>
    /// Takes the common Glitch type, so one setup fits the effect on an image and the one on a
    /// scene's node.
    /// </summary>
    private static void Tear(Glitch glitch, Showcase show)
    {
        show.Offer("Play", glitch.Play);
        show.Watch(() => glitch.isRuning ? "torn" : "whole");
    }
}
