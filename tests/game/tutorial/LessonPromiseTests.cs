namespace Tideward.Tests;

/// <summary>
/// A lesson that waits for what does not exist is silent, and nobody misses it. So a player who has everything, and with it the
/// longest lists, must be able to follow all of them.
/// </summary>
public sealed class LessonPromiseTests : LessonWalk
{
    private const int Plenty = 5000, Team = 1, HighestBase = 5, FirstRepair = 42;

    /// <summary>More than the longest lesson has.</summary>
    private const int MostTaps = 20;

    private const float Patience = 6;
    private const int MinutesOfWork = 240;

    private static readonly string[] WaysIntoBattle = ["startBtn", "startLevelBtn", "btn_fight", "btn_StartBattle"];

    /// <summary>Lessons that begin on a map, in a battle or after one, or before the second battle. Tours play these.</summary>
    private static readonly int[] InTheField = [2, 18, 19, 27, 28, 39, 43];

    /// <summary>The ways that ended before their lesson did.</summary>
    private readonly List<string> dead = [];

    [Fact]
    public void Every_lesson_leads_a_player_who_has_everything_to_its_end()
    {
        HaveEverything();
        GuideManager.Start();
        var lessons = GuideManager.instance!.groups.Select(lesson => lesson.id).Except(InTheField).ToList();
        Assert.True(IsLearnt(FirstRepair), string.Concat(dead));
        Rehearse("harbour", 1);
        lessons.Remove(FirstRepair);
        lessons.RemoveAll(IsLearnt);

        // A few teach how to get what the player has by now: a full team, and pilots who are fed and rested. Others wait for a
        // larger base, or for a season.
        StartOver();
        Rehearse("harbour", HighestBase);
        Do(ServerManager.GetMCVInfo());
        Wait("date", 3, 2);
        lessons.RemoveAll(IsLearnt);

        // What is worth building on has to be worn first.
        Do(ServerManager.AutoEquip(Model.BattleGroup[Team].WidgetGroups[0]));
        lessons.RemoveAll(IsLearnt);
        Assert.True(lessons.Count == 0, $"{string.Join(' ', lessons)}{string.Concat(dead)}");
    }

    private void StartOver()
    {
        var team = Model.BattleGroup[Team].WidgetGroups;
        for (var place = 1; place < team.Count; place++)
        {
            Model.WidgetGroup[team[place]].BattleGroupId = 0;
            team[place] = "";
        }

        foreach (var pilot in Model.Girls.Values)
            (pilot.Level, pilot.Energy) = (1, 0);
        foreach (var piece in Model.Widgets.Values)
            piece.StrengthLevel = 0;
        Do(ServerManager.ActivateWidgetGroup(team[0], false));
    }

    private void HaveEverything()
    {
        WinStoryUpTo(DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission).Max(stage => stage.ID));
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

    /// <summary>A ping tells the game of the new time.</summary>
    private void Wait(string what, int first, int second = 0)
    {
        Rehearse(what, first, second);
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }

    /// <summary>From whichever page calls the player, she taps what the lesson points at until it is over.</summary>
    private bool IsLearnt(int id)
    {
        var lesson = Alone(id);
        Type[] pages = [typeof(MainPage), .. lesson.conditionWindows];
        foreach (var page in pages)
        {
            OLUIPage.DestroyAllPage();
            OLUIPage.ShowPage(page.Name);
            Settle();

            // Home greets the player with the news of the season.
            while (OLUIRoot.Instance!.GetAllPopupObjCount() > 0)
            {
                OLUIPage.GetLastPage()!.StepBack();
                Settle();
            }

            if (GuideUI.instance!.cmd?.group == lesson)
                return Follow(lesson);
        }

        return false;
    }

    private bool Follow(GuideGroup lesson)
    {
        var road = $"\n{lesson.id}:";
        for (var taps = 0; taps < MostTaps && !lesson.IsFinish(); taps++)
        {
            if (!IsCalling() && !lesson.IsFinish())
                Wait("later", MinutesOfWork);
            if (!IsCalling() || GuideUI.instance is not { cmd: { } step, target: { } target })
                break;
            road += $" {target.Name}";
            if (WaysIntoBattle.Contains(target.Name))
            {
                step.click?.Invoke();
                break;
            }

            Touch(target);
        }

        if (!lesson.IsFinish())
        {
            var seen = string.Join('|', ScreenQuery.Texts().TakeLast(5));
            dead.Add($"{road}, then on {OLUIPage.GetLastPage()?.name} nothing but {seen}");
        }

        return lesson.IsFinish();

        // What the player has ordered may take its time first.
        bool IsCalling()
        {
            for (var waited = 0f; waited < Patience && !lesson.IsFinish(); waited += FrameTime)
            {
                if (IsInReach(GuideUI.instance!.target))
                    return true;
                if (Reachable("repairTalkUI/tap") is { } talk)
                    Hand.Tap(talk);
                Frames();
            }

            return false;
        }
    }

    private static bool IsInReach(Node? target) =>
        GuideUI.instance!.IsSettled && target?.Get<Box>() is { } box && ScreenQuery.Obstacle(box) is null;

    private static GuideGroup Alone(int id)
    {
        Model.User.Guides.Remove(id);

        // No exam is too hard for the player.
        Model.WidgetGroup[Model.BattleGroup[Team].WidgetGroups[0]].BattlePower = Plenty;
        GuideManager.Start();
        GuideManager.instance!.groups.RemoveAll(group => group.id != id);
        return GuideManager.instance.groups.Single();
    }
}
