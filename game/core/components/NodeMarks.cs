namespace Tideward.Core;

/// <summary>Marks a node as a source of events; it raises none itself.</summary>
public sealed class EventMono : Component;

/// <summary>Marks a node as belonging to a file; it neither reads nor writes it.</summary>
public sealed class FileStorager : Component
{
    public string filePath = "";
}
