/*
 * Plays a new player through Progress.RecordWin and StageOperations.EnterStage, checking that
 * story wins keep a chosen BgId and that a personal story opens by its row in OpenFunctionData.
 */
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

    [Fact]
    public void A_pilot_tells_her_story_once_its_door_is_open_which_nobody_closes_for_good()
    {
        const int Story = 91501, Needed = 10108, Later = 20101;
        var player = NewPlayer();
        var door = DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.PersonalStory)!;
        Refuses(ErrorCode.MissionNotOpen, StageOperations.EnterStage, player, new() { I32_1 = Story });
        Progress.RecordWin(player, DatasManager.Get<StageData>(Needed)!, stars: 7);
        // The table row itself is changed, so the player who has just won stage 10108 is refused
        // again while 20101 is asked for.
        door.Value = Later;
        Refuses(ErrorCode.MissionNotOpen, StageOperations.EnterStage, player, new() { I32_1 = Story });

        // The same player, refused a moment ago, now gets in.
        door.OpenCondition = OpenFunctionData.Closed;
        StageOperations.EnterStage(player, new() { I32_1 = Story });
        Assert.Equal(Story, player.Profile.Battle_StageId);
    }
}
