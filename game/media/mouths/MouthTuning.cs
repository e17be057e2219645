namespace Tideward.Media;

/// <summary>How a mouth follows the sound that it hears.</summary>
/// <param name="Gain">How loud a faint voice is taken to be.</param>
/// <param name="TweenSpeed">In levels a second.</param>
/// <param name="PriorAmout">With which speed it swings on once it has begun to open or close.</param>
/// <param name="Smooth">How much of the last sound still counts, in percent.</param>
public sealed record MouthTuning(float Gain = 100, float TweenSpeed = 30, float PriorAmout = 60, int Smooth = 50);
