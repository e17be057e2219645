namespace Tideward.Harness.Tours;

/// <summary>A step could not be done; the message says why.</summary>
internal sealed class TourFailure(string message) : Exception(message);
