namespace Tideward.Engine.UI;

/// <summary>
/// Fades everything at and below its node, or takes it out of the pointer's reach. It appears as a whole: for the few frames in
/// which the card still lacks some of its pictures it stays hidden, and the motion of its node waits.
/// </summary>
public sealed class Group : Element
{
    public float Alpha { get; set; } = 1;

    /// <summary>
    /// Fades all that it holds as one picture. Otherwise each part fades by itself, and what it covers shows through. While it
    /// fades, this costs a texture of the screen's size.
    /// </summary>
    public bool FadesAsOne { get; set; }

    /// <summary>
    /// The units that its parts may reach past its box, if that is known. Only so much of that texture is then painted.
    /// </summary>
    public float? Reach { get; set; }

    /// <summary>Off: the pointer goes through to what lies behind.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>Off: the controls in the group look and act switched off.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether it has been shown complete since it was last hidden.</summary>
    internal bool HasCome { get; set; }

    internal static bool Allows(Node? node)
    {
        for (; node is not null; node = node.Parent)
        {
            // Every control asks this in every frame.
            foreach (var component in node.Components)
            {
                if (component is Group { Enabled: true, Interactable: false, IsRemoved: false })
                    return false;
            }
        }

        return true;
    }

    protected override void OnDisable() => HasCome = false;
}
