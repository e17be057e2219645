/*
 * Checks where boxes end up on the screen: by their settings, by the size of the window, and under
 * rows, grids and fitters. The views are written as text, and AssertCovers compares their
 * rectangles, counted from the lower left corner. Unless a test resizes it, the screen measures
 * 1136 by 640, from which the expected numbers follow.
 */
namespace Tideward.Engine.Tests.UI;

public class LayoutTests : ViewTest
{
    [Theory]
    [InlineData("size=200,40", 468, 300, 200, 40)]
    [InlineData("height=40", 0, 300, 1136, 40)]
    [InlineData("dock=TopLeft at=16,-12 size=200,40", 16, 588, 200, 40)]
    [InlineData("size=200,40 dock=BottomRight at=-16,12", 920, 12, 200, 40)]
    [InlineData("dock=TopEdge height=40 at=0,-10 inset=20,99,30,99", 20, 590, 1086, 40)]
    [InlineData("inset=1,2,3,4", 1, 4, 1132, 634)]
    public void Node_line_places_the_box(string settings, float x, float y, float width, float height)
    {
        Show($"View {settings}");
        AssertCovers("View", x, y, width, height);
    }

    [Theory]
    [InlineData(2272, 1280, true, 2072, 1200, 200, 80)]
    [InlineData(2000, 640, false, 1900, 600, 100, 40)]
    [InlineData(568, 600, true, 518, 580, 50, 20)]
    public void Canvas_follows_the_window(
        int screenWidth, int screenHeight, bool flat, float x, float y, float width, float height)
    {
        Show("View dock=TopRight size=100,40");
        Canvas.Camera!.Orthographic = flat;
        Screen.Resize(screenWidth, screenHeight);
        Frames();
        AssertCovers("View", x, y, width, height);
    }

    [Fact]
    public void Box_moved_through_its_node_stays_there()
    {
        var view = Show("View dock=TopLeft size=100,40");
        view.LocalPosition += new Vector3(30, -20, 0);
        Frames();
        Assert.Equal(new Vector2(30, -20), view.Get<Box>()!.At);
    }

    [Fact]
    public void Row_wraps_its_fitted_labels_and_closes_gaps()
    {
        Show("""
            View dock=BottomLeft height=30
              +Row gap=10 padding=5 stretch=true
              +Fitter width=true
              Name
                +Label text=洋澪 size=20
                +Fitter width=true
              Mark size=20
              Last size=30
            """);
        // Padding 5, name 40, gap 10, mark 20, gap 10: the last begins at 85, and the view ends at
        // 85 + 30 + 5 = 120.
        AssertCovers("Last", 85, 5, 30, 20);
        AssertCovers("View", 0, 0, 120, 30);

        Part("Mark").Active = false;
        Part<Label>("Name").Text = "墨";
        Frames();
        // A hidden child takes its gap along: 5 + 20 + 10 = 35.
        AssertCovers("Last", 35, 5, 30, 20);
    }

    [Fact]
    public void Grid_takes_as_many_columns_as_fit_and_leaves_animated_cells_alone()
    {
        Show("""
            View dock=TopLeft width=110
              +Grid cell=50 gap=10
              +Fitter height=true
              A size=1
              B size=1
              C size=1
            """);
        // Two cells and a gap fill the 110 exactly; the third cell opens a second row, so the
        // height becomes 110 too.
        AssertCovers("B", 60, 590, 50, 50);
        AssertCovers("View", 0, 530, 110, 110);

        Part<Box>("C").At += new Vector2(7, 0);
        Frames();
        AssertCovers("C", 7, 530, 50, 50);
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(0.5f, 2)]
    [InlineData(1, 1)]
    public void A_canvas_leans_from_matching_the_width_to_matching_the_height(float share, float pixelsPerUnit)
    {
        (Canvas.Reference, Canvas.Scaling, Canvas.HeightShare) = (Screen.Size / new Vector2(4, 1), Scaling.MatchWidth, share);
        Assert.Equal(pixelsPerUnit, Canvas.PixelsPerUnit, 0.001f);
    }
}
