/*
 * Examines the geometry that AdvancedImage builds and the area in which it takes the pointer. Each
 * test spawns one image with its options written in the view text, then reads the mesh vertices or
 * asks for hits at chosen points. Positions are measured from the middle of the image, so mirrored
 * halves can be compared by sign.
 */
namespace Tideward.Tests.UI;

public sealed class SpriteShapeTests : KitTest
{
    [Theory]
    [InlineData(2, 75, true)]
    [InlineData(1, 75, false)]
    [InlineData(0.5f, 40, false)]
    public void The_area_that_takes_the_pointer_grows_and_shrinks_about_the_pivot(float scale, float x, bool isHit)
    {
        var image = Show<AdvancedImage>($"View size=100\n  +AdvancedImage hitScale={scale}");
        // The image reaches 50 from its centre. A scale of 2 makes that 100, so 75 hits; a scale
        // of 1 leaves 75 outside; 0.5 makes it 25, so even 40 misses, though the picture is drawn
        // there.
        Assert.Equal(isHit, HitTest.Top(Hand.CenterOf(image.Node) + new Vector2(x, 0)) == image);
    }

    [Theory]
    [InlineData("Sliced", true)]
    [InlineData("Tiled", false)]
    public void A_mirrored_box_is_one_box_whose_right_edge_repeats_the_left(string mode, bool isMirrored)
    {
        var box = Show<AdvancedImage>($"View size=200,100\n  +AdvancedImage sprite=ui_round mode={mode} horizontalMirror=true");
        var vertices = box.Mesh.Vertices.ToArray();
        // Mirrored means that each vertex has a partner at the negated X with the same texture
        // coordinate. Tiled mode must fail this in spite of horizontalMirror.
        Assert.Equal(isMirrored, vertices.All(one => vertices.Any(other =>
            Vector2.Distance(other.Position, one.Position with { X = -one.Position.X }) < 0.01f
            && Vector2.Distance(other.Uv, one.Uv) < 0.0001f)));

        // The edges are as wide as drawn, and nothing but the middle lies between them.
        if (isMirrored)
            Assert.Equal(5, vertices.Select(vertex => MathF.Round(vertex.Position.X, 2)).Distinct().Count());
    }

    /// <summary>The box is wider, or higher, than the picture.</summary>
    [Theory]
    [InlineData("400,100", "horizontalMirror")]
    [InlineData("100,400", "verticalMirror")]
    [InlineData("100,100", "horizontalMirror")]
    public void The_halves_of_a_mirrored_picture_that_keeps_its_shape_meet(string size, string mirror)
    {
        var image = Show<AdvancedImage>(
            $"View size={size}\n  +AdvancedImage sprite=icon_info mode=Simple keepAspect=true {mirror}=true");
        var half = image.Mesh.Vertices.ToArray().Take(4).Select(vertex => vertex.Position).ToList();
        // How far the first half reaches past the middle: the left half to the right, or the upper
        // half downwards. Below 0 there would be a gap, and above 3 too much overlap.
        var edge = mirror == "horizontalMirror" ? half.Max(corner => corner.X) : -half.Min(corner => corner.Y);
        Assert.InRange(edge, 0, 3);
    }

    [Fact]
    public void A_ring_is_neither_drawn_nor_hit_in_its_middle_and_its_corners()
    {
        var ring = Show<AdvancedImage>(
            "View size=100\n  +AdvancedImage sprite=ui_ring mode=Simple useSpriteMesh=true useSpriteHitArea=true");
        // The centre, a corner, and two points on the rim, 47 of the 50 units out.
        Vector2[] points = [new(0, 0), new(48, 48), new(47, 0), new(0, -47)];
        // Each four vertices in a row form one quad, and corners 3 and 1 lie opposite each other,
        // which is enough to span its rectangle.
        var quads = ring.Mesh.Vertices.ToArray().Chunk(4).Select(quad => Rect.Between(quad[3].Position, quad[1].Position));

        Assert.Equal([false, false, true, true], points.Select(ring.Accepts));
        Assert.Equal([false, false, true, true], points.Select(point => quads.Any(quad => quad.Contains(point))));
    }
}
