/*
 * Checks what the engine asks of the operating system: files that outlast a run, a data folder
 * held by one game at a time, the shell, signals and the window's place. Much of it hangs on
 * static state such as Folders.Writable, DiskQueue.Delay and Browser.Launcher, which the tests set
 * to bring about the case they need. A later run is played by handing over the same folder again,
 * not by a new process. Files are written in the background, so DiskQueue.Finish has to come
 * before they are read back.
 */
using System.Diagnostics;

namespace Tideward.Engine.Tests.Platform;

public sealed class PlatformTests : WorldTest
{
    [Fact]
    public void Preferences_outlive_the_run_and_damage_costs_only_them()
    {
        var folder = TestFolder.UseNew();
        Preferences.Set("speed", 1.5f);
        var id = Device.UniqueId;
        DiskQueue.Finish();

        // Assigning the folder again, though it is the same one, stands for the next start of the
        // game: the values must now come from the disk.
        Folders.Writable = folder;
        Assert.Equal((1.5f, id), (Preferences.GetFloat("speed"), Device.UniqueId));

        var file = Assert.Single(Directory.GetFiles(folder));
        File.WriteAllText(file, "{\"spe");
        Folders.Writable = folder;
        var warnings = new List<string>();
        Log.Written += Note;
        Assert.Equal(7, Preferences.GetInt("speed", 7));
        Log.Written -= Note;
        Assert.Contains(file, Assert.Single(warnings));

        void Note(LogEntry entry) => warnings.Add(entry.Message);
    }

    [Fact]
    public void The_log_of_a_failure_outlasts_a_quiet_run_and_the_next_failure()
    {
        var folder = TestFolder.Create();
        // Traced: "second" pushes "first" into the older file, the quiet third run moves nothing,
        // "third" pushes "second" there, and the quiet last run again leaves both files as they
        // are.
        foreach (var failure in new[] { "first", "second", "", "third", "" })
        {
            LogFile.KeepIn(folder);
            Log.Info("well");
            Log.Warn($"before the {failure}");
            if (failure != "")
                Log.Error(failure);
        }

        Assert.Equal(3, TakeErrors().Length);
        // The dot does not match a line end, so the error has to stand on the line right after its
        // warning.
        Assert.Matches("before the third\n.*third\n", File.ReadAllText(Path.Combine(folder, LogFile.Name)));
        Assert.DoesNotContain("well", File.ReadAllText(Path.Combine(folder, LogFile.Name)));
        Assert.Contains("second", File.ReadAllText(Path.Combine(folder, LogFile.LastName)));
    }

    [Fact]
    public void Half_a_library_is_told_from_a_whole_one()
    {
        var half = Path.Combine(TestFolder.Create(), "half");
        string[] libraries = [typeof(App).Assembly.Location, .. Directory.GetFiles(AppContext.BaseDirectory, "libSDL3*")];
        // One assembly and exactly one native library; a pattern that matched nothing would
        // otherwise let the test pass with half its cases.
        Assert.Equal(2, libraries.Length);
        foreach (var library in libraries)
        {
            Assert.True(LibraryFile.IsWhole(library));
            var bytes = File.ReadAllBytes(library);
            foreach (var length in new[] { 0, bytes.Length / 2, bytes.Length * 9 / 10 })
            {
                File.WriteAllBytes(half, bytes[..length]);
                Assert.False(LibraryFile.IsWhole(half));
            }
        }

        File.Delete(half);
        Assert.False(LibraryFile.IsWhole(half));
    }

    [Fact]
    public void A_folder_that_takes_no_files_is_named()
    {
        var file = Path.Combine(TestFolder.Create(), "file");
        File.WriteAllText(file, "");
        // A path below a plain file can never become a folder, whatever rights the user has, so
        // the failure does not depend on the machine.
        Folders.Writable = Path.Combine(file, "data");

        var failure = Record.Exception(Folders.EnsureWritable);
        // Comes before the assertion, so that the unusable folder is gone even when that fails.
        TestFolder.UseNew();

        Assert.Contains(file, Assert.IsType<FolderNotWritableException>(failure).Folder);
    }

    [Fact]
    public void A_data_folder_serves_one_copy_of_the_game_at_a_time()
    {
        TestFolder.UseNew();
        using (Folders.ClaimWritable())
            Assert.Throws<FolderInUseException>(Folders.ClaimWritable);

        Folders.ClaimWritable().Dispose();
    }

    [Fact]
    public void A_lock_that_may_not_be_opened_names_the_folder()
    {
        TestFolder.UseNew();
        // A folder in the place of the lock file makes opening fail for another reason than a
        // running copy, and the exception must tell the two apart.
        Directory.CreateDirectory(Path.Combine(Folders.Writable, "running.lock"));

        Assert.Equal(Folders.Writable, Assert.Throws<FolderNotWritableException>(Folders.ClaimWritable).Folder);
    }

    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("calc.exe", false)]
    public void Only_web_addresses_reach_the_shell(string address, bool opens)
    {
        var launched = false;
        Browser.Launcher = _ => launched = true;

        Assert.Equal((opens, opens), (Browser.Open(address), launched));
    }

    [Fact]
    public void Permanent_messages_outlive_the_clean_up_and_types_must_match()
    {
        var heard = 0;
        MessageBus.AddListener<int>("kept", value => heard += value);
        MessageBus.AddListener("dropped", () => heard = -1);
        MessageBus.MarkPermanent("kept");

        MessageBus.Cleanup();
        MessageBus.Broadcast("kept", 3);
        MessageBus.Broadcast("dropped");

        Assert.Equal(3, heard);
        Assert.Throws<InvalidOperationException>(() => MessageBus.Broadcast("kept", "three"));
    }

    [Fact]
    public void A_change_that_comes_while_the_file_is_being_written_is_written_too()
    {
        using SemaphoreSlim begun = new(0), mayGoOn = new(0);
        // The writer stops in here, after announcing itself, so the second change surely arrives
        // while the first is under way.
        DiskQueue.Delay = () =>
        {
            begun.Release();
            mayGoOn.Wait();
        };
        var path = Path.Combine(Folders.Writable, "state");
        DiskQueue.Write(path, [1]);
        begun.Wait();
        DiskQueue.Write(path, [2]);
        // Two permits: one for the write that is being held, one for the write that the second
        // change brings about.
        mayGoOn.Release(2);
        DiskQueue.Finish();
        DiskQueue.Delay = null;
        Assert.Equal([2], File.ReadAllBytes(path));
    }

    [LinuxFact]
    public void However_a_session_ends_the_program_lives_on_to_end_by_itself()
    {
        const int Hangup = 1, Interrupt = 2, Terminate = 15;

        // What a shell starts in the background never hears Ctrl+C, and what nohup starts no hangup.
        var deafTo = Convert.ToInt64(File.ReadLines("/proc/self/status").First(line => line.StartsWith("SigIgn"))[7..].Trim(), 16);
        // Signal n is bit n - 1 of the mask: with a mask of 2, Interrupt is left out and the
        // countdown starts at two.
        int[] signals = [.. new[] { Hangup, Terminate, Interrupt }.Where(signal => (deafTo >> (signal - 1)) % 2 == 0)];
        using var heard = new CountdownEvent(signals.Length);
        using var end = new SessionEnd(() => heard.Signal());
        foreach (var signal in signals)
            Process.Start("bash", ["-c", $"kill -{signal} {Environment.ProcessId}"]).WaitForExit();
        // WaitForExit only tells that the signal was sent; the handler may run later, hence the
        // wait.
        Assert.True(heard.Wait(TimeSpan.FromSeconds(20)));
    }

    [Theory]
    [InlineData("100 100 800 600 0", "100 100 800 600 0")]
    [InlineData("1500 -40 800 600 1", "1100 30 800 600 1")]
    [InlineData("-900 900 3800 2000 0", "0 30 1900 1000 0")]
    [InlineData("100 100 800 0 0", null)]
    [InlineData("100 100 800", null)]
    [InlineData("", null)]
    public void A_window_opens_where_it_was_left_as_far_as_the_screen_has_room(string kept, string? expected) =>
        Assert.Equal(expected, WindowPlace.Parse(kept)?.FittedInto(new(0, 30, 1900, 1000)).ToText());

    [Fact]
    public void A_window_too_large_for_its_screen_keeps_its_shape_and_lies_in_the_middle()
    {
        var room = new WindowPlace(10, 30, 1280, 680);
        // The height is the tighter side: 1920 * 680 / 1080 gives 1208, and x is 10 + (1280 -
        // 1208) / 2 = 46. The smaller window below is only centred, not enlarged.
        Assert.Equal(new WindowPlace(46, 30, 1208, 680), room.Centre(1920, 1080));
        Assert.Equal(new WindowPlace(250, 190, 800, 360), room.Centre(800, 360));
    }
}
