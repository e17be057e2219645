namespace Tideward.Engine.Hosting;

/// <summary>The machine has no desktop, or no driver that is new enough.</summary>
public sealed class NoWindowException(string reason)
    : Exception($"No window can open. It needs a desktop, and a driver for OpenGL 3.3. {reason}");
