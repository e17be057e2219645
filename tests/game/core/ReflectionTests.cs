/*
 * Checks the helpers that reach fields, properties and methods by name, using a small class pair
 * in which Ferry extends Boat. Both classes tag a method with the same name, and the methods are
 * not public, so order, overriding and access can all be seen.
 */
using System.Reflection;

namespace Tideward.Tests;

public sealed class ReflectionTests
{
    [Fact]
    public void Members_are_listed_from_the_base_class_down()
    {
        Assert.Equal(["depth", "cargo", "crew"], ReflUtils.GetFields(typeof(Ferry), ReflUtils.PublicInstance).Select(Name));
        Assert.Equal(typeof(Boat), ReflUtils.GetCommonType([new Ferry(), new Boat()]));
        Assert.Equal(typeof(Ferry), ReflUtils.GetType(typeof(Ferry).FullName!));

        static string Name(FieldInfo field) => field.Name;
    }

    [Fact]
    public void Of_two_methods_with_one_name_the_derived_one_runs()
    {
        var ferry = new Ferry();
        var methods = new MethodAtts(ferry);

        // Bell and Horn both answer to this name, and the class further down wins. A name that
        // nobody carries throws, unlike in GameTools below.
        methods.Run("signal");

        Assert.Equal("horn", ferry.Sound);
        Assert.Throws<KeyNotFoundException>(() => methods.Run("sink"));
    }

    [Fact]
    public void Members_are_reached_by_name_and_a_missing_one_is_no_failure()
    {
        var ferry = new Ferry();

        // Despite the helper's name, crew is a field, so fields are reached as well as properties.
        GameTools.SetInstancePropertyValue(ferry, "crew", 3);
        GameTools.ExcuteCommand(ferry, "Horn", null);

        Assert.Equal((3, 0), (GameTools.GetNumberPropertyValue(ferry, "crew"), GameTools.GetFloatPropertyValue(ferry, "none")));
        Assert.Equal("horn", GameTools.GetStringPropertyValue(ferry, "Sound"));
        Assert.Null(GameTools.ExcuteCommand(ferry, "Sink", null));
        Assert.Equal("X:1;Y:0;", GameTools.SerializeObject(new Pos { X = 1 }));
    }

    [Theory]
    [InlineData(DeepCopyType.FieldOnly, null)]
    [InlineData(DeepCopyType.ContainsProperty, "bell")]
    public void A_copy_has_its_own_grids_and_takes_properties_only_when_asked(DeepCopyType kind, string? sound)
    {
        var ferry = new Ferry { Sound = "bell", cargo = new[,] { { 1, 2 } } };

        var copy = GameTools.DeepCopy(ferry, kind)!;
        // Changes the source after copying; the copy would show 0 instead of 2 if both shared one
        // grid.
        ferry.cargo[0, 1] = 0;

        Assert.Equal((sound, 2), (copy.Sound, copy.cargo![0, 1]));
    }

    public class Boat
    {
        public float depth;

        public string? Sound { get; set; }

        [Method("signal")]
        protected void Bell() => Sound = "bell";
    }

    public sealed class Ferry : Boat
    {
        public int[,]? cargo;
        public int crew;

        [Method("signal")]
        internal void Horn() => Sound = "horn";
    }
}
