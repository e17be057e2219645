/*
 * Checks the byte formats and file helpers: codec, deep copy, digests, version numbers, cipher,
 * CSV and zip. Most tests compare with literal bytes or texts, so a format change that still
 * survives its own round trip is noticed too. Parent and Child at the end are the sample data for
 * the codec and the deep copy. Tests that need files work in a folder from TestFolder.Create.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using MD5 = Tideward.Core.MD5;

namespace Tideward.Tests;

public sealed class EncodingTests
{
    /// <summary>
    /// An integer is doubled, with 1 added to its doubled magnitude when negative, then written in
    /// groups of seven bits, lowest first, where the top bit means that more follow. So 300 becomes
    /// 600 and gives d8 04, and -64 becomes 129 and gives 81 01. A string is its length and its
    /// bytes; an array has a 01 before its count, and byte elements stay raw.
    /// </summary>
    [Theory]
    [InlineData(-1, "03")]
    [InlineData(63, "7e")]
    [InlineData(-64, "81 01")]
    [InlineData(300, "d8 04")]
    [InlineData(int.MaxValue, "fe ff ff ff 0f")]
    [InlineData(int.MinValue, "81 80 80 80 10")]
    [InlineData("abc", "03 61 62 63")]
    [InlineData(new[] { DayOfWeek.Monday }, "01 01 02")]
    [InlineData(new byte[] { 200 }, "01 01 c8")]
    public void The_codec_writes_and_reads_these_bytes(object value, string hex)
    {
        Assert.Equal(hex, HexUtils.ToHex(Codec.Encode(value)));
        Assert.Equal(value, Codec.Decode(value.GetType(), HexUtils.ToBytes(hex)));
    }

    [Fact]
    public void The_codec_writes_base_fields_first_and_notices_a_short_input()
    {
        var bytes = Codec.EncodeInstance(new Child { a = 1, s = "abc", f = true, l = [1, -1], map = new() { ["k"] = null } });

        // The parts are a (02), s (03 61 62 63), f (01), l (01 for present, 02 for its count, then
        // 02 and 03) and map (01, 01, the key as 01 6b, and 00 for the null value).
        Assert.Equal("02 03 61 62 63 01 01 02 02 03 01 01 01 6b 00", HexUtils.ToHex(bytes));
        Assert.Equal(bytes, Codec.EncodeInstance(Codec.DecodeInstance<Child>(bytes)));
        // Three bytes end inside the string, which announces three characters but has only two
        // left.
        Assert.Throws<EndOfStreamException>(() => Codec.DecodeInstance<Child>(bytes[..3]));
    }

    [Fact]
    public void A_deep_copy_shares_nothing()
    {
        var source = new Child { l = [1], map = new() { ["k"] = new Parent { a = 5 } } };
        var copy = GameTools.DeepCopy(source)!;
        Assert.Equal(Codec.Encode(source), Codec.Encode(copy));

        // Equal bytes prove equal content only; changing the copy's list and nested object shows
        // that neither is shared with the source.
        copy.l![0] = 2;
        copy.map!["k"]!.a = 6;
        Assert.Equal((1, 5), (source.l[0], source.map["k"]!.a));
    }

    [Fact]
    public void Digests_and_versions_match_known_values()
    {
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", MD5.md5(""));
        Assert.Equal(0xCBF43926, CRC32.crc32("123456789"));
        Assert.Equal("12.34.56.78", Const.GetVersionString(912345678));
        // Each part after the first takes four digits: 1, 0014, 0000, 0000.
        Assert.Equal(1001400000000, VersionUtils.VersionName2VersionCode("1.14.0.0"));
        Assert.Equal("1.1.40.0001", VersionUtils.VersionCodeInc("1.1.40.0000", 1));
    }

    [Fact]
    public void The_cipher_needs_its_key_from_the_settings()
    {
        // The halves are read with their lowest byte first, so together they form the key bytes
        // 00, 01, 02 up to 0f.
        ProgramSettings.Current = new() { cipherKeyLow = 0x0706050403020100, cipherKeyHigh = 0x0f0e0d0c0b0a0908 };
        var plain = Convert.FromHexString("00112233445566778899aabbccddeeff");
        var secret = SecretHelper.Encrypt(plain);

        // The example of the AES standard.
        Assert.Equal("691f40f880bf48bf793a4bd923d220f5", Convert.ToHexStringLower(secret[16..32]));
        Assert.Equal(plain, SecretHelper.Decrypt(secret));

        // Without the key halves in the settings, even data encrypted a moment ago no longer
        // decrypts.
        ProgramSettings.Current = new();
        Assert.Throws<CryptographicException>(() => SecretHelper.Decrypt(secret));
    }

    [Fact]
    public void Csv_keeps_commas_quotes_and_an_unended_last_line()
    {
        var path = Path.Combine(TestFolder.Create(), "table.csv");
        string[][] table = [["a", ""], ["c,d", "say \"hi\"\n"]];
        // The raw tail adds an empty line, which must not become a row, and a last row without a
        // line break, which must.
        File.WriteAllBytes(path, [.. CSVUtils.Encode(table), .. "\n\nlast"u8]);

        Assert.Equal([.. table, ["last"]], CSVUtils.Decode(path));
        // Rows and columns in the message count from 1, and the comma in "c,d" is what the check
        // objects to.
        Assert.StartsWith("2行1列，非法字符“c,”", Assert.Throws<FormatException>(() => CSVUtils.Decode(path, check: true)).Message);
    }

    [Fact]
    public void An_archive_cannot_write_outside_its_folder()
    {
        var root = TestFolder.Create();
        var zip = Path.Combine(root, "a.zip");
        using (var archive = ZipFile.Open(zip, ZipArchiveMode.Create))
            Array.ForEach(["in/good", "../bad", "../out-too/bad", Path.Combine(root, "bad")], name => archive.CreateEntry(name));

        ZipUtility.Decompress(zip, Path.Combine(root, "out"));

        var files = Directory.GetFiles(root, "*", SearchOption.AllDirectories);
        Assert.Equal(["a.zip", "good"], files.Select(Path.GetFileName).Order());
    }

    [Fact]
    public void A_packed_file_comes_back_as_text_and_a_block_behind_its_length()
    {
        var file = Path.Combine(TestFolder.Create(), "tide.txt");
        File.WriteAllText(file, "漲潮");
        var offset = 1;

        ZipUtility.CompressAndSaveTo(file + ".zip", file);
        // The 9 on either side is foreign data: offset 1 skips the first, and the stored length
        // keeps the last out of the block.
        var block = Codec.DeSize([9, .. Codec.EnSize(File.ReadAllBytes(file + ".zip")), 9], ref offset);

        Assert.Equal("漲潮", ZipUtility.ReadAndConvertToStringFromZip(block));
        Assert.Equal((MD5.md5("漲潮"), CRC32.crc32("漲潮")), (MD5.md5file(file), CRC32.crc32file(file)));
        Assert.StartsWith("md5file() fail", Assert.Throws<IOException>(() => MD5.md5file(file + ".gone")).Message);
    }

    [Fact]
    public void A_folder_is_packed_with_all_below_it()
    {
        var folder = TestFolder.Create();
        File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "hold")).FullName, "salt"), [7]);
        var packed = new MemoryStream();

        // The archive writes its directory when disposed, so this block must end before packed is
        // read; leaveOpen keeps the stream usable.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            ZipUtility.Compress(folder, archive);

        Assert.Equal([[7]], ZipUtility.DecompressData(packed));
    }

    public class Parent
    {
        public int a;
        public string? s;
    }

    public sealed class Child : Parent
    {
        public bool f;
        public List<int>? l;
        public Dictionary<string, Parent?>? map;
    }
}
