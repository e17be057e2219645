namespace Tideward.Media;

/// <summary>How an instance waits in its pool.</summary>
public enum DespawnType
{
    Deactivate,

    /// <summary>Scaled to nothing and left active, which spares a canvas the rebuilding: floating texts.</summary>
    Shrink,
}
