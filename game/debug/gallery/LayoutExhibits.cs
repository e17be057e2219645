/*
 * Builds the gallery's samples of widgets that place, size or follow other boxes. The buttons made
 * by Offer disturb a layout, and Watch then reads the resulting size or position back in every
 * frame, so the effect can be checked in numbers. Most widgets react by themselves, but
 * WidthExpand and UIAutoLocation are told to recompute by the code here.
 */
namespace Tideward.Debugging;

/// <summary>The widgets of the gallery that place and size others.</summary>
internal static class LayoutExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<RectScaler>("Keeps a shape, and leaves the rest of its room to a sibling.", (square, show) =>
        {
            // Each press halves the current height, so 400 becomes 200 and then 100.
            show.Offer("Flatten", () => show.Part<Box>("Room").Height /= 2);
            show.Watch(() => $"{square.Box.Rect.Width:0} by {square.Box.Rect.Height:0}");
        }),
        Exhibit.Of<UIRectLayout>("The frame keeps clear of a notch; its backdrop reaches the edge again.", (safe, show) =>
        {
            // The offset is static and outlives the sample, so the value found here is kept and
            // put back on closing.
            var own = StrangeScreenConfig.BorderOffseX;
            show.Closed += () => StrangeScreenConfig.BorderOffseX = own;
            show.Offer("Notch", () => StrangeScreenConfig.BorderOffseX = 48);
            show.Watch(() => $"{safe.Box.Rect.Width:0} wide");
        }),
        Exhibit.Of<WidthExpand>("Sizes a box after its content.", (plate, show) => show.Offer("Lengthen", () =>
        {
            show.Part<Label>("Words").Text = "字變長，底也跟著變長";
            // Has to follow the new text, because the plate is measured from its content.
            plate.Expand();
        })),
        Exhibit.Of<UISync>("The anchor, elsewhere in the tree, shares the tile's place, fading and life.", (leader, show) =>
        {
            show.Offer("Move", () => leader.Node.Get<Box>()!.At += new Vector2(200, 0));
            show.Offer("Fade", () => leader.Node.Get<Group>()!.Alpha = 0.4f);
            show.Offer("Hide", () => leader.Node.Active = false);
            // Reads the target and not the leader that the buttons change, so the read-out proves
            // that the change was carried over.
            show.Watch(() => leader.target.Active ? $"at {leader.target.LocalPosition.X:0}" : "hidden");
        }),
        Exhibit.Of<UISetter>("Under a new parent it takes the middle, behind the others.", (mover, show) =>
            show.Offer("Move", () => mover.Node.SetParent(show.Part<Box>("Dock").Node))),
        Exhibit.Of<UIAutoLocation>("The panel gives way to the marker, and stays within the card.", (placer, show) =>
        {
            // The pointer's place is turned from screen coordinates into the clamping box's own
            // before the marker takes it.
            EventTriggerListener.Get(placer.colliderRectTransform.Node).Drag = pointer =>
                placer.colliderRectTransform.At = placer.clampRectTransform.ScreenToLocal(pointer.Position);
            show.Watch(() =>
            {
                // Recomputed in every frame, as the marker may have been dragged since the last
                // one, and before the panel's place is read.
                placer.Recaculate();
                return $"panel at {placer.FlowRectTransform.At.X:0}, {placer.FlowRectTransform.At.Y:0}";
            });
        }),
        Exhibit.Of<PrefabLoader>("Builds a template as its only child.", (loader, show) =>
        {
            show.Offer("Load", loader.Load);
            show.Watch(() => $"children: {loader.Node.Children.Count}");
        }),
        Exhibit.Of<SizeChecker>("Stretches the sprites beside it to the size of its own.", (checker, show) =>
            show.Offer("SetSize", checker.SetSize)),
        Exhibit.Of<ChangeMeshRender>("Brings a sprite of a scene to the front: the left star has none."),
    ];
}
