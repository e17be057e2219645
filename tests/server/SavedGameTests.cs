/*
 * Checks what becomes of the saved game's database when its file is copied, swapped, spoilt,
 * locked or lost. Play fills the save of the running server, RestartServer closes and reopens it,
 * and Crash copies the whole data folder to a second one while the server still runs. Damage is
 * done in that second folder, which NamesIn or a new Database then opens. Play names the player 小潮
 * and some tests rename her 大浪, so the name that is read back tells which state of the save was
 * loaded.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Tideward.Tests;

/// <summary>What may happen to the file of the saved game between two sessions.</summary>
public sealed class SavedGameTests : ServerTest
{
    private const int Requests = 120;

    private readonly DirectoryInfo other = Directory.CreateTempSubdirectory("saves");

    private string Save => Path.Combine(Options.DataFolder, Database.FileName);

    [Fact]
    public void A_copy_of_the_file_alone_holds_the_player_even_while_the_game_runs()
    {
        Play();
        File.Copy(Save, Path.Combine(other.FullName, Database.FileName));

        Assert.Equal(["小潮"], NamesIn(other.FullName));
    }

    /// <summary>The log of the later game would be written over the earlier file.</summary>
    [Fact]
    public void A_backup_that_is_put_back_after_a_crash_is_what_is_played()
    {
        Play();
        RestartServer();
        var backup = Path.Combine(other.FullName, "backup");
        File.Copy(Save, backup);
        // The backup was taken before this change of name. If the later log that Crash copies were
        // applied to it, 大浪 would come back.
        Do(OperationCode.SetPlayerNickName, text: "大浪");
        Play();
        Crash();

        File.Move(backup, Path.Combine(other.FullName, Database.FileName), overwrite: true);
        Assert.Equal(["小潮"], NamesIn(other.FullName));
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(4096, 3000)]
    [InlineData(0, int.MaxValue)]
    public void A_spoilt_file_gives_way_to_the_newest_copy_and_is_kept(int from, int length)
    {
        AssertReplaced(bytes =>
        {
            // The first two rows overwrite a stretch of the file, clamped to its end. With
            // int.MaxValue the filled bytes are dropped and the file is left with no bytes.
            bytes.AsSpan(from, Math.Min(length, bytes.Length - from)).Fill(0xFF);
            return length == int.MaxValue ? [] : bytes;
        });
    }

    [Fact]
    public void A_file_that_is_gone_is_missed_if_there_are_copies_of_it()
    {
        Play();
        RestartServer();
        Crash();
        // Subfolders are not searched, so the copies that Crash brought along in "backups"
        // survive, and the notice must point to them.
        foreach (var file in Directory.GetFiles(other.FullName))
            File.Delete(file);
        using var database = new Database(other.FullName);
        Assert.Contains("backups", database.Notice);
    }

    [Fact]
    public void An_empty_seal_after_a_crash_hides_nothing()
    {
        Play();
        RestartServer();
        Do(OperationCode.SetPlayerNickName, text: "大浪");
        Crash();
        // This empties the seal or creates an empty one. The new name was given after the restart,
        // so falling back to an older copy would show as 小潮.
        File.WriteAllText(Path.Combine(other.FullName, Database.FileName + "-seal"), "");
        Assert.Equal(["大浪"], NamesIn(other.FullName));
    }

    /// <summary>The database's own check does not look into the records.</summary>
    [Fact]
    public void One_wrong_bit_in_a_record_gives_way_to_the_newest_copy()
    {
        Play();
        RestartServer();
        RestartServer();
        Crash();
        // The block closes this database before the next one opens the same file.
        using (var database = new Database(other.FullName))
        {
            var body = database.Query("SELECT body FROM records WHERE kind = 'ledger'", row => (byte[])row[0])[0];
            // The changed body is stored by an ordinary UPDATE, so the file stays well formed for
            // SQLite and the fault lies in the record's content alone.
            body[^1] ^= 1;
            database.Execute("UPDATE records SET body = $1 WHERE kind = 'ledger'", body);
        }

        using var opened = new Database(other.FullName);
        Assert.Contains("存檔損壞了", opened.Notice);
    }

    /// <summary>The database's own check takes any name and kind for a good one.</summary>
    [Theory]
    [InlineData("token_digest")]
    [InlineData("sum INTEGER")]
    [InlineData("INTEGER PRIMARY KEY")]
    public void One_wrong_bit_in_what_describes_a_column_gives_way_to_the_newest_copy(string column)
    {
        AssertReplaced(bytes =>
        {
            // SQLite keeps the text of its table definitions in the file. Flipping the lowest bit
            // changes the first letter found, as from "token_digest" to "uoken_digest" or from
            // "sum" to "rum". If the text were not there, the index of -1 would throw and the test
            // would fail.
            bytes[bytes.AsSpan().IndexOf(System.Text.Encoding.ASCII.GetBytes(column))] ^= 1;
            return bytes;
        });
    }

    [Fact]
    public void Many_starts_in_a_row_leave_a_copy_of_the_days_before()
    {
        var folder = Path.Combine(other.FullName, "backups");
        Backups backups = new(folder);
        for (var start = 0; start < 60; start++)
        {
            backups.Add(file =>
            {
                File.WriteAllText(file, "");
                // Starts 0 to 40 fall on a day each and 41 to 59 on day 40 too, so twenty starts
                // share the newest day. The time is set after the write, which would otherwise
                // replace it.
                File.SetLastWriteTime(file, new DateTime(2030, 1, 1).AddDays(Math.Min(start, 40)));
            });
        }

        var newest = File.GetLastWriteTime(backups.Files[0]);
        // Files begins with the newest copy. Distinct folds the copies of one day together, so the
        // checks below ask for each of the last seven days, for an oldest copy 20 to 35 days back,
        // and for 15 to 22 files out of 60 starts.
        var ages = backups.Files.Select(file => (newest - File.GetLastWriteTime(file)).Days).Distinct().ToList();
        Assert.Equal([0, 1, 2, 3, 4, 5, 6], ages[..7]);
        Assert.InRange(ages[^1], 20, 35);
        Assert.InRange(backups.Files.Count, 15, 22);
    }

    [Fact]
    public void A_game_that_is_left_open_is_copied_once_on_each_new_day()
    {
        Play();
        RestartServer();
        var folder = Path.Combine(Options.DataFolder, "backups");
        Play();
        // What is there before the day turns is set aside, so Except leaves only what the new day
        // adds. Play runs twice after that, and a second copy would fail Assert.Single.
        var files = Directory.GetFiles(folder);
        Pass(TimeSpan.FromDays(1));
        Play();
        Play();

        var copy = Assert.Single(Directory.GetFiles(folder).Except(files));
        File.Copy(copy, Path.Combine(other.FullName, Database.FileName));
        Assert.Equal(["小潮"], NamesIn(other.FullName));
    }

    [Fact]
    public void A_copy_that_has_failed_is_made_later_on_the_same_day()
    {
        Play();
        var folder = Path.Combine(Options.DataFolder, "backups");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        // A plain file of this name keeps the folder from being made. Play still expects each
        // request to succeed, so a copy that fails must not disturb the game.
        File.WriteAllText(folder, "Something is in the way.");
        Pass(TimeSpan.FromDays(1));
        Play();
        File.Delete(folder);
        Play();
        Assert.Single(Directory.GetFiles(folder));
    }

    [Fact]
    public void A_save_that_another_program_is_writing_to_is_named_within_seconds_and_left_alone()
    {
        Play();
        RestartServer();
        Crash();
        // Without pooling, disposing the connection really closes the file, and NamesIn can open
        // it afterwards.
        using (var stranger = new SqliteConnection(
            $"Data Source={Path.Combine(other.FullName, Database.FileName)};Pooling=False"))
        {
            stranger.Open();
            // By default this takes SQLite's write lock at once, before anything is written.
            using var writing = stranger.BeginTransaction();
            var start = Stopwatch.StartNew();
            Assert.Contains("別的程式", Assert.Throws<IOException>(() => new Database(other.FullName)).Message);
            Assert.InRange(start.Elapsed.TotalSeconds, 0, 15);
        }

        Assert.Equal(["小潮"], NamesIn(other.FullName));
    }

    /// <summary>A limit on the file's size stands in for a full disk.</summary>
    [Fact]
    public void A_full_disk_is_named_and_what_failed_on_it_goes_through_once_there_is_room()
    {
        using var database = new Database(other.FullName);
        // The row carries 1 MiB, more than the free space within the present pages can be expected
        // to hold. Execute returns the number of rows, so a success gives 1.
        int Store() => database.InTransaction(
            () => database.Execute("INSERT INTO records VALUES (1, 'letter', 'long', $1, NULL)", new byte[1 << 20]));

        // SQLite does not set the limit below the file's present size, so a limit of 1 means that
        // the file cannot grow.
        database.Execute("PRAGMA max_page_count = 1");
        Assert.Contains("磁碟滿了", Database.ObstacleOf(Assert.Throws<SqliteException>(() => Store()).SqliteErrorCode));
        database.Execute("PRAGMA max_page_count = 1000000");
        Assert.Equal(1, Store());
    }

    /// <summary>
    /// Starts a second server on the folder and asks it for its profiles. Opening the folder is
    /// what replaces a spoilt save, so look for the traces of that only after this call.
    /// </summary>
    private static string[] NamesIn(string folder)
    {
        using var host = new InProcessHost(new(folder, ContentFolder.Packaged.Root));
        using var http = new HttpClient(host, disposeHandler: false);
        var body = http.PostAsync(new Uri(new(host.Gateway), "web/?q=profiles"), null).Result.Content.ReadAsStringAsync().Result;
        return [.. JSONUtils.Decode<ProfilesRsp>(body)!.profiles.Select(profile => profile.name)];
    }

    private void Play()
    {
        // The name is given only once. A later call keeps what a test has set since, and spends
        // none of the free changes of name.
        if (string.IsNullOrEmpty(Profile.Name))
            Do(OperationCode.SetPlayerNickName, text: "小潮");
        for (var i = 0; i < Requests; i++)
            Do(OperationCode.SaveGuide, 50, i);
    }

    /// <summary>A file that is spoilt in this way gives way to the newest copy, and is kept.</summary>
    private void AssertReplaced(Func<byte[], byte[]> spoil)
    {
        Play();
        RestartServer();
        RestartServer();
        Crash();
        var file = Path.Combine(other.FullName, Database.FileName);
        // The callback gets the whole file and returns what is to stand in its place, which may be
        // shorter.
        File.WriteAllBytes(file, spoil(File.ReadAllBytes(file)));

        Assert.Equal(["小潮"], NamesIn(other.FullName));
        Assert.True(File.Exists(file + ".damaged"));
    }

    /// <summary>Copies to the other folder what a machine that stops suddenly would leave on its disk.</summary>
    private void Crash()
    {
        // The server is not stopped first, so the database's side files are taken as they stand.
        // Subfolders come along, and with them the backups. Files of the same name are
        // overwritten, but nothing is removed from the target.
        foreach (var file in Directory.GetFiles(Options.DataFolder, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(other.FullName, Path.GetRelativePath(Options.DataFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target, overwrite: true);
        }
    }
}
