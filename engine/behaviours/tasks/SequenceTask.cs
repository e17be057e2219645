namespace Tideward.Engine.Behaviours;

/// <summary>Runs its children in turn until one fails.</summary>
public sealed class SequenceTask() : SerialTask(goOn: TreeStatus.Success);
