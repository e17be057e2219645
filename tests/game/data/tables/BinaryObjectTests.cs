/*
 * Tests the binary format of the data tables, which BinaryObjects both writes and reads. Rows is
 * the shared sample, with a gap, a two-dimensional array, a dictionary, nested objects and one
 * object used twice. It is read back by BinaryObjects and by the NrbfDecoder of .NET, then cut and
 * altered to show that bad input ends in InvalidDataException.
 */
using System.Formats.Nrbf;
using System.Text;

namespace Tideward.Tests;

public sealed class BinaryObjectTests
{
    private static readonly PrefabData Spark = PrefabData.Create("spark");

    private static readonly BaseData?[] Rows =
    [
        new GirlData { ID = 12, Name = "澪", ProfessionType = ProfessionType.Sniper,
            RepeatTransform = new[,] { { 1, 2 }, { 4, 5 } } },
        null,
        new BulletData { hitSpark = [Spark, Spark], hurtEffectTime = 2 },
        new GirlPartData { FaceNames = { ["calm"] = "a", ["joy"] = "a" } },
        new DialogRoleInfoData { spine_mask = [new(1, 2, 3, 4)] },
        new BattleConfigData { bossFrantic = { franticSceneTypes = [SceneType.TestStage] } },
    ];

    [Fact]
    public void Rows_come_back_as_they_were()
    {
        var bytes = BinaryObjects.ToBytes([Rows]);
        var read = (BaseData?[])BinaryObjects.Read(bytes);

        var girl = Assert.IsType<GirlData>(read[0]);
        Assert.Equal((12, "澪", ProfessionType.Sniper, 4), (girl.ID, girl.Name, girl.ProfessionType, girl.RepeatTransform[1, 0]));
        var bullet = Assert.IsType<BulletData>(read[2]);
        // The two entries must be one object again and not equal copies, so references have to
        // survive the trip.
        Assert.Same(bullet.hitSpark[0], bullet.hitSpark[1]);
        Assert.Equal("a", ((GirlPartData)read[3]!).GetFaceName("joy"));
        Assert.Equal(4, ((DialogRoleInfoData)read[4]!).spine_mask.Single().w);
        Assert.Equal([SceneType.TestStage], ((BattleConfigData)read[5]!).bossFrantic.franticSceneTypes);
        // Writing the result again gives the same length, which would change if a shared object
        // were doubled or a field dropped.
        Assert.Equal(bytes.Length, BinaryObjects.ToBytes([read]).Length);
    }

    [Fact]
    public void The_class_librarys_decoder_reads_what_we_write()
    {
        using var stream = new MemoryStream(BinaryObjects.ToBytes([Rows]));
        var rows = ((SZArrayRecord<SerializationRecord>)NrbfDecoder.Decode(stream)).GetArray();

        var girl = Assert.IsAssignableFrom<ClassRecord>(rows[0]);
        Assert.Equal("GirlData", girl.TypeName.FullName);
        // A field inherited from a base class is stored with that class's name and a plus sign in
        // front.
        Assert.Equal("澪", girl.GetString("BaseData+Name"));
        // An enum is stored as a small record of its own, with the number in value__.
        Assert.Equal(4, girl.GetClassRecord("ProfessionType")!.GetInt32("value__"));
    }

    [Theory]
    [InlineData("DatasManager")]
    [InlineData("System.IO.FileInfo")]
    public void Only_data_classes_are_created(string name)
    {
        var bytes = BinaryObjects.ToBytes(Spark);
        var at = bytes.AsSpan().IndexOf("PrefabData"u8);
        // Swaps the class name inside valid bytes. The byte before a name is its length, so it is
        // replaced too; one byte is enough for names shorter than 128.
        byte[] forged =
            [.. bytes[..(at - 1)], (byte)name.Length, .. Encoding.UTF8.GetBytes(name), .. bytes[(at + "PrefabData".Length)..]];
        Assert.Contains("no data class", Assert.Throws<InvalidDataException>(() => BinaryObjects.Read(forged)).Message);
    }

    [Fact]
    public void Damage_never_escapes_as_another_failure()
    {
        var bytes = BinaryObjects.ToBytes([Rows]);
        for (var at = 0; at < bytes.Length; at++)
        {
            // Each shorter beginning of the data, the empty one included, must be refused.
            Assert.Throws<InvalidDataException>(() => BinaryObjects.Read(bytes[..at]));
            var damaged = bytes.ToArray();
            // Flips seven bits of one byte in a fresh copy. Some changes merely alter a value and
            // still read well, so no exception is accepted too.
            damaged[at] ^= 0x7F;
            Assert.True(Record.Exception(() => BinaryObjects.Read(damaged)) is null or InvalidDataException);
        }
    }
}
