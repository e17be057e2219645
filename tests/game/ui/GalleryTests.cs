/*
 * Compares the first line of each .tour file under the widgets folder with "widget" plus the name
 * of each gallery widget; a widget without such a line fails.
 */
using Tideward.Debugging;

namespace Tideward.Tests.UI;

public sealed class GalleryTests
{
    [Fact]
    public void Every_widget_of_the_gallery_has_a_tour_of_its_own()
    {
        var folder = Path.Combine(TestContent.Repository, "tests", "tours", "widgets");
        var openings = Directory.GetFiles(folder, "*.tour", SearchOption.AllDirectories)
            .Select(tour => File.ReadLines(tour).First());
        Assert.Empty(GalleryView.Widgets.Select(widget => $"widget {widget}").Except(openings));
    }
}
