namespace Tideward.Battles.AI;

/// <summary>The bounds of a random value, written <c>10,20</c> or <c>{min=10 max=20}</c>.</summary>
public record struct RangeValue<T>(T min, T max);
