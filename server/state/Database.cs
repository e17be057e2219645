using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Tideward.Server;

/// <summary>The one file in which the server keeps its accounts and their records.</summary>
internal sealed class Database : IDisposable
{
    public const string FileName = "players.db";

    /// <summary>Step n takes a file from format n to n + 1. Add steps; never change one.</summary>
    private static readonly string[] Upgrades =
    [
        """
        CREATE TABLE accounts (
            id INTEGER PRIMARY KEY, profile TEXT NOT NULL UNIQUE, token_digest TEXT NOT NULL UNIQUE, session_digest TEXT,
            last_message INTEGER NOT NULL DEFAULT 0, last_answer BLOB);
        CREATE TABLE records (
            user INTEGER NOT NULL, kind TEXT NOT NULL, id TEXT NOT NULL, body BLOB NOT NULL, UNIQUE (user, kind, id));
        """,
    ];

    private readonly SqliteConnection connection;

    /// <exception cref="IOException">The file cannot be used, and is left as it is. The message is for the player.</exception>
    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        var file = Path.Combine(folder, FileName);
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Open(file);
        }
        catch (SqliteException failure)
        {
            connection.Dispose();
            var advice = failure.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB
                ? "is damaged. Put a backup in its place, or move it away to begin anew."
                : "cannot be written. Allow writing to it and its folder, or free some disk space, and start again.";
            throw new IOException($"The saved game \"{file}\" {advice}", failure);
        }
    }

    /// <summary>All of it is written or none.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        using var transaction = connection.BeginTransaction();
        var result = work();
        transaction.Commit();
        return result;
    }

    /// <summary>The values stand in the text as $1, $2 and so on.</summary>
    public int Execute(string sql, params object?[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params object?[] values)
    {
        using var command = Command(sql, values);
        using var reader = command.ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    public void Dispose() => connection.Dispose();

    private SqliteCommand Command(string sql, object?[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    private void Open(string file)
    {
        connection.Open();

        // A commit is in the log before it returns, which outlasts a killed process without waiting for the disk.
        Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");

        // Damage past the header would otherwise show only in the middle of play, with more written on top of it.
        if (Query("PRAGMA quick_check(1)", row => row.GetString(0)) is [not "ok" and var finding])
            throw new SqliteException(finding, raw.SQLITE_CORRUPT);
        Upgrade(file);

        // A file that may only be read opens without complaint; writing what it holds already finds that out.
        Execute($"PRAGMA user_version = {Upgrades.Length}");
    }

    private void Upgrade(string file)
    {
        var format = Query("PRAGMA user_version", row => row.GetInt32(0))[0];
        if (format > Upgrades.Length)
            throw new InvalidDataException($"\"{file}\" was saved by a newer version of the game. Update the game to play on.");

        for (; format < Upgrades.Length; format++)
        {
            var copy = $"{file}.format{format}";
            if (format > 0 && !File.Exists(copy))
                Execute("VACUUM INTO $1", copy);
            InTransaction(() => Execute($"{Upgrades[format]} PRAGMA user_version = {format + 1}"));
        }
    }
}
