namespace Tideward.Server;

/// <summary>An account with its session: the last request that was done for it, and what was answered.</summary>
internal sealed record Account(long Id, string? SessionDigest, int LastMessage, byte[]? LastAnswer)
{
    public bool IsInSession(string? session) => SessionDigest == Secrets.Digest(session);
}

/// <summary>
/// The profiles of this machine. Sessions are stored with them, so that a repeat is known even after a restart.
/// </summary>
internal sealed class Accounts(Database database)
{
    public const long FirstId = 10001;

    /// <summary>No profile has a name that begins so, and no token a digest.</summary>
    private const string GoneMark = "gone ";

    public static string TokenOf(string? pass) => Secrets.Derive(pass ?? "", "token");

    /// <summary>
    /// Opens the profile's account if it is new, and gives it a new pass; the earlier one ends with its session.
    /// </summary>
    public (long Id, string Pass) Admit(string profile)
    {
        const string sql = """
            INSERT INTO accounts (id, profile, token_digest) VALUES ((SELECT IFNULL(MAX(id) + 1, $3) FROM accounts), $1, $2)
            ON CONFLICT (profile) DO UPDATE SET token_digest = $2, session_digest = NULL
            RETURNING id
            """;
        var pass = Secrets.New();
        return (database.Query(sql, row => row.GetInt64(0), profile, Secrets.Digest(TokenOf(pass)), FirstId)[0], pass);
    }

    public List<(string Profile, Account Account)> All() => database.Query(
        "SELECT profile, id FROM accounts WHERE profile NOT LIKE $1 ORDER BY id",
        row => (row.GetString(0), new Account(row.GetInt64(1), null, 0, null)), $"{GoneMark}%");

    /// <summary>
    /// The player's number stays taken: what a machine remembers under it must never belong to another. The file's backups still
    /// hold the player.
    /// </summary>
    public void Forget(Account account)
    {
        const string sql = """
            UPDATE accounts SET profile = $2, token_digest = $2, session_digest = NULL, last_answer = NULL WHERE id = $1
            """;
        database.Execute("DELETE FROM records WHERE user = $1", account.Id);
        database.Execute(sql, account.Id, $"{GoneMark}{account.Id}");
    }

    public Account? Find(string? token) => database.Query(
        "SELECT id, session_digest, last_message, last_answer FROM accounts WHERE token_digest = $1",
        row => new Account(row.GetInt64(0), row[1] as string, row.GetInt32(2), row[3] as byte[]),
        Secrets.Digest(token)).SingleOrDefault();

    public void BeginSession(Account account, string session, int message) => database.Execute(
        "UPDATE accounts SET session_digest = $2, last_message = $3, last_answer = NULL WHERE id = $1",
        account.Id, Secrets.Digest(session), message);

    public void Remember(Account account, int message, byte[] answer) =>
        database.Execute("UPDATE accounts SET last_message = $2, last_answer = $3 WHERE id = $1", account.Id, message, answer);
}
