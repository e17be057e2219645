namespace Tideward.Features.Story;

/// <summary>The bubbles of a scene: one for each place on the stage, and the box that floats where a node puts it.</summary>
public sealed class DialogBubbles : Component
{
    [Stored] private Template cloneBubbleTxt1 = null!, cloneBubbleTxt2 = null!;

    private readonly Dictionary<DialogRoleManage, Bubble> txtBoxList = [];
    private DialogTextBoxManager? floating;

    public DialogTextBoxManager GetBubbleText(DialogRoleManage drm, DialogRoleMessageAction dr)
    {
        var template = dr.textboxskin == DialogTextbox.textboxSkin.Sharp ? cloneBubbleTxt2 : cloneBubbleTxt1;
        if (!txtBoxList.TryGetValue(drm, out var bubble) || bubble.Template != template)
        {
            bubble?.Box.Node.Destroy();
            txtBoxList[drm] = bubble = new(template, template.Spawn<DialogTextBoxManager>(Node));
        }

        bubble.LiveCount = Math.Max(dr.liveCount, 0);
        bubble.Box.SetFollow(drm.textboxtarget, Vector2.Zero);
        bubble.Box.SetArrow(down: false, onRight: drm.IsOnRight);
        bubble.Box.Node.MoveToFront();
        return bubble.Box;
    }

    /// <param name="speaker">Where she stands in a staged scene. Without one, the box hangs at the node's own place.</param>
    public DialogTextBoxManager GetFloatingBox(DialogRoleMessageAction textbox, Node? speaker)
    {
        floating ??= cloneBubbleTxt1.Spawn<DialogTextBoxManager>(Node);
        floating.pointsAtTarget = speaker is not null && textbox.arrowPos.x == 0;
        floating.SetFollow(speaker ?? Node, new Vector2(textbox.pos.x, textbox.pos.y));
        floating.SetArrow(textbox.arrowDown, textbox.textboxskin != DialogTextbox.textboxSkin.Default, textbox.arrowPos);
        return floating;
    }

    /// <summary>A line has ended, whoever said it. The bubbles that have stayed long enough go.</summary>
    /// <param name="keep">The speaker, while she has more to say.</param>
    public void Age(DialogRoleManage? keep)
    {
        foreach (var (slot, bubble) in txtBoxList)
        {
            if (--bubble.LiveCount < 0 && slot != keep)
                bubble.Box.ScaleZero(immediately: false);
        }
    }

    private sealed record Bubble(Template Template, DialogTextBoxManager Box)
    {
        public int LiveCount { get; set; }
    }
}
