namespace Tideward.Engine.Animation;

/// <summary>What a clip moves: a member of a node or of one of its components, whole or one of its numbers.</summary>
/// <param name="Target">"." for the machine's own node, else a path or the name of a descendant.</param>
/// <param name="Component">The component's class, or null for the node itself.</param>
/// <param name="Member">The field or property.</param>
/// <param name="Axis">Which of the member's numbers, or null for all.</param>
internal sealed record PropertyPath(string Target, Type? Component, Member Member, int? Axis)
{
    /// <summary>Reads "scale", "position.X", "Group.Alpha" or "Image.Color.A".</summary>
    public static PropertyPath Read(string target, OutlineValue property)
    {
        var names = property.Text.Split('.');
        int? axis = names[^1] switch
        {
            "X" or "R" => 0,
            "Y" or "G" => 1,
            "Z" or "B" => 2,
            "A" => 3,
            _ => null,
        };
        var (component, member) = (axis is null ? names : names[..^1]) switch
        {
            [var name] => (null, Member.Find(typeof(Node), "Local" + name) ?? Member.Find(typeof(Node), name)),
            [var kind, var name] when TypeCatalog.Find(kind, typeof(Component)) is { } type => (type, Member.Find(type, name)),
            _ => (null, null),
        };
        return member is not null && MemberAccess.CanAnimate(member)
            ? new PropertyPath(target, component, member, axis)
            : throw property.Origin.Error($"\"{property}\" is no number, flag, vector or colour of a node or component.");
    }

    /// <summary>Null when the tree has no such node: graphs are shared by views that lack some of the parts.</summary>
    public BoundProperty? Bind(Node root)
    {
        var node = Target == "." ? root : root.FindNearest(Target);
        object? owner = Component is null ? node : node?.Get(Component);
        return owner is null ? null : new BoundProperty(owner, MemberAccess.Of(Member), Axis);
    }
}

/// <summary>A <see cref="PropertyPath"/> found in one machine's tree.</summary>
internal sealed class BoundProperty(object owner, MemberAccess access, int? axis)
{
    private Vector4 written = new(float.NaN);
    private Vector4 unshifted;
    private bool isShifted;
    private Vector4 fadeStart;

    public void BeginFade() => fadeStart = Read();

    /// <summary>Puts back what a shift has moved, unless other code has moved it since.</summary>
    public void Rest()
    {
        if (!isShifted || IsGone || Read() != written)
            return;
        Write(unshifted);
        isShifted = false;
    }

    public void Apply(in PropertyTrack track, float seconds, float weight)
    {
        if (IsGone)
            return;

        var value = access.IsSwitch ? track.Keys.HeldAt(seconds) : track.Keys.At(seconds);
        isShifted = track.IsShift;
        if (isShifted)
        {
            // What other code has written meanwhile (a layout, say) is the new rest value.
            var present = Read();
            unshifted = present == written ? unshifted : present;
            value += unshifted;
        }

        value = weight < 1 && !access.IsSwitch ? Vector4.Lerp(fadeStart, value, weight) : value;
        Write(value);
    }

    private bool IsGone => owner is Node { IsGone: true } or Component { IsGone: true };

    private void Write(Vector4 value)
    {
        access.Write(owner, axis is { } index ? access.Read(owner).WithElement(index, value.X) : value);
        written = Read();
    }

    private Vector4 Read() => axis is { } index ? new Vector4(access.Read(owner)[index]) : access.Read(owner);
}
