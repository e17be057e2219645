namespace Tideward.Engine.Content;

/// <summary>How a value is written in the text.</summary>
public enum ValueKind
{
    /// <summary>A number, a name, a colour: anything without quotes or brackets.</summary>
    Word,
    Quoted,

    /// <summary><c>1,2,3</c></summary>
    Tuple,

    /// <summary><c>[a b c]</c></summary>
    List,

    /// <summary><c>{key=value}</c> or <c>Class{key=value}</c></summary>
    Record,
}

/// <summary>A value as it is written. What it means depends on the type it is read as.</summary>
public sealed record OutlineValue(ValueKind Kind, string Text, Origin Origin)
{
    /// <summary>The parts of a tuple or list.</summary>
    public IReadOnlyList<OutlineValue> Items { get; init; } = [];

    /// <summary>The members of a record, whose class name, if any, is <see cref="Text"/>.</summary>
    public IReadOnlyList<Setting> Settings { get; init; } = [];

    public bool IsNone => this is { Kind: ValueKind.Word, Text: "none" };

    public bool IsReference => this is { Kind: ValueKind.Word, Text: ['@', ..] };

    public T As<T>() => (T)OutlineValues.Read(this, typeof(T))!;

    public override string ToString() => Kind switch
    {
        ValueKind.Tuple => string.Join(',', Items),
        ValueKind.List => $"[{string.Join(' ', Items)}]",
        ValueKind.Record => $"{Text}{{{string.Join(' ', Settings.Select(setting => $"{setting.Key}={setting.Value}"))}}}",
        _ => Text,
    };
}
