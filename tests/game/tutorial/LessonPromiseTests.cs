using Tideward.Tests.Chapters;

namespace Tideward.Tests;

/// <summary>
/// A lesson that waits for what does not exist is silent, and nobody misses it. So all of them must begin for a player who has
/// everything, and only still has to learn.
/// </summary>
public sealed class LessonPromiseTests : CampaignTest
{
    private const int Plenty = 5000, Team = 1, HighestBase = 5;

    /// <summary>They begin on a map, in a battle or after one. Tours play these.</summary>
    private static readonly int[] InTheField = [18, 19, 27, 28, 39];

    public LessonPromiseTests()
        : base(skipTutorial: false)
    {
    }

    [Fact]
    public void Every_lesson_begins_for_a_player_who_has_everything()
    {
        HaveEverything();
        GuideManager.Start();
        var lessons = GuideManager.instance!.groups.Select(lesson => lesson.id).Except(InTheField).ToList();
        lessons.RemoveAll(Begins);

        // A few teach how to get what the player has by now: a full team, and pilots who are fed and rested. Others wait for a
        // larger base, or for a season.
        StartOver();
        Rehearse("harbour", HighestBase);
        Do(ServerManager.GetMCVInfo());
        Rehearse("date", 3, 2);
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        lessons.RemoveAll(Begins);
        Assert.Equal("", string.Join(' ', lessons));
    }

    private static void StartOver()
    {
        var team = Model.BattleGroup[Team].WidgetGroups;
        for (var place = 1; place < team.Count; place++)
        {
            Model.WidgetGroup[team[place]].BattleGroupId = 0;
            team[place] = "";
        }

        foreach (var pilot in Model.Girls.Values)
            (pilot.Level, pilot.Energy) = (1, 0);
    }

    private void HaveEverything()
    {
        WinStoryUpTo(DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission).Max(stage => stage.ID));
        Rehearse("harbour", 1);
        Rehearse("newcomer");
        foreach (var item in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType != UsedGetType.GetPilot))
            Give(item.ID, Plenty);
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Give(pilot.ID, 1);
        foreach (var piece in DatasManager.Gets<WidgetData>())
            Give(piece.ID, 1);
        foreach (var piece in Model.Widgets.Values)
            LocalUserStorage.RemoveProtoWidget(piece);
    }

    private void Rehearse(string what, int first = 0, int second = 0) =>
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = what, I32_1 = first, I32_2 = second }));

    private bool Begins(int id)
    {
        var lesson = Alone(id);
        Type[] pages = [typeof(MainPage), .. lesson.conditionWindows];
        foreach (var page in pages)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage(page.Name);
            Settle();
            if (GuideUI.instance!.cmd?.group == lesson)
                return true;
        }

        return false;
    }

    private static GuideGroup Alone(int id)
    {
        Model.User.Guides.Remove(id);
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != id);
        return GuideManager.instance.groups.Single();
    }
}
