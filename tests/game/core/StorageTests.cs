/*
 * Checks that settings, player marks and saves reach the disk, come back after a restart, and
 * survive damaged files and failing or slow disks. Writes go through DiskQueue, so a test calls
 * Finish before it looks at a file itself, while the load methods can be asked at once.
 * DiskQueue.Delay is a hook that the queue calls as it writes; tests use it to block, slow or
 * count writes, and set it back to null afterwards. Restart stands for a new run of the game.
 */
using System.Text;

namespace Tideward.Tests;

public sealed class StorageTests : GameTest
{
    private static string SavePath => Const.dataPath + "NavTargetData/1";

    [Fact]
    public void The_first_run_writes_every_setting()
    {
        var lines = Written(LocalStorage.jsonPath).Split('\n');

        // 44 settings, one to a line, plus the lines of the two braces.
        Assert.Equal(44 + 2, lines.Length);
        Assert.Equal(["{", "\t\"girlEquips\":null,", "\t\"battleGroups\":null,", "\t\"isNew\":false,"], lines[..4]);
        // The Ｄ in this name is a full-width letter, not the ASCII one, and the key in the file
        // has to match it exactly.
        Assert.Contains("\t\"pilotＤescend\":true,", lines);
    }

    /// <summary>
    /// A byte order mark and unknown keys are tolerated. Text that breaks off is dropped as a
    /// whole: light falls back to 1 although its 0 could be read.
    /// </summary>
    [Theory]
    [InlineData("\uFEFF{\"light\":0,\"unknown\":[1,{}]}", 0)]
    [InlineData("{\"light\":0,\"bloom\":tr", 1)]
    [InlineData("\0\0\0", 1)]
    [InlineData("", 1)]
    public void The_game_starts_whatever_the_settings_file_holds(string text, int light)
    {
        // Moves the volume away from its default, so that the 0.5 expected below can't be a
        // leftover from memory.
        LocalStorage.musicVolume = 0;
        World.Reset();
        DiskQueue.Write(LocalStorage.jsonPath, Encoding.UTF8.GetBytes(text));
        Restart();

        Assert.Equal((light, 0.5f), (LocalStorage.light, LocalStorage.musicVolume));
    }

    [Fact]
    public void A_record_with_one_wrong_byte_is_no_save()
    {
        var path = Const.dataPath + "record";
        GameTools.SaveProtoBuf(path, new ProtoItem { Id = 7, Num = 300 });
        Assert.Equal(300, GameTools.LoadProtoBuf<ProtoItem>(path)!.Num);
        DiskQueue.Finish();
        var bytes = File.ReadAllBytes(path);
        // Flips the lowest bit of one byte, writes the file and flips the bit back, so each round
        // has exactly one wrong byte. Many such changes would still decode as a valid record with
        // another number, so decoding alone would not notice them.
        for (var place = 0; place < bytes.Length; place++)
        {
            bytes[place] ^= 1;
            File.WriteAllBytes(path, bytes);
            bytes[place] ^= 1;
            Assert.Null(GameTools.LoadProtoBuf<ProtoItem>(path));
        }
    }

    [Fact]
    public void Marks_belong_to_one_player()
    {
        var early = new ProtoItem { Id = 1 };
        var item = new ProtoItem { Id = 2 };
        // Added before any player is set, so it must not turn up among the marks of player 123.
        LocalUserStorage.AddNewProtoItem(early);
        LocalUserStorage.Init(123);
        LocalUserStorage.AddNewProtoItem(item);
        // A piece that has a WidgetGroupId gets no mark, which is why localWidgets is empty below.
        LocalUserStorage.AddNewProtoWidget(new ProtoWidget { Id = "worn", WidgetGroupId = "g1" });
        LocalUserStorage.AddNewLogisticsSkill(12, 3, 1);
        LocalUserStorage.ClearNewLogisticsSkill(12);

        LocalUserStorage.Init(456);
        Assert.False(LocalUserStorage.ContainsNewProtoItem(item));

        LocalUserStorage.Init(123);
        Assert.Equal([item.Id], LocalUserStorage.localItems.Keys);
        Assert.Empty(LocalUserStorage.localWidgets);
        // Clearing takes away the mark but keeps the memory of the skill, so that it isn't
        // announced again.
        Assert.True(LocalUserStorage.HasNewLogisticsSkill(12, 3, 1) && !LocalUserStorage.ContainsNewLogisticsSkill(12));
    }

    [Fact]
    public void A_piece_seen_in_the_stores_is_still_new_in_the_hangar()
    {
        var piece = new ProtoWidget { Id = "built" };
        LocalUserStorage.Init(1);
        LocalUserStorage.AddNewProtoWidget(piece);
        // Clears only the mark for the stores; the hangar keeps its own.
        LocalUserStorage.SeeInStores(piece);
        Assert.Equal((false, true), (LocalUserStorage.IsNewInStores(piece), LocalUserStorage.ContainsNewProtoWidget(piece)));
    }

    [Fact]
    public void A_base_skill_that_was_seen_is_new_again_only_at_a_higher_level()
    {
        var unlock = new MCVNatureUnlockSkillData { GirlID = 12, NatureID = 3, NatureLevel = 1 };
        DatasManager.ReceiveFromBaseDatas([new[] { unlock }]);
        DatasManager.DataUtils.CacheDatas();
        LocalUserStorage.Init(1);

        // Level 0 unlocks nothing, level 1 is new once and then known, and level 2 is new again.
        // The cases depend on each other and must run in this order.
        Assert.Equal([false, true, false, true], new[] { 0, 1, 1, 2 }.Select(IsNewAt));

        static bool IsNewAt(int level)
        {
            // Takes the mark off first, so that a mark found afterwards can only come from the
            // refresh.
            LocalUserStorage.ClearNewLogisticsSkill(12);
            var trait = new GirlNature { AttrId = 3, AttrLvl = level };
            LocalUserStorage.RefreshNewLogisticsSkill(new() { Id = 12, NatureDic = { [3] = trait } });
            return LocalUserStorage.ContainsNewLogisticsSkill(12);
        }
    }

    [Fact]
    public void A_sort_out_of_range_is_mended_in_the_file()
    {
        LocalStorage.MCVPilotSort = 5;
        Assert.Equal(2, DataTools.GetLocalStorageSort(4));
        Assert.Contains("\"MCVPilotSort\":2", Written(LocalStorage.jsonPath));
    }

    [Fact]
    public void A_save_loads_as_its_own_class_or_not_at_all()
    {
        Assert.Null(GameTools.LoadByte<Pos>(SavePath));

        GameTools.SaveByte(SavePath, new Pos { X = 3, Y = -1 });
        Assert.Equal("3, -1", GameTools.LoadByte<Pos>(SavePath)?.ToString());
        // The file holds a Pos, so asking for another class gives null instead of a half-filled
        // object.
        Assert.Null(GameTools.LoadByte<LimitedValueData>(SavePath));

        GameTools.SaveProtoBuf(SavePath, new ProtoWidget { Id = "w1" });
        Assert.Equal("w1", GameTools.LoadProtoBuf<ProtoWidget>(SavePath)?.Id);

        DiskQueue.Write(SavePath, [0xFF, 0xFF, 0xFF]);
        Assert.Null(GameTools.LoadProtoBuf<ProtoWidget>(SavePath));
        Assert.Null(GameTools.LoadByte<Pos>(SavePath));
    }

    [Fact]
    public void A_full_disk_costs_settings_but_stops_nobody()
    {
        var preferences = Path.Combine(Folders.Writable, "Preferences.json");
        // A folder under the name of the temporary file makes the write fail, much as a full disk
        // would.
        Directory.CreateDirectory(LocalStorage.jsonPath + ".new");
        Directory.CreateDirectory(preferences + ".new");

        LocalStorage.Flush();
        Preferences.Set("island", "dry");

        // The value lives on in memory for this run although the file never received it.
        Assert.Equal("dry", Preferences.GetString("island"));
        Assert.DoesNotContain("island", Written(preferences));
        Directory.Delete(LocalStorage.jsonPath + ".new");
        Directory.Delete(preferences + ".new");
    }

    [Fact]
    public void A_failed_save_keeps_the_old_one()
    {
        GameTools.SaveByte(SavePath, new Pos { X = 1 });
        DiskQueue.Finish();
        // Blocks the temporary file, so the second save fails before it can touch the first.
        Directory.CreateDirectory(SavePath + ".new");

        GameTools.SaveByte(SavePath, new Pos { X = 2 });
        DiskQueue.Finish();
        Assert.Equal(1, GameTools.LoadByte<Pos>(SavePath)?.X);
    }

    [Fact]
    public void No_frame_waits_for_a_slow_disk_and_nothing_is_lost_on_the_way_out()
    {
        using var disk = new ManualResetEventSlim();
        DiskQueue.Finish();
        // Holds the writes back until the event is set. The limit of ten seconds keeps a failing
        // test from hanging for good.
        DiskQueue.Delay = () => disk.Wait(TimeSpan.FromSeconds(10));
        LocalUserStorage.Init(1);
        for (var piece = 0; piece < 100; piece++)
            LocalUserStorage.AddNewProtoWidget(new() { Id = $"{piece}" });
        LocalStorage.musicVolume = 0.25f;
        LocalStorage.Flush();
        Preferences.Set("island", "dry");
        GameTools.SaveByte(SavePath, new Pos { X = 1 });
        GameTools.SaveByte(SavePath, new Pos { X = 2 });
        Frames();

        // Nothing is on disk yet, but loading already gives the later of the two saves, so reads
        // must see what is still queued.
        Assert.Equal((false, 2), (File.Exists(SavePath), GameTools.LoadByte<Pos>(SavePath)?.X));
        LocalStorage.soundVolume = 0.75f;
        LocalStorage.Flush();
        DiskQueue.Delay = () => Thread.Sleep(20);
        disk.Set();
        // Disposing a host is the way out of the game, and it has to wait for the queue. With 20
        // milliseconds to each write, leaving early would lose data.
        Host.Headless(Screen.Width, Screen.Height).Dispose();
        DiskQueue.Delay = null;

        Assert.Contains("\"soundVolume\":0.75", File.ReadAllText(LocalStorage.jsonPath));
        Restart();
        LocalUserStorage.Init(1);
        // Drops what is held in memory, so that the next read has to come from the file.
        Preferences.Forget();
        Assert.Equal((0.25f, 0.75f), (LocalStorage.musicVolume, LocalStorage.soundVolume));
        Assert.Equal((100, "dry", 2),
            (LocalUserStorage.localWidgets.Count, Preferences.GetString("island"), GameTools.LoadByte<Pos>(SavePath)?.X));
    }

    [Fact]
    public void A_file_that_changes_all_the_time_keeps_no_other_waiting()
    {
        const int most = 9;
        var (other, changes) = (SavePath + "2", 0);
        DiskQueue.Finish();
        // Queues the first file again each time the queue writes, until the other file exists. A
        // queue that always took the first file would use up all nine changes; the cap also lets
        // Finish return in that case.
        DiskQueue.Delay = () =>
        {
            if (!File.Exists(other) && changes++ < most)
                DiskQueue.Write(SavePath, [1]);
        };
        DiskQueue.Write(SavePath, [1]);
        DiskQueue.Write(other, [2]);
        DiskQueue.Finish();
        DiskQueue.Delay = null;
        Assert.InRange(changes, 1, most - 1);
    }

    [Fact]
    public void A_slider_writes_twice_a_second_and_its_last_value_too()
    {
        Seconds(1);
        DiskQueue.Finish();
        var times = 0;
        DiskQueue.Delay = () => times++;
        for (var frame = 0; frame < 60; frame++)
        {
            LocalStorage.musicVolume = frame / 64f;
            LocalStorage.Flush();
            Frames();
            // Empties the queue after each frame, so that writes are counted one by one and can't
            // merge while they wait.
            DiskQueue.Finish();
        }

        // The last value may fall inside the pause between two writes, and needs this time to be
        // written.
        Seconds(0.5f);
        DiskQueue.Finish();
        DiskQueue.Delay = null;
        Assert.InRange(times, 2, 4);
        // Dividing by 64 gives values that a float holds exactly, so 59 / 64 reads 0.921875 both
        // here and in the file.
        Assert.Contains($"\"musicVolume\":{59 / 64f}", File.ReadAllText(LocalStorage.jsonPath));
    }

    /// <summary>What the disk holds a moment later; nothing if it took no file.</summary>
    private static string Written(string path)
    {
        // Settings are written only as time passes, so a second goes by before the queue is
        // emptied.
        Seconds(1);
        DiskQueue.Finish();
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }
}
