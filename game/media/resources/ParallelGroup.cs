namespace Tideward.Media;

/// <summary>The queue in which a load waits. Each queue limits how many loads run at once.</summary>
public enum ParallelGroup
{
    Normal,
    Fast,
    PreLoad,
    Model,
    UIModel,
    Scene,
    Icon,
}
