namespace Tideward.Engine.Behaviours;

/// <summary>A variable of a tree, or a task's parameter, whatever its type.</summary>
public abstract class Shared
{
    /// <summary>The value for callers that know the variable only by name. Numbers of another type are converted.</summary>
    public abstract object? Boxed { get; set; }
}

/// <summary>
/// A parameter that the tree gives as a constant (<c>range=10</c>) or binds to one of its variables (<c>range=$sight</c>).
/// Declare it with its default: <c>public Shared&lt;float&gt; range = 10;</c>
/// </summary>
public sealed class Shared<T> : Shared
{
    public T Value { get; set; } = default!;

    public override object? Boxed
    {
        get => Value;
        set => Value = value switch
        {
            T same => same,
            null => default!,
            _ when typeof(T).IsEnum => (T)Enum.ToObject(typeof(T), value),
            _ => (T)Convert.ChangeType(value, typeof(T)),
        };
    }

    public static implicit operator Shared<T>(T value) => new() { Value = value };
}
