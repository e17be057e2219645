namespace Tideward.Data;

/// <summary>
/// Who stands in which bay when a mecha is put into a team or taken out. The server asks here for the player's teams, and a page
/// for teams that only it knows. A team is its bays in order, the taken ones first, with an empty text for each free one.
/// </summary>
public static class TeamBays
{
    public const int TakeOut = -1;

    /// <summary>The team that supports friends. Its members may fight in another one too.</summary>
    public const int SupportTeam = 5;

    /// <summary>
    /// A mecha of another team, or of another bay, changes places with the one that stands there. One of no team takes the place
    /// of that one, who then has none. A free bay takes it in behind the others.
    /// </summary>
    /// <param name="teams">All that a mecha must not stand in twice; they stay as they are.</param>
    /// <param name="team">The index of the team that changes.</param>
    /// <param name="mecha">Its id.</param>
    /// <param name="bay">The index of the bay, or <see cref="TakeOut"/>.</param>
    public static IReadOnlyList<string>[] Place(IReadOnlyList<IReadOnlyList<string>> teams, int team, string mecha, int bay)
    {
        IReadOnlyList<string>[] after = [.. teams];
        if (bay == TakeOut)
        {
            after[team] = Without(after[team], mecha);
            return after;
        }

        var replaced = after[team].ElementAtOrDefault(bay) ?? "";
        var from = Array.FindLastIndex(after, bays => bays.Contains(mecha));
        if (replaced == mecha)
            return after;
        if (from < 0)
        {
            after[team] = With(Without(after[team], replaced), mecha, bay);
            return after;
        }

        var left = after[from].ToList().LastIndexOf(mecha);
        after[team] = With(after[team], mecha, bay);
        if (from != team)
        {
            after[from] = Without(after[from], mecha);
            after[team] = Without(after[team], replaced);
        }

        if (replaced != "")
            after[from] = With(after[from], replaced, left);
        return after;
    }

    /// <summary>The team has exactly these mecha, and no other team has them.</summary>
    public static IReadOnlyList<string>[] Form(
        IReadOnlyList<IReadOnlyList<string>> teams, int team, IReadOnlyCollection<string> mecha) =>
        [.. teams.Select((bays, index) => Packed(index == team ? mecha : bays.Except(mecha)))];

    private static string[] Without(IReadOnlyList<string> bays, string mecha) => Packed(bays.Where(id => id != mecha));

    /// <summary>The mecha pushes the others back. If all bays are taken, it replaces one of them.</summary>
    private static string[] With(IReadOnlyList<string> bays, string mecha, int bay)
    {
        var taken = bays.Where(id => id != "" && id != mecha).ToList();
        if (taken.Count == DataCenter.TeamPlaces)
        {
            taken[bay] = mecha;
        }
        else
        {
            taken.Insert(Math.Min(bay, taken.Count), mecha);
        }

        return Packed(taken);
    }

    private static string[] Packed(IEnumerable<string> mecha) =>
        [.. mecha.Where(id => id != "").Concat(Enumerable.Repeat("", DataCenter.TeamPlaces)).Take(DataCenter.TeamPlaces)];
}
