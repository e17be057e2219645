namespace Tideward.Tests.Chapters;

public sealed class SidePanelTests : CampaignTest
{
    private const int Sable = 13;

    [Theory]
    [InlineData("events", "活动任务")]
    [InlineData("stories", "单人故事")]
    public void A_closed_tab_says_so_and_opens_nothing(string tab, string feature)
    {
        Open(0);
        Tap(tab);

        Assert.Equal(SidePanel.None, SidePanels.SceneType);
        Assert.Contains(DataTools.ShowButtonLockAlertStr(feature), ScreenQuery.Texts());
    }

    [Fact]
    public void Events_are_listed_by_rank_and_one_that_is_not_open_says_why()
    {
        AddEvents();
        Open(0);
        Tap("events");
        Assert.Contains("夏祭的說明", ScreenQuery.Texts());
        Hand.Tap(World.Find("enterStageBtn")!);
        Settle();
        Assert.Contains("需要提督等級 20。", ScreenQuery.Texts());
        Tap("Btn00");

        Hand.Tap(Labelled("海報展"));
        Tap("enterStageBtn");
        Until(IsShown<MailPage>);
        OLUIPage.ShowPage<ChapterPage>();
        Until(IsShown<ChapterPage>);
        Assert.Equal(SidePanel.Events, SidePanels.SceneType);

        Hand.Tap(Labelled("往期"));
        Hand.Tap(World.Find("enterStageBtn")!);
        Settle();
        Assert.Contains("冬至的說明", ScreenQuery.Texts());
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("活動期間"));
    }

    [Fact]
    public void What_runs_or_comes_next_is_at_hand_and_the_rest_of_the_year_is_past()
    {
        AddEvents();
        (string Name, string Opens, string Closes)[] year =
            [("秋", "9/10", "10/8"), ("春", "3/1", "3/29"), ("歲末", "12/10", "1/20"), ("夏", "7/1", "8/5"), ("冬", "11/1", "11/29")];
        DatasManager.ReceiveFromBaseDatas([year.Select((season, index) => new ActivityListData
        {
            ID = index,
            ActivityType = new FestivalDoor().Event,
            ActivityType2 = ActivityListData.Current,
            ActivityIcon = "icon_party-flags",
            ResourcesName = "isle_2",
            ActivityName = season.Name,
            ActivityOpenTime = season.Opens,
            ActivityCloseTime = season.Closes,
        }).ToArray()]);
        Open(0);
        Tap("events");
        Assert.Equal(["歲末", "春", "夏"], Listed());
        Hand.Tap(Labelled("往期"));
        Assert.Equal(["冬", "秋"], Listed());

        static IEnumerable<string> Listed() => World.Find("eventsPanel")!.Find("List/Viewport/Content")!.Children
            .Select(cell => cell.Require<Label>("Title").Text);
    }

    [Fact]
    public void Without_events_there_is_nothing_to_enter_and_back_closes_the_panel_before_the_page()
    {
        OpenFeature("活动任务");
        Open(0);
        Tap("events");
        Assert.Empty(ScreenQuery.Find("enterStageBtn").Concat(ScreenQuery.Find("taskListPanel")));

        Tap("backBtn");
        Assert.Single(ScreenQuery.Find("taskListPanel"));
        Tap("enterStageBtn");
        Assert.Equal(1, Page.zoomLevel);
    }

    [Fact]
    public void The_chosen_story_and_its_music_are_there_again_on_a_new_page()
    {
        OpenFeature("单人故事");
        Open(0);
        Tap("stories");
        Hand.Tap(Labelled("墨汐"));
        Assert.Equal(Sable, LocalUserStorage.lastPersonalRoleID);

        OLUIPage.DestroyAllPage();
        Open(0);
        Assert.Contains("HIGH WATER", ScreenQuery.Texts());
        Assert.False(Game.instance.criManager.IsPlayBGM(Page));

        Tap("stories");
        Assert.True(Game.instance.criManager.IsPlayBGM(Page));
    }
}
