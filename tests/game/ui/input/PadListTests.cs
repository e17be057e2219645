using Tideward.Features.Harbour;
using Tideward.Features.Items;
using Tideward.Features.Pilots;
using Tideward.Features.Social;
using Tideward.Features.Tasks;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.UI;

/// <summary>Lists that are longer than their place, for a player who has nothing but the cross of a gamepad.</summary>
public sealed class PadListTests : CampaignTest
{
    /// <summary>More than the longest list has rows.</summary>
    private const int MostPushes = 200;

    /// <summary>Units of the content that may stay hidden.</summary>
    private const float Margin = 8;

    [Fact]
    public void The_cross_shows_whole_lists_there_and_back()
    {
        HaveEverything();
        Rehearse("harbour", 5);
        Do(ServerManager.GetMCVInfo());
        Type[] pages =
        [
            typeof(AchievementPage), typeof(BackpackPage), typeof(BaseCarRoomsInfoPage), typeof(CharacterPage), typeof(DailyTaskPage),
            typeof(MailPage),
        ];
        foreach (var page in pages)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage(page.Name);
            Settle();
            var list = ScreenQuery.Lists().First();
            PointInto(list);
            Vector2 last = list.Vertical ? new(0, list.Range.Y) : new(list.Range.X, 0);
            Push(list, list.Vertical ? Key.PadDown : Key.PadRight, last);
            PointInto(list);
            Push(list, list.Vertical ? Key.PadUp : Key.PadLeft, Vector2.Zero);
        }
    }

    private static void PointInto(ScrollView list)
    {
        InputFeed.MovePointer(Vector2.Zero, Key.PadA);
        Frames(2);
        PadHand.PointAt(ScreenQuery.Controls().First(
            box => box.Node.IsWithin(list.Content.Node) && ScreenQuery.Obstacle(box, afterLull: true) is null));
    }

    /// <summary>Until the frame leaves the list, which must then show its end.</summary>
    private static void Push(ScrollView list, Key way, Vector2 end)
    {
        for (var pushes = 0; pushes < MostPushes && PadHand.Target?.Node.IsWithin(list.Content.Node) != false; pushes++)
        {
            var before = (PadHand.Target, list.Offset);
            InputFeed.Tap(way);
            Seconds(0.2f);
            if (before == (PadHand.Target, list.Offset))
                break;
        }

        Assert.True(Vector2.Distance(list.Offset, end) < Margin, $"{list.Node.Path} at {list.Offset}, not {end}");
    }
}
