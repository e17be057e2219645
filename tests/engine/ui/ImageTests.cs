/*
 * Checks the meshes of images by area and centre of mass instead of by single corners, so that the
 * way they are cut into triangles does not matter. Weigh does the sum, and overlapping triangles
 * would show as too much area.
 */
namespace Tideward.Engine.Tests.UI;

public class ImageTests : ViewTest
{
    [Theory]
    [InlineData(Fill.Grow, 0.25f, -37.5f, 0)]
    [InlineData(Fill.Leftward, 0.25f, 37.5f, 0)]
    [InlineData(Fill.Upward, 0.5f, 0, -25)]
    [InlineData(Fill.Clockwise, 0.25f, 25, 25)]
    [InlineData(Fill.CounterClockwise, 0.5f, -25, 0)]
    [InlineData(Fill.Clockwise, 0.75f, 25 / 3f, -25 / 3f)]
    public void Fill_shows_that_share_on_that_side(Fill fill, float amount, float centerX, float centerY)
    {
        var (area, center) = Weigh(Show($"View size=100\n  +Image fill={fill} fillAmount={amount}").Get<Image>()!.Mesh);
        Assert.Equal(amount * 100 * 100, area, 1f);
        Assert.True(Vector2.Distance(new Vector2(centerX, centerY), center) < 0.1f, $"{center}");
    }

    [Fact]
    public void Sliced_sprite_keeps_its_borders_and_reaches_out_by_its_padding()
    {
        var image = Show("View size=200,100\n  +Image hollow=true").Get<Image>()!;
        image.Sprite = new Sprite(new Texture(64, 64)) { Border = new Vector4(20), Padding = 8 };
        // Padding of 8 makes the outside 216 by 116, and borders of 20 leave a hole of 176 by 76.
        Assert.Equal(216 * 116 - 176 * 76, Weigh(image.Mesh).Area, 1f);
    }

    private static (float Area, Vector2 Center) Weigh(UIMesh mesh)
    {
        var (total, moment) = (0f, Vector2.Zero);
        foreach (var triangle in mesh.Indices.ToArray().Chunk(3))
        {
            var corners = Array.ConvertAll(triangle, index => mesh.Vertices[index].Position);
            // Half the cross product is the area, whichever way round the corners run.
            var area = MathF.Abs(Vector2.Cross(corners[1] - corners[0], corners[2] - corners[0])) / 2;
            total += area;
            moment += area * (corners[0] + corners[1] + corners[2]) / 3;
        }

        return (total, moment / total);
    }
}
