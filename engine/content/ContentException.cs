namespace Tideward.Engine.Content;

/// <summary>A place in a content file; line 0 means the file as a whole.</summary>
public readonly record struct Origin(string File, int Line = 0)
{
    public ContentException Error(string problem) => new(this, problem);

    public override string ToString() => Line > 0 ? $"{File}:{Line}" : File;
}

/// <summary>Something is wrong in content. The message begins with the file and line.</summary>
public sealed class ContentException(Origin origin, string problem) : Exception($"{origin}: {problem}")
{
    public ContentException(string file, int line, string problem)
        : this(new Origin(file, line), problem)
    {
    }

    public Origin Origin => origin;
    public string Problem => problem;
}
