namespace Tideward.Tests;

public class ProgressTests : RuleTest
{
    [Fact]
    public void The_storys_last_win_leaves_the_background_that_she_has_chosen()
    {
        const int Picture = 7;
        var player = NewPlayer();
        player.Profile.BgId = Picture;
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission))
            Progress.RecordWin(player, stage, stars: 7);
        Assert.Equal(Picture, player.Profile.BgId);
    }
}
