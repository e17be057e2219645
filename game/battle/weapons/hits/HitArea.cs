namespace Tideward.Battles.Weapons;

/// <summary>A box that a figure draws in the slot of a bone's name. A blow from that bone hurts there while it shows.</summary>
public readonly struct HitArea(Slot slot)
{
    public bool HasArea => slot.Bone.Skeleton is { Enabled: true } figure && figure.IsAlive() && slot.Attachment is not null;

    /// <summary>Null when the figure has no such slot.</summary>
    public static HitArea? Of(Bone? bone) => bone?.Skeleton.FindSlot(bone.Name) is { } slot ? new HitArea(slot) : null;

    /// <summary>A drawing is flat, so the depth stays that of the given box.</summary>
    public Bounds Fit(Bounds box) => HasArea
        ? new Bounds(slot.Bounds.Center with { Z = box.Center.Z }, slot.Bounds.Size with { Z = box.Size.Z })
        : box;
}
