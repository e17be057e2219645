using System.Buffers.Binary;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using SQLitePCL;
using Tideward.Engine.Platform;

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
        "ALTER TABLE records ADD COLUMN sum INTEGER;",

        // What was kept while a wrong clock could still turn a player's time back.
        "DELETE FROM records WHERE kind IN ('absence', 'advance', 'takenPlace', 'todaysWork');",
    ];

    private const int PatienceSeconds = 5;
    private const int CommitsBetweenSettlings = 100;

    private readonly string file;
    private readonly SqliteConnection connection;
    private readonly LogSeal seal;
    private readonly Backups backups;
    private int commits;

    /// <summary>The day of the last copy; none in a new game.</summary>
    private DateTime? copied;

    /// <exception cref="IOException">The file cannot be used, and is left as it is. The message is for the player.</exception>
    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        file = Path.Combine(folder, FileName);
        seal = new(file);
        backups = new(Path.Combine(folder, "backups"));
        connection = new(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Pooling = false,
            DefaultTimeout = PatienceSeconds,
        }.ToString());
        try
        {
            OpenSound();
        }
        catch (SqliteException failure)
        {
            connection.Dispose();
            throw new IOException(failure.SqliteErrorCode switch
            {
                _ when IsDamage(failure) => $"存檔「{file}」損壞了。請換上您的備份；要從頭開始，就把它移走。",
                raw.SQLITE_BUSY or raw.SQLITE_LOCKED => $"別的程式正在使用存檔「{file}」。請先關閉它，再啟動遊戲。",
                _ => $"存檔「{file}」無法寫入。請允許寫入它和它的資料夾，或清出一些磁碟空間，再啟動遊戲。",
            }, failure);
        }
    }

    private static DateTime Today => Device.Clock.GetLocalNow().Date;

    /// <summary>Something about the save that the player should know; usually nothing.</summary>
    public string? Notice { get; private set; }

    /// <summary>Why nothing can be saved, and what to do about it; null for a failure that may pass by itself.</summary>
    public static string? ObstacleOf(int errorCode) => errorCode switch
    {
        raw.SQLITE_FULL => "磁碟滿了，剛才的進度還沒存下來。請清出一些空間，再試一次。",
        raw.SQLITE_IOERR or raw.SQLITE_READONLY or raw.SQLITE_CANTOPEN => "存檔寫不進去，剛才的進度還沒存下來。請檢查磁碟，再試一次。",
        raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB => "存檔損壞了。請重新啟動遊戲，它會換上最近的備份。",
        _ => null,
    };

    /// <summary>All of it is written or none.</summary>
    public T InTransaction<T>(Func<T> work)
    {
        T result;
        using (var transaction = connection.BeginTransaction())
        {
            result = work();
            transaction.Commit();
        }

        if (++commits % CommitsBetweenSettlings == 0)
        {
            // Some never close the game.
            if (copied != Today)
                BackUp();
            Settle();
        }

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

    /// <summary>Stands beside each record, and betrays a single wrong bit, which the database's own check does not see.</summary>
    public static long SumOf(byte[] body) => BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(body));

    private SqliteCommand Command(string sql, object?[] values)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        for (var i = 0; i < values.Length; i++)
            command.Parameters.AddWithValue($"${i + 1}", values[i] ?? DBNull.Value);
        return command;
    }

    private void OpenSound()
    {
        var isLost = new FileInfo(file) is not { Exists: true, Length: > 0 };
        var isReplaced = !seal.IsWhole;
        if (isReplaced)
            PutLogAside();
        var isMissing = !File.Exists(file);
        try
        {
            Open();
            if (isReplaced && !isMissing && IsEmpty())
                throw new SqliteException("Another file was put here, and it holds nobody.", raw.SQLITE_CORRUPT);
        }
        catch (SqliteException failure) when (IsDamage(failure) && backups.Files is not [])
        {
            Restore();
        }

        if (isLost && backups.Files is [var newest, ..])
            Notice ??= $"找不到以前的存檔，所以從頭開始。要接著玩，就關閉遊戲，把備份「{newest}」複製成「{file}」。";

        // A file that may only be read opens without complaint; writing into it finds that out.
        Execute($"PRAGMA user_version = {Upgrades.Length}");

        if (!IsEmpty())
            BackUp();
        Settle();
    }

    /// <summary>Comes before a new seal, so that no log will ever match the copy.</summary>
    private void BackUp()
    {
        if (backups.Add(copy => Execute("VACUUM INTO $1", copy)))
            copied = Today;
    }

    private void Open()
    {
        connection.Open();

        // A commit is in the log before it returns, which outlasts a killed process without waiting for the disk.
        // The log reaches the file only with a new seal.
        Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0");

        // Damage past the header would otherwise show only during play, when more has been written on top of it.
        if (Query("PRAGMA integrity_check(1)", row => row.GetString(0)) is [not "ok" and var finding])
            throw new SqliteException(finding, raw.SQLITE_CORRUPT);
        Upgrade();

        // A wrong bit can rename a column, or make it another kind.
        const string accounts = "SELECT id, profile, token_digest, session_digest, last_message, last_answer FROM accounts";
        if (Query(accounts, row => row.IsDBNull(0)).Contains(true))
            throw new SqliteException("An account has lost its number.", raw.SQLITE_CORRUPT);
        var sums = Query(
            "SELECT body, sum FROM records WHERE sum IS NOT NULL", row => SumOf((byte[])row[0]) == row.GetInt64(1));
        if (sums.Contains(false))
            throw new SqliteException("A record is not what was written.", raw.SQLITE_CORRUPT);
    }

    /// <summary>Our own statements are only ever wrong for a file that is not as we wrote it.</summary>
    private static bool IsDamage(SqliteException failure) =>
        failure.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR;

    private bool IsEmpty() => Query("SELECT COUNT(*) FROM accounts", row => row.GetInt32(0))[0] == 0;

    /// <summary>Puts the newest sound copy in the place of a damaged file, which is kept beside it.</summary>
    private void Restore()
    {
        var damaged = file + ".damaged";
        connection.Close();
        File.Move(file, damaged, overwrite: true);
        PutLogAside();
        foreach (var copy in backups.Files)
        {
            try
            {
                File.Copy(copy, file, overwrite: true);
                Open();
                Notice = $"存檔損壞了，已經換回 {File.GetLastWriteTime(copy):yyyy/MM/dd HH:mm} 的備份。原來的檔案留在「{damaged}」。";
                return;
            }
            catch (SqliteException failure) when (IsDamage(failure))
            {
                connection.Close();
                PutLogAside();
            }
        }

        File.Move(damaged, file, overwrite: true);
        throw new SqliteException("No copy is sound either.", raw.SQLITE_CORRUPT);
    }

    /// <summary>Kept in case it is needed after all.</summary>
    private void PutLogAside()
    {
        if (File.Exists(file + "-wal"))
            File.Move(file + "-wal", file + "-wal.old", overwrite: true);
        File.Delete(file + "-shm");
    }

    /// <summary>Writes the log back into the file, so that a copy of the file alone contains nearly everything.</summary>
    private void Settle()
    {
        try
        {
            seal.Renew(number => Execute($"PRAGMA application_id = {number}; PRAGMA wal_checkpoint(TRUNCATE)"));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or SqliteException)
        {
            Log.Warn($"The log could not be emptied into the saved game: {failure.Message}");
        }
    }

    private void Upgrade()
    {
        var format = Query("PRAGMA user_version", row => row.GetInt32(0))[0];
        if (format > Upgrades.Length)
            throw new InvalidDataException($"存檔「{file}」來自更新的版本。請更新遊戲，再繼續玩。");

        var isNew = format == 0;
        for (; format < Upgrades.Length; format++)
        {
            var copy = $"{file}.format{format}";
            if (!isNew && !File.Exists(copy))
                Execute("VACUUM INTO $1", copy);
            InTransaction(() => Execute($"{Upgrades[format]} PRAGMA user_version = {format + 1}"));
        }
    }
}
