/*
 * Builds the gallery's samples of pointer input, from long presses and swipes to panning a camera.
 * Each entry pairs a widget or gesture reader with a setup lambda that wires it to the Showcase.
 * Single happenings go through Report, while positions are polled through Watch, which rewrites
 * the read-out in every late step and would wipe a report at once; so no entry here uses both. The
 * two DragTools entries also use Watch as their frame loop.
 */
namespace Tideward.Debugging;

/// <summary>The widgets of the gallery that read the pointer.</summary>
internal static class GestureExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<DragButton>("Held for a moment, it lifts and follows the pointer within its card.", (button, show) =>
        {
            button.InitDrag(longPressDelay: 0.3f);
            show.Watch(() => $"at {button.Box.At.X:0}, {button.Box.At.Y:0}, scale {button.Node.LocalScale.X:0.#}");
        }),
        Exhibit.Of<DragBtn>("Tells a click from a press that is pulled off it.", (button, show) =>
        {
            button.OnClickGo = _ => show.Report("clicked");
            button.OnDrag = _ => show.Report("pulled off");
        }),
        Exhibit.Of<DragScroll>("A swipe of a tenth of the screen is one step; a press that stays in its place is a tap.", (area, show) =>
        {
            area.action = toRight => show.Report(toRight ? "swiped right" : "swiped left");
            area.action_y = upwards => show.Report(upwards ? "swiped up" : "swiped down");
            area.clickAction = () => show.Report("tapped");
        }),
        new(nameof(DragTools), "Taps, drags and the wheel, as a page reads them for the scene behind it.", show =>
        {
            var tile = show.Part<Box>("Tile");
            // Drags arrive in screen pixels, but the tile is placed in canvas units, hence the
            // division: at 2 pixels per unit, a drag of 30 pixels moves it by 15. Scale ratios
            // multiply, so two steps of 1.1 give 1.21.
            var gestures = new DragTools
            {
                dragOnUI = true,
                onDragMove = (from, to) => tile.At += (to - from) / tile.Canvas!.PixelsPerUnit,
                onDragScale = ratio => tile.Size *= ratio,
            };
            show.Watch(() =>
            {
                // Nothing else in this setup drives the reader, so replacing this Watch would stop
                // the gestures. Updating first lets the text show this frame's place.
                gestures.Update();
                return $"at {tile.At.X:0}, {tile.At.Y:0}, {tile.Width:0} wide";
            });
        }),
        new(nameof(Drag), "Pans and zooms a camera over its map, and keeps it within a box.", show =>
        {
            var map = Game.Load<Template>("SampleMap")!.Spawn();
            var camera = map.GetBelow<Camera>()!;
            // The camera draws into the borrowed texture and the picture shows that same texture.
            // Its size is taken from the screen once, when the sample is set up.
            show.Part<RawImage>("Picture").Texture = camera.Target = RenderTexture.Borrow(Screen.Width, Screen.Height);
            // The handler is bound to the texture held now, even if the camera's target changes
            // later. Closed runs its handlers in the order they were added, so the texture goes
            // back before the map is destroyed.
            show.Closed += camera.Target.GiveBack;
            show.Closed += map.Destroy;

            // By itself it would ignore everything that happens on a page, and the gallery is one.
            var drag = new Drag(camera, z: 10, new Bounds(camera.Node.Position, new(8, 0, 0)), allowScale: true, global: false);
            var gestures = new DragTools
            {
                dragOnUI = true,
                onDragMove = (from, to) => drag.MoveCameraByDrag(from, to),
                onDragScale = ratio => drag.ScaleCameraByDrag(Input.Pointer, ratio),
            };
            show.Watch(() =>
            {
                gestures.Update();
                return $"at {camera.Node.Position.X:0}, {camera.HalfHeight * 2:0} high";
            });
        }),
        Exhibit.Of<DrawByMouse>("Sails along a line drawn from it: faster over gold, slower over teal, never through a rock.",
            (boat, show) => show.Watch(() => boat.Moving ? "sailing" : $"at {boat.Node.Get<Box>()!.At.X:0}")),
        Exhibit.Of<BattleTestUI>("A mark to be put in its place by hand.", (mark, show) => show.Watch(() => mark.Place)),
        Exhibit.Of<EventTriggerListener>("Hands the pointer's doings on any element to plain handlers.", (listener, show) =>
        {
            listener.onDown = _ => show.Report("down");
            listener.onClick = _ => show.Report("clicked");
            listener.BeginDrag = _ => show.Report("drag began");
            listener.EndDrag = _ => show.Report("drag ended");
        }),
        Exhibit.Of<UIFullScreenHit>("Hears a tap anywhere on the screen. A drag is none.", (anywhere, show) =>
        {
            // The count lives in the closure, so it starts from zero whenever the sample is set
            // up.
            var taps = 0;
            anywhere.action = () => show.Report($"taps: {++taps}");
        }),
    ];
}
