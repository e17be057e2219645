namespace Tideward.Tests;

public class ProgressTests : RuleTest
{
    [Fact]
    public void The_storys_last_win_brings_the_sea_home_and_only_the_first_time()
    {
        const int Picture = 7;
        var player = NewPlayer();
        var story = DatasManager.Gets<StageData>()
            .Where(stage => stage.SceneType == SceneType.StoryMission).OrderBy(stage => stage.ID).ToList();
        player.Profile.BgId = Picture;
        story.SkipLast(1).ToList().ForEach(stage => Progress.RecordWin(player, stage, stars: 7));
        Assert.Equal(Picture, player.Profile.BgId);

        Progress.RecordWin(player, story[^1], stars: 7);
        Assert.Equal(0, player.Profile.BgId);
        player.Profile.BgId = Picture;
        Progress.RecordWin(player, story[^1], stars: 7);
        Assert.Equal(Picture, player.Profile.BgId);
    }
}
