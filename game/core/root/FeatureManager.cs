namespace Tideward.Core;

/// <summary>
/// A manager that a feature brings. The game finds the classes by itself, and starts one of each after its own.
/// </summary>
public abstract class FeatureManager : Component;
