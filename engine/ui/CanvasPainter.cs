/*
 * Paints one canvas in tree order, passing rectangle, alpha, clip, swell and mask shading down the
 * tree in a State. The public Paint gathers what the canvas's ancestors impose through StateBelow,
 * then Paint and PaintParts call each other down the nodes. On each node Enter comes first, then
 * the node's own graphics, then Narrow, then the children. State is passed by value, so a branch
 * cannot alter that of its siblings. The batcher is shared by all steps, so its target, opacity
 * and clip are put back after use.
 */
using Tideward.Engine.Animation;

namespace Tideward.Engine.UI;

/// <summary>
/// One drawing of a canvas: walks its tree and hands each graphic to the batcher, faded and clipped by what is above it.
/// </summary>
internal readonly struct CanvasPainter(Canvas canvas, Batcher batcher)
{
    /// <summary>
    /// Compared with the product of all group alphas so far: two nested groups at 0.04 give 0.0016,
    /// which is below this 0.00195, so the branch is skipped.
    /// </summary>
    private const float Invisible = 1 / 512f;

    /// <summary>Units that rims and shadows may reach past their box.</summary>
    private const float Overhang = 16;

    private readonly float pixelsPerUnit = canvas.PixelsPerUnit;
    private readonly bool snaps = !canvas.Root.InWorld;
    private readonly Matrix4x4 viewProjection = batcher.Camera!.View * batcher.Camera.Projection;
    /// <summary>
    /// Read once, so PixelOf keeps measuring by the target's viewport while PaintAsOne switches the
    /// batcher to another.
    /// </summary>
    private readonly Rect viewport = new(batcher.Viewport.X, batcher.Viewport.Y, batcher.Viewport.Width, batcher.Viewport.Height);

    public void Paint()
    {
        Paint(canvas.Node, StateBelow(canvas.Node.Parent));
        Clip(null);
    }

    /// <summary>
    /// Recurses to the top first and applies the nodes on the way back down, because each box's
    /// rectangle depends on the one above it.
    /// </summary>
    private State StateBelow(Node? node)
    {
        if (node is null)
            return new State(default, 1, null, null);
        var state = StateBelow(node.Parent);
        Enter(node, ref state);
        Narrow(node, ref state);
        return state;
    }

    private void Paint(Node node, State state)
    {
        var group = Enter(node, ref state);
        if (state.Alpha < Invisible || state.Clip is { IsEmpty: true })
        {
            // A group that has faded out or is clipped away must rehearse again before it is next
            // shown.
            group?.HasCome = false;
            return;
        }

        // Inside a rehearsal nested groups don't start their own, as the outer one already covers
        // their parts. A group that passes is painted for real straight away; one that fails is
        // left out of this frame.
        if (group is { HasCome: false } && !state.Rehearses && !Rehearse(group, state))
            return;

        if (state.Alpha < 1 && group is { FadesAsOne: true } && !state.Rehearses)
            PaintAsOne(group, state);
        else
            PaintParts(node, state);
    }

    /// <summary>Finds out whether all pictures of the group have arrived, by painting it unseen.</summary>
    private bool Rehearse(Group group, in State state)
    {
        var start = batcher.Mark();
        PaintParts(group.Node, state with { Rehearses = true });
        group.HasCome = batcher.TakeBack(start);
        if (!group.HasCome)
            group.Node.Get<StateMachine>()?.HoldFrame();
        return group.HasCome;
    }

    /// <summary>
    /// Paints the group opaque into a borrowed texture and blends that once. Drawn singly at alpha
    /// 0.5, overlapping parts would show through each other.
    /// </summary>
    private void PaintAsOne(Group group, in State state)
    {
        var (target, view) = (batcher.Target, batcher.Viewport);
        var whole = PixelArea.Whole(target);
        var part = group.Reach is { } reach ? PixelsAround(group.Node, state, reach, whole) : whole;
        if (part.Width <= 0 || part.Height <= 0)
            return;
        var picture = RenderTexture.Borrow(whole.Width, whole.Height);
        batcher.Begin(picture, viewProjection, part);
        batcher.Clear(Color.Clear);
        // The part served as viewport for the clear only. With the full view back, everything
        // lands on the same pixels as on the target, which the blit in place relies on.
        batcher.Begin(picture, viewProjection, view);
        PaintParts(group.Node, state with { Alpha = 1 });

        batcher.Begin(target, viewProjection, view);
        batcher.Opacity = state.Alpha;
        batcher.Blit(picture, target, Material.Default, area: part, inPlace: true);
        batcher.Opacity = 1;
        picture.GiveBack();
    }

    private void PaintParts(Node node, State state)
    {
        foreach (var component in node.Components)
        {
            if (component is Graphic { IsRunning: true, Hidden: false } graphic)
            {
                Paint(graphic, state);
            }
            else if (component is Inlay { IsRunning: true } inlay)
            {
                Clip(state.Clip);
                inlay.Draw(batcher, state.Alpha);
            }
        }

        // Comes after the node's own graphics, so a mask cuts its children but not itself.
        Narrow(node, ref state);
        foreach (var child in node.ChildSpan)
        {
            // A nested canvas is skipped with all below it; its own painter recovers the inherited
            // state through StateBelow.
            if (child.ActiveInTree && child.Get<Canvas>() is null)
                Paint(child, state);
        }
    }

    /// <summary>
    /// Updates the state with the node's groups and boxes; a node without a box passes on its
    /// parent's rectangle. Of several running groups all alphas count, but the last is returned.
    /// </summary>
    private static Group? Enter(Node node, ref State state)
    {
        Group? entered = null;
        foreach (var component in node.Components)
        {
            if (component is Group { IsRunning: true } group)
                state.Alpha *= (entered = group).Alpha;
            if (component is not Box box)
                continue;
            state.Rect = box.RectIn(state.Rect);
            if (box.Swell == 1)
                continue;
            var swell = Matrix4x4.CreateScale(box.Swell, node.ToWorld(new Vector3(state.Rect.Center, 0)));
            // The inner swell is multiplied in first because its centre is a world point that no
            // outer swell has moved yet.
            state.Swell = swell * (state.Swell ?? Matrix4x4.Identity);
        }

        return entered;
    }

    private void Narrow(Node node, ref State state)
    {
        if (node.Get<Mask>() is not { IsRunning: true } mask)
            return;
        var opening = PixelsOf(mask.Opening(state.Rect), WorldOf(node, state));
        // Clips only ever shrink on the way down. The shading, by contrast, is replaced by the
        // innermost mask that has a material.
        state.Clip = state.Clip?.Intersect(opening) ?? opening;
        if (mask.Material is null)
            return;
        mask.TellShader(opening, pixelsPerUnit);
        state.Shading = mask;
    }

    private void Paint(Graphic graphic, in State state)
    {
        var world = WorldOf(graphic.Node, state);
        var reach = Rect.Between(state.Rect.Min - new Vector2(Overhang), state.Rect.Max + new Vector2(Overhang));
        if (state.Clip is { } clip && !clip.Overlaps(PixelsOf(reach, world)))
            return;

        if (snaps && graphic.SnapsToPixels)
        {
            var pixel = PixelOf(world.Translation);
            // The small addition makes positions just around a half round alike: 10.495 and 10.5
            // both go to 11. The shift is turned into canvas units, and below into world space by
            // the canvas's matrix.
            var shift = (Vector2.Round(pixel + new Vector2(0.01f)) - pixel) / pixelsPerUnit;
            world.Translation += Vector3.TransformNormal(new Vector3(shift, 0), canvas.Node.WorldMatrix);
        }

        var mesh = graphic.MeshFor(state.Rect, pixelsPerUnit);
        if (mesh.Indices.IsEmpty)
            return;
        Clip(state.Clip);
        // A graphic's own material takes precedence over the mask's, yet the mask's values are
        // passed along either way.
        batcher.Use(graphic.MainTexture, graphic.Material ?? state.Shading?.Material, state.Shading?.Values);
        mesh.Draw(batcher, world, graphic.Tint with { A = graphic.Tint.A * state.Alpha });
    }

    private static Matrix4x4 WorldOf(Node node, in State state) =>
        state.Swell is { } swell ? node.WorldMatrix * swell : node.WorldMatrix;

    private void Clip(Rect? clip)
    {
        PixelArea? area = null;
        if (clip is { } rect)
        {
            // Rounds the edges, not the size, so that clips sharing an edge meet on the same
            // pixel: 10.4 to 20.6 becomes 10 to 21, 11 pixels wide.
            var min = Vector2.Round(rect.Min);
            var max = Vector2.Round(rect.Max);
            area = new PixelArea((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y));
        }

        if (batcher.Clip != area)
            batcher.Clip = area;
    }

    private PixelArea PixelsAround(Node node, in State state, float reach, PixelArea whole)
    {
        var margin = new Vector2(reach);
        var around = PixelsOf(Rect.Between(state.Rect.Min - margin, state.Rect.Max + margin), WorldOf(node, state));
        var (x, y) = (Math.Max(0, (int)around.X), Math.Max(0, (int)around.Y));
        // Width or height turns out zero or negative when the group lies outside the target, and
        // PaintAsOne then stops: with XMax at -50, x is 0 and the width -50.
        return new(x, y, Math.Min(whole.Width, (int)around.XMax) - x, Math.Min(whole.Height, (int)around.YMax) - y);
    }

    private Vector2 PixelOf(Vector3 point)
    {
        var projected = Vector4.Transform(point, viewProjection);
        // Dividing by W gives -1 to 1 across the view: 0.5 in a viewport 800 wide that starts at 0
        // is 400 + 0.5 * 800 / 2 = 600.
        return viewport.Center + projected.AsVector2() / projected.W * viewport.Size / 2;
    }

    private Rect PixelsOf(Rect rect, in Matrix4x4 world)
    {
        var min = new Vector2(float.MaxValue);
        var max = new Vector2(float.MinValue);
        // All four corners are needed, since under rotation any of them may be the outermost; the
        // result is the upright rectangle around them.
        foreach (var corner in (ReadOnlySpan<Vector2>)[rect.Min, rect.Max, new(rect.X, rect.YMax), new(rect.XMax, rect.Y)])
        {
            var pixel = PixelOf(Vector3.Transform(new Vector3(corner, 0), world));
            min = Vector2.Min(min, pixel);
            max = Vector2.Max(max, pixel);
        }

        return Rect.Between(min, max);
    }

    /// <summary>What a node takes over from its ancestors.</summary>
    private record struct State(
        Rect Rect, float Alpha, Rect? Clip, Matrix4x4? Swell, Mask? Shading = null, bool Rehearses = false);
}
