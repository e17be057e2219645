namespace Tideward.Engine.UI;

/// <summary>
/// Fades everything at and below its node, or takes it out of the pointer's reach. It comes into sight as a whole: while the card
/// lacks pictures of it, for a few frames, it stays away, and the motion of its node waits.
/// </summary>
public sealed class Group : Element
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Fades all that it holds as one picture. Else each part fades by itself, and what it covers shows through. While it
    /// fades, this costs a texture of the screen's size.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>Off: the pointer goes through to what lies behind.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>Off: the controls in the group look and act switched off.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Since it was last out of sight it has been shown, with nothing missing.</summary>
    internal bool HasCome { get; set; }

    internal static bool Allows(Node? node)
    {
        for (; node is not null; node = node.Parent)
        {
            if (node.Get<Group>() is { Enabled: true, Interactable: false })
                return false;
        }

        return true;
    }

    protected override void OnDisable() => HasCome = false;
}
