using Tideward.Map;

namespace Tideward.Tests.Map;

/// <summary>Nothing that is only seen takes the pointer from a map or a chart.</summary>
public sealed class OverlayTests : MapPageTest
{
    [Fact]
    public void What_lies_over_a_chart_and_a_map_lets_the_pointer_through()
    {
        OLUIPage.ShowPage<ChapterPage>();
        Settle();
        Assert.All(Overlay.Blinds(), Assert.Fail);
        Begin();
        Assert.All(Overlay.Blinds(), Assert.Fail);
        Map.Warn(Map, isInDanger: true);
        Seconds(1);
        Assert.All(Overlay.Blinds(), Assert.Fail);
    }
}
