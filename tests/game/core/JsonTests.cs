/*
 * Pins down the JSON dialect of JSONUtils: how values are written, what survives a copy, and how
 * text that doesn't fit is read. Encode and DeepCopy work on the Sample classes below, Decode is
 * led by the type it is asked for, and GetDict answers null for text it can't use.
 */
using static Tideward.Core.JSONUtils;

namespace Tideward.Tests;

public sealed class JsonTests
{
    /// <summary>
    /// Only the null members grid, map and inner drop out. Sunday is the zero value of DayOfWeek
    /// and is written all the same, so an enum doesn't count as a default here.
    /// </summary>
    [Fact]
    public void Writes_an_entry_to_a_line_and_leaves_out_defaults() => Assert.Equal(
        "{\n\t\"count\":3,\n\t\"reals\":[\n\t\t0.5,\n\t\t1E-05,\n\t\tNaN\n\t],\n\t\"day\":\"Sunday\",\n\t\"text\":\"\\'\\n好\"\n}",
        Encode(new Sample { count = 3, reals = [0.5f, 0.00001f, float.NaN], text = "'\n好" }, EncodeOption.IgnoreDefaultValue));

    [Fact]
    public void Every_kind_survives_the_round_trip()
    {
        var sample = new Sample
        {
            count = int.MinValue,
            day = DayOfWeek.Friday,
            grid = new[,] { { 1, 2 }, { 3, 4 } },
            map = new() { [DayOfWeek.Monday] = new() { [7] = true } },
            inner = new Derived { extra = 1L << 40 },
        };

        var copy = JSONUtils.DeepCopy(sample)!;

        // The member is declared as Sample, so the copy has to carry the real class along to come
        // back as Derived. The number, 2 to the power of 40, would not fit an int.
        Assert.Equal(1L << 40, Assert.IsType<Derived>(copy.inner).extra);
        Assert.Equal(Encode(sample), Encode(copy));
    }

    /// <summary>
    /// A value that doesn't fit gives the type's default: 1.5 is not cut to 1 for an int, and 5 is
    /// no DayOfWeek though Friday has that number. For object the smallest fitting kind is chosen,
    /// so 4294967296, one past the uint range, becomes a long.
    /// </summary>
    [Theory]
    [InlineData("\"12\"", typeof(int), 12)]
    [InlineData("1.5", typeof(int), 0)]
    [InlineData("{\"a\":1}", typeof(int), 0)]
    [InlineData("1E99", typeof(float), 0f)]
    [InlineData("True", typeof(bool), false)]
    [InlineData("12", typeof(string), "12")]
    [InlineData("\"null\"", typeof(string), null)]
    [InlineData("\"\\u597d\\x41\\/\"", typeof(string), "好A/")]
    [InlineData("5", typeof(DayOfWeek), null)]
    [InlineData("[1 2,]", typeof(int[]), new[] { 1, 2 })]
    [InlineData("3", typeof(object), 3)]
    [InlineData("4294967296", typeof(object), 4294967296L)]
    [InlineData("1.5", typeof(object), 1.5f)]
    [InlineData("1.5E+300", typeof(object), 1.5E+300)]
    public void The_declared_type_decides(string text, Type type, object? value) => Assert.Equal(value, Decode(type, text));

    [Theory]
    [InlineData("")]
    [InlineData("{\"action\":1E5}")]
    [InlineData("{\"action\":[}}")]
    [InlineData("{\"action\":\"\\q\"}")]
    [InlineData("{\"action\":\"\\u12")]
    [InlineData("{\"other\":1}")]
    [InlineData("{\"action\":{\"#className\":\"System.Diagnostics.Process\"}}")]
    [InlineData("{\"action\":{\"#className\":\"Tideward.Core.Game\"}}")]
    public void Bad_text_from_outside_gives_nothing(string text) => Assert.Null(GetDict(text, "action"));

    /// <summary>
    /// A reader that recursed without a limit would overflow the stack, which .NET can't catch, and
    /// the whole test run would end.
    /// </summary>
    [Fact]
    public void Endless_nesting_is_refused() => Assert.Null(GetDict("{\"a\":" + new string('[', 1_000_000)));

    /// <summary>
    /// Pos is not a Sample, so the tag is passed over and the rest of the object is still read.
    /// </summary>
    [Fact]
    public void A_tag_that_names_a_stranger_gives_the_declared_class() =>
        Assert.IsType<Sample>(Decode<Sample>("{\"#className\":\"Tideward.Core.Pos\",\"count\":1}"));

    public class Sample
    {
        public int count;
        public List<float>? reals;
        public DayOfWeek day;
        public string? text;
        public int[,]? grid;
        public Dictionary<DayOfWeek, Dictionary<int, bool>>? map;
        public Sample? inner;
    }

    [Serializable]
    public sealed class Derived : Sample
    {
        public long extra;
    }
}
