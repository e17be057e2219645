using System.Buffers.Binary;
using System.IO.Compression;
using Tideward.Engine.Audio;

namespace Tideward.Engine.Tests.Audio;

public sealed class TakeTests : WorldTest
{
    private const int SizeInIndex = 24;

    /// <summary>A damaged size can be any number. One above two thousand millions is none for an array.</summary>
    [Theory]
    [InlineData(0xF0000000)]
    [InlineData(0x7FFFFFF0)]
    [InlineData(0x00100000)]
    public void A_damaged_recording_is_silent_and_its_sheet_closes_all_the_same(uint size)
    {
        var sheet = new MemoryStream();
        using (var zip = new ZipArchive(sheet, ZipArchiveMode.Create, leaveOpen: true))
            zip.CreateEntryFromFile("Harbour.ogg", "Harbour.ogg", CompressionLevel.NoCompression);
        var bytes = sheet.GetBuffer();
        var index = bytes.AsSpan().LastIndexOf("PK\x1\x2"u8);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(index + SizeInIndex), size);

        var take = new Take("Sheet", new ZipArchive(sheet).Entries[0]);
        var (reel, _) = take.Wind(loops: false, offset: 0);
        take.Close();
        Assert.True(SpinWait.SpinUntil(() => reel.IsDone, TimeSpan.FromSeconds(20)));
        Assert.True(reel.From(0, loops: false, default).IsEmpty);
        Assert.NotEmpty(TakeErrors());
    }
}
