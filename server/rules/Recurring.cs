namespace Tideward.Server;

/// <summary>
/// Something that changes by itself as time passes. There is one of each class, which <see cref="PassingTime"/> finds by its type
/// and asks at the right moments.
/// </summary>
internal abstract class Recurring
{
    public static IReadOnlyList<Recurring> All { get; } =
    [
        .. typeof(Recurring).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(Recurring)) && !type.IsAbstract)
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .Select(type => (Recurring)Activator.CreateInstance(type)!),
    ];

    /// <summary>
    /// The next moment, in milliseconds, at which <see cref="Renew"/> has something to do whose result would differ if it were
    /// done later. It must then lie further ahead.
    /// </summary>
    public virtual long NextDue(Player player) => long.MaxValue;

    /// <summary>
    /// Whether the next <see cref="Renew"/> takes something from the player that comes back only in a year. Asking changes nothing.
    /// </summary>
    public virtual bool TakesAway(Player player) => false;

    public virtual void BeginWeek(Player player) { }

    public virtual void BeginDay(Player player) { }

    /// <summary>The same for supply stages and challenges, whose day begins in the early morning.</summary>
    public virtual void BeginStageDay(Player player) { }

    /// <summary>Runs before each operation, and does nothing when nothing is due.</summary>
    public virtual void Renew(Player player) { }
}
