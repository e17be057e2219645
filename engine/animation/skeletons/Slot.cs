namespace Tideward.Engine.Animation;

/// <summary>A place on a bone that shows one of its attachments, or none. Slots are drawn in the rig's order.</summary>
public sealed class Slot
{
    private readonly RigSlot setup;

    internal Slot(RigSlot setup, Bone bone)
    {
        this.setup = setup;
        Bone = bone;
        Attachment = setup.Attachments.FirstOrDefault();
    }

    public string Name => setup.Name;

    public Bone Bone { get; }

    public Attachment? Attachment { get; set; }

    public float Alpha { get; set; } = 1;

    /// <summary>The box around the present attachment, in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            var (corner, across, up) = Span(Attachment?.Area ?? default);
            return new Bounds(corner + (across + up) / 2, Vector3.Abs(across) + Vector3.Abs(up));
        }
    }

    public Attachment? Find(ReadOnlySpan<char> name)
    {
        foreach (var attachment in setup.Attachments)
        {
            if (name.SequenceEqual(attachment.Name))
                return attachment;
        }

        return null;
    }

    internal PlacedPicture? Place()
    {
        if (Attachment is not { Sprite: { } sprite } || Alpha <= 0)
            return null;

        var (corner, across, up) = Span(Attachment.Area);
        return new PlacedPicture(sprite, corner, across, up);
    }

    private (Vector3 Corner, Vector3 Across, Vector3 Up) Span(Rect area)
    {
        ref readonly var bone = ref Bone.Matrix;
        ref readonly var world = ref Bone.Skeleton.Node.WorldMatrix;
        var (x, y) = (world.X.AsVector3(), world.Y.AsVector3());
        var corner = Vector2.Transform(area.Min, bone);
        return (
            world.Translation + x * corner.X + y * corner.Y,
            (x * bone.M11 + y * bone.M12) * area.Width,
            (x * bone.M21 + y * bone.M22) * area.Height);
    }
}

/// <summary>A slot's picture in the world, from its bottom left corner and its two sides.</summary>
internal readonly record struct PlacedPicture(Sprite Sprite, Vector3 Corner, Vector3 Across, Vector3 Up);

/// <summary>A rectangle in a bone's space: a picture, or without a sprite a bounding box for hits.</summary>
public sealed record Attachment(string Name, Rect Area, Sprite? Sprite);
