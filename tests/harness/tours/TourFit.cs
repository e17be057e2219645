namespace Tideward.Harness.Tours;

/// <summary>What the step "fits" asks: whether a player can read what the screen shows, and press what she sees.</summary>
internal sealed class TourFit
{
    /// <summary>A reader notices a short message, and reads its signs.</summary>
    private const float SecondsToNotice = 0.4f, SecondsPerSign = 0.1f;

    /// <summary>Of a message that can be read.</summary>
    private const float Alpha = 0.5f;

    /// <summary>How high a head is above its eyes, and half as wide, in the pixels of a pilot's drawing.</summary>
    private const float Crown = 135, Temple = 60;

    private string words = "";
    private float seconds;
    private bool hasPressed;
    private string? unread;

    public string? Fault() => CutOff() ?? Overlapped() ?? DeadClick() ?? HiddenHead() ?? unread;

    /// <summary>In each frame. A message may give way to what the player does next.</summary>
    public void Watch()
    {
        var message = OLUIRoot.Instance?.guiScreenRoot.GetBelow<ShowFloatWords>();
        var shown = message?.Node.Get<Group>()!.Alpha >= Alpha ? message!.lbl_text.PlainText : "";
        if (shown != words)
        {
            if (!hasPressed && seconds < SecondsToNotice + SecondsPerSign * words.Length && words.Length > 0)
                unread ??= $"nobody can read \"{words}\" in {seconds:0.0} s";
            (words, seconds, hasPressed) = (shown, 0, false);
        }

        seconds += TourClock.FrameSeconds;
        hasPressed |= Input.AnyWentDown;
    }

    private static string? CutOff() =>
        string.Join(", ", ScreenQuery.CutOff()) is [_, ..] nodes ? $"cut off: {nodes}"
        : string.Join(", ", TextsInMargin()) is [_, ..] texts ? $"in the margin: {texts}"
        : null;

    private static IEnumerable<Node> TextsInMargin() =>
        from label in ScreenQuery.Graphics().OfType<Label>()
        where label is { LetterCount: > 0, Box.Canvas: { InWorld: false } }
        let rect = ScreenQuery.VisibleRect(label.Box)
        let margin = StrangeScreenConfig.MarginOf(isInBattle: false) * label.Box.Canvas!.PixelsPerUnit - 1
        where rect.X < margin || rect.XMax > Screen.Width - margin
        select label.Node;

    /// <summary>What happens in the scene of a page goes on behind its controls.</summary>
    private static string? Overlapped() => string.Join(", ",
        from page in OLUIPage.allPages
        where page.isActive()
        from each in ScreenQuery.Overlapped(page.gameObject!)
        where page.gameObject!.Find("Backdrop") is not { } scene || !each.Node.IsWithin(scene)
        select $"{each.Node} below {each.By}") is [_, ..] pairs ? $"partly covered: {pairs}" : null;

    /// <summary>What a pilot says hangs above her, not on her hair.</summary>
    private static string? HiddenHead() => string.Join(", ",
        from pilot in ScreenQuery.Graphics().Select(graphic => graphic.Node.Get<PilotPicture>()).OfType<PilotPicture>()
        let eyes = pilot.Face.Get<Box>()!.ScreenRect.Center
        let scale = pilot.Face.LocalScale.X * pilot.Face.Get<Box>()!.Canvas!.PixelsPerUnit
        let head = new Rect(eyes.X - Temple * scale, eyes.Y, 2 * Temple * scale, Crown * scale)
        from tail in ScreenQuery.Graphics().OfType<Image>()
        where tail.Sprite?.Name == "ui_tail" && tail.Box.Canvas == pilot.Face.Get<Box>()!.Canvas
        let words = tail.Node.Parent!
        where ScreenQuery.VisibleRect(words.Get<Box>()!).Overlaps(head)
        select $"{words} on {pilot.Node}") is [_, ..] pairs ? $"a head is covered: {pairs}" : null;

    /// <summary>A button without an action takes the click from the one on which it lies.</summary>
    private static string? DeadClick() => string.Join(", ",
        from page in OLUIPage.allPages
        where page.isActive()
        from box in ScreenQuery.Controls()
        where box.Node.IsWithin(page.gameObject!) && IsIdle(box.Node)
        let behind = BehindOf(box)
        where behind is { IsUsable: true, OnClick: not null } && behind.Node.IsWithin(page.gameObject!)
        select $"{box.Node} on {behind.Node}") is [_, ..] pairs ? $"clicks fall dead: {pairs}" : null;

    private static bool IsIdle(Node node) =>
        node.Get<Button>() is { OnClick: null, OnClickGo: null, OnClickDown: null, OnClickUp: null } button
        && button.GetType() == typeof(Button) && node.GetAll<IPressHandler>().Length + node.GetAll<IClickHandler>().Length == 2;

    /// <summary>What would take a click on the middle of the control if that weren't there.</summary>
    private static Button? BehindOf(Box control)
    {
        List<Graphic> hits = [];
        HitTest.All(ScreenQuery.VisibleRect(control).Center, hits);
        var takers = hits.ConvertAll(hit => (hit.Node.GetAbove<IClickHandler>() as Component)?.Node);
        return takers is [var first, ..] && first == control.Node
            ? takers.Find(taker => taker != control.Node)?.Get<Button>()
            : null;
    }
}
