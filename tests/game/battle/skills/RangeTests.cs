/*
 * Holds one shared range, reaching from 2 to 10 along X, against GetFaceBounds and LimitInRange,
 * without a battle.
 */
namespace Tideward.Tests.Battles;

public sealed class RangeTests
{
    private static readonly RangeData Range = new() { rangeX = 10, minRangeX = 2, rangeZ = 3 };

    [Theory]
    [InlineData(1, 2, 10)]
    [InlineData(-1, -10, -2)]
    public void The_area_lies_between_the_near_and_the_far_edge_on_the_faced_side(int facing, float left, float right)
    {
        var area = Range.GetFaceBounds(Vector3.Zero, facing);
        Assert.Equal((left, right), (area.Min.X, area.Max.X));
    }

    /// <summary>
    /// 1 is pushed out to 2 and 50 drawn in to 10; 0 has no side to be pushed to and stays.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(-1, -2)]
    [InlineData(0, 0)]
    [InlineData(50, 10)]
    public void An_aim_point_is_kept_neither_too_close_nor_too_far(float aimed, float kept) =>
        Assert.Equal(kept, Range.LimitInRange(Vector3.Zero, Vector3.UnitX * aimed).X);
}
