namespace Tideward.Engine.Behaviours;

/// <summary>Tries its children in turn until one succeeds.</summary>
public sealed class SelectorTask() : SerialTask(goOn: TreeStatus.Failure);
