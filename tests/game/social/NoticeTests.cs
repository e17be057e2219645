using Tideward.Tests.Media;

namespace Tideward.Tests.Social;

public sealed class NoticeTests : GameTest
{
    private const string Picture =
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    private static bool HasBanner => World.Find("titleImage") is { ActiveInTree: true };

    [Fact]
    public void A_notice_shows_the_picture_at_its_address_and_does_without_one_that_cannot_be_had()
    {
        TestContent.LoadTables();
        var folder = TestFolder.Create();
        File.WriteAllBytes($"{folder}/pier.png", Convert.FromBase64String(Picture));
        File.WriteAllText($"{folder}/words.png", "no picture");
        using var server = new ContentServer(folder);
        UICommonData.SaveNoticeData(
        [
            new() { title = "碼頭", sort = 1, bar = $"{server.Url}/pier.png" },
            new() { title = "缺頁", sort = 2, bar = $"{server.Url}/missing.png" },
            new() { title = "寫錯", sort = 3, bar = $"{server.Url}/words.png" },
        ]);
        OLUIPage.ShowPage<NoticePage>();
        Await(() => IsShown<NoticePage>() && HasBanner);
        Await(() => HttpCall.InFlight == 0);
        foreach (var title in (string[])["缺頁", "寫錯"])
        {
            Hand.Tap(Labelled(title));
            Frames(3);
            Assert.False(HasBanner);
        }

        Hand.Tap(Labelled("碼頭"));
        Frames(3);
        Assert.True(HasBanner);
    }
}
