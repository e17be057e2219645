/*
 * Checks how energy is computed from a stored value, its moment and the present, without a running
 * timer.
 */
namespace Tideward.Tests;

public class EnergyTests
{
    private const int Minute = 60_000;

    [Theory]
    [InlineData(98, 4.5, 98, "02:07:30")]
    [InlineData(98, 6, 99, "02:06:00")]
    [InlineData(98, 30, 103, "01:42:00")]
    [InlineData(98, 600, 120, "00:00:00")]
    [InlineData(130, 600, 130, "00:00:00")]
    [InlineData(98, -600, 98, "02:12:00")]
    public void Strength_comes_back_up_to_its_cap(int stored, double minutes, int now, string full)
    {
        // From 98, 22 points of 6 minutes are missing, 132 minutes; 4.5 of them gone leaves
        // 02:07:30. An earlier moment counts as no time passed.
        var (energy, moment) = (new Energy(stored, 1000 * Minute, Cap: 120, SecondsPerPoint: 360), (long)((1000 + minutes) * Minute));
        Assert.Equal(now, energy.At(moment).Value);
        Assert.Equal(full, $"{energy.UntilFull(moment)}");
    }

    [Fact]
    public void Ten_looks_come_to_the_same_as_one()
    {
        var stored = new Energy(3, 0, Cap: 120, SecondsPerPoint: 360);
        var looked = stored;
        for (var look = 1; look <= 10; look++)
            looked = looked.At(look * 47 * Minute);
        Assert.Equal(stored.At(470 * Minute), looked);
    }
}
