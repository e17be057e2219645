namespace Tideward.Engine.Scenes;

/// <summary>
/// The state of some objects at one moment, field by field, which can be put back at any time without allocating.
/// </summary>
internal sealed class Imprint
{
    private readonly List<(object Holder, Action<object, object?> Write, object? Value)> fields = [];
    private readonly List<Contents> collections = [];

    public Imprint(IEnumerable<object> objects)
    {
        foreach (var thing in objects)
        {
            if (Contents.IsCollection(thing))
                collections.Add(Contents.Of(thing));
            else
                RecordFields(thing);
        }
        fields.TrimExcess();
    }

    public void Restore()
    {
        foreach (var (holder, write, value) in fields)
            write(holder, value);
        foreach (var contents in collections)
            contents.Restore();
    }

    private void RecordFields(object thing)
    {
        foreach (var (field, write) in Anatomy.Of(thing.GetType()).Changeable)
            fields.Add((thing, write, field.GetValue(thing)));
    }
}
