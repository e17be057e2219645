/*
 * Checks how recordings in a zip are decoded in the background while their sheet is closed,
 * forgotten or damaged. Take.Wind hands out a reel at once and the decoding follows, so the tests
 * wait until the reel is done or has samples, 20 s at most. The entries of one archive share a
 * single stream, which is where decoding and closing can get in each other's way.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class TakeTests : WorldTest
{
    /// <summary>
    /// In a zip's central directory the unpacked size stands 24 bytes after the start of an entry's
    /// record.
    /// </summary>
    private const int SizeInIndex = 24, Takes = 12;

    /// <summary>The decoder wants one of them while the sheet that closes wants the other.</summary>
    [Fact]
    public void The_files_of_a_sheet_are_read_one_after_the_other()
    {
        using var sheet = new SlowStream();
        using (var zip = new ZipArchive(sheet, ZipArchiveMode.Create, leaveOpen: true))
        {
            zip.CreateEntryFromFile("Harbour.ogg", "1.ogg", CompressionLevel.NoCompression);
            zip.CreateEntryFromFile("Harbour.ogg", "2.ogg", CompressionLevel.NoCompression);
        }

        var takes = new ZipArchive(sheet).Entries.Select(entry => new Take("Sheet", entry)).ToList();
        takes.ForEach(take => take.Wind(loops: false, offset: 0));
        // Waits until a decoder is in the middle of a read, so that the closing below truly falls
        // into it.
        Assert.True(SpinWait.SpinUntil(() => sheet.IsRead, TimeSpan.FromSeconds(20)));
        takes[1].Close(isHeard: false);
        Assert.False(sheet.HasMixedUp);
    }

    [Fact]
    public void What_plays_plays_on_when_its_sheet_is_closed()
    {
        var path = Path.GetTempFileName();
        // Creating an archive refuses a file that exists, and GetTempFileName has just made one.
        // Only its name is wanted.
        File.Delete(path);
        using (var zip = ZipFile.Open(path, ZipArchiveMode.Create))
        {
            for (var take = 0; take < Takes; take++)
                zip.CreateEntryFromFile("Harbour.ogg", $"{take}.ogg", CompressionLevel.NoCompression);
            // Written last, since an archive being created takes one open entry at a time. It is
            // closed before the archive, as it was declared later.
            using var index = new StreamWriter(zip.CreateEntry("index").Open());
            for (var take = 0; take < Takes; take++)
                index.WriteLine($"Cue{take} takes=[{take}.ogg] seconds=1");
        }

        // Whether closing overtakes the decoders is a matter of chance, so it gets ten rounds with
        // twelve recordings each.
        for (var time = 0; time < 10; time++)
        {
            var sheet = CueSheet.Open("Sheet", path);
            var reels = Enumerable.Range(0, Takes)
                .Select(take => sheet.Find($"Cue{take}")!.Takes[0].Wind(loops: false, offset: 0).Reel).ToList();
            // Closed straight after winding, when some of the reels may not have been decoded yet.
            // They must all get their samples even so.
            sheet.Dispose();
            Assert.True(SpinWait.SpinUntil(
                () => reels.TrueForAll(reel => !reel.From(0, loops: false, default).IsEmpty), TimeSpan.FromSeconds(20)));
        }

        File.Delete(path);
    }

    /// <summary>A pilot says hundreds of lines in an evening, most of them once.</summary>
    [Fact]
    public void A_short_recording_leaves_memory_once_nobody_has_heard_it_for_minutes_and_is_heard_again()
    {
        using var sheet = new MemoryStream();
        using (var zip = new ZipArchive(sheet, ZipArchiveMode.Create, leaveOpen: true))
        {
            for (var take = 0; take < 3; take++)
                zip.CreateEntryFromFile("UI_Award.ogg", $"{take}.ogg", CompressionLevel.NoCompression);
        }

        var takes = new ZipArchive(sheet).Entries.Select(entry => new Take("Sheet", entry)).ToList();
        var first = Play(takes[0]);
        Seconds(100);
        Play(takes[1]);
        // After 100 s unheard it is still the same reel, and this play counts as hearing it again.
        Assert.Same(first, Play(takes[0]));
        Seconds(130);
        Play(takes[2]);
        // Now 130 s have passed since the last play, and the recording is decoded into a new reel.
        // Play itself checks that this one can be heard.
        Assert.NotSame(first, Play(takes[0]));

        static Reel Play(Take take)
        {
            var (reel, _) = take.Wind(loops: false, offset: 0);
            Assert.True(SpinWait.SpinUntil(() => reel.IsDone, TimeSpan.FromSeconds(20)));
            Assert.False(reel.From(0, loops: false, new StereoSample[1]).IsEmpty);
            return reel;
        }
    }

    /// <summary>A damaged size can be any number. One above two thousand millions is none for an array.</summary>
    [Theory]
    [InlineData(0xF0000000)]
    [InlineData(0x7FFFFFF0)]
    [InlineData(0x00100000)]
    public void A_damaged_recording_is_silent_and_its_sheet_closes_all_the_same(uint size)
    {
        // The first size does not fit an int, the second does but is above the longest array .NET
        // allows, and the third can be allocated but is not the size of the recording.
        var sheet = new MemoryStream();
        using (var zip = new ZipArchive(sheet, ZipArchiveMode.Create, leaveOpen: true))
            zip.CreateEntryFromFile("Harbour.ogg", "Harbour.ogg", CompressionLevel.NoCompression);
        // The stream's own memory and no copy, so the size written below is what the archive
        // reads. The last signature is looked for, because the directory comes after the
        // recording's data.
        var bytes = sheet.GetBuffer();
        var index = bytes.AsSpan().LastIndexOf("PK\x1\x2"u8);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(index + SizeInIndex), size);

        var take = new Take("Sheet", new ZipArchive(sheet).Entries[0]);
        var (reel, _) = take.Wind(loops: false, offset: 0);
        // Closing must not wait forever for, or fail on, a decoding that goes wrong.
        take.Close(isHeard: false);
        Assert.True(SpinWait.SpinUntil(() => reel.IsDone, TimeSpan.FromSeconds(20)));
        Assert.True(reel.From(0, loops: false, default).IsEmpty);
        Assert.NotEmpty(TakeErrors());
    }

    private sealed class SlowStream : MemoryStream
    {
        private int readers;

        public bool IsRead => readers > 0;

        public bool HasMixedUp { get; private set; }

        /// <summary>Those into a span come by here, too.</summary>
        public override int Read(byte[] buffer, int offset, int count)
        {
            // Counts the readers inside at the moment. A second one would move the position they
            // share, and the pause below gives it time to show up.
            HasMixedUp |= Interlocked.Increment(ref readers) > 1;
            Thread.Sleep(20);
            var read = base.Read(buffer, offset, count);
            Interlocked.Decrement(ref readers);
            return read;
        }
    }
}
