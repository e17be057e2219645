namespace Tideward.Battles.Flow;

/// <summary>In whose hands a fight was lost. What would have helped depends on it.</summary>
public enum Loser
{
    /// <summary>It was won, or she took her team back from a fight of its own.</summary>
    None,

    /// <summary>The automatic fight has lost it, whether or not she changed her mind when all was lost.</summary>
    Team,

    /// <summary>She has steered. Whoever gives up at the helm has seen enough.</summary>
    Player,
}
