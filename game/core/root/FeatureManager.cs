namespace Tideward.Core;

/// <summary>A manager that a feature brings. The game starts one of each class after its own managers, and finds it by itself.</summary>
public abstract class FeatureManager : Component;
