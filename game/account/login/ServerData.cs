namespace Tideward.Account;

/// <summary>One game server of the platform's list.</summary>
/// <param name="state">0 is open, 1 only for testers, 2 closed, 3 full.</param>
/// <param name="showState">How busy an open one is: 0, 1 or more.</param>
public sealed record ServerData(int id, string name, int recommend, int state, int showState, int sort)
{
    public const int Testing = 1;
    public const int Closed = 2;
    public const int Full = 3;

    /// <summary>Fills a row of a short list.</summary>
    public static readonly ServerData Placeholder = new(-1, "", 0, Closed, 2, -1);

    /// <summary>The servers of an answer, the highest in its order first. A malformed entry is left out.</summary>
    public static List<ServerData> Of(ServerListRsp? answer) =>
        [.. (answer?.zones ?? "").Split('|').Select(Parse).OfType<ServerData>().OrderByDescending(server => server.sort)];

    private static ServerData? Parse(string entry) =>
        entry.Split(',') is [var id, var name, .. { Length: 4 } rest] && rest.Append(id).All(field => int.TryParse(field, out _))
            ? new ServerData(int.Parse(id), name, int.Parse(rest[0]), int.Parse(rest[1]), int.Parse(rest[2]), int.Parse(rest[3]))
            : null;
}
