/*
 * Checks how the panes of a wall fade in as Step goes from 0 to 1, reading each pane's alpha by
 * its index without a running game.
 */
using Tideward.Features.Collaboration;

namespace Tideward.Tests.Collaboration;

public class VestaWallTests
{
    private const int Rows = 10, Columns = 20;

    [Fact]
    public void Its_panes_come_in_column_by_column_from_the_last_one()
    {
        var wall = new VestaWall { Row = Rows, Col = Columns };
        Assert.All(Column(0).Concat(Column(Columns - 1)), alpha => Assert.Equal(0, alpha));

        wall.Step = 0.5f;
        Assert.All(Column(Columns - 1), alpha => Assert.Equal(1, alpha));
        Assert.All(Column(0), alpha => Assert.Equal(0, alpha));

        // The jitter keeps the first column from ever being whole.
        wall.Step = 1;
        Assert.All(Column(0), alpha => Assert.InRange(alpha, 0, 0.5f));

        // Panes are numbered down one column after another, so with 10 rows column 19 is panes 190
        // to 199.
        IEnumerable<float> Column(int column) => Enumerable.Range(column * Rows, Rows).Select(wall.AlphaOf);
    }

    [Fact]
    public void A_wall_that_changes_its_shape_alone_comes_in_like_a_new_one()
    {
        var wall = new VestaWall { Row = Rows, Col = Columns, Step = 0.5f };
        // This reading makes the wall work with its old shape first. Both shapes have 200 panes,
        // so their number alone does not give the change away.
        Panes(wall);
        (wall.Row, wall.Col) = (Columns, Rows);
        Assert.Equal(Panes(new() { Row = Columns, Col = Rows, Step = 0.5f }), Panes(wall));

        static float[] Panes(VestaWall wall) => [.. Enumerable.Range(0, Rows * Columns).Select(wall.AlphaOf)];
    }
}
