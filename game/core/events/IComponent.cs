namespace Tideward.Core;

/// <summary>Marks a part of a battle object that is not a component of the scene.</summary>
public interface IComponent;
