using Tideward.Features.Garage;

namespace Tideward.Tests;

/// <summary>
/// A lesson that waits for what does not exist is silent, and nobody misses it. So a player who has everything, and with it the
/// longest lists, must be able to follow all of them.
/// </summary>
public sealed class LessonPromiseTests : LessonWalk
{
    private const int Team = 1, HighestBase = 5, FirstRepair = 42;

    /// <summary>More than the longest lesson has.</summary>
    private const int MostTaps = 20;

    private const float Patience = 6, LookSeconds = 0.3f;
    private const int MinutesOfWork = 240;

    private static readonly string[] WaysIntoBattle = ["startBtn", "startLevelBtn", "btn_fight", "btn_StartBattle"];

    /// <summary>Lessons that begin on a map, in a battle or after one, or before the second battle. Tours play these.</summary>
    private static readonly int[] InTheField = [2, 18, 19, 27, 28, 39, 43];

    /// <summary>The ways that ended before their lesson did.</summary>
    private readonly List<string> dead = [];

    private Device device;

    public enum Device
    {
        Mouse,
        Gamepad,

        /// <summary>A gamepad whose cross is pushed once before she has seen what to do next.</summary>
        QuickThumb,
    }

    [Theory]
    [InlineData(Device.Mouse)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.QuickThumb)]
    public void Every_lesson_leads_a_player_who_has_everything_to_its_end(Device hers)
    {
        device = hers;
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

            if (device == Device.Mouse)
                Touch(target);
            else
                PushAndPress(target);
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

    /// <summary>One push of the cross towards what is shown, unless the hand lies there, and A.</summary>
    private void PushAndPress(Node target)
    {
        if (PadHand.Target is not { } hand || !(hand.Node.IsWithin(target) || target.IsWithin(hand.Node)))
            InputFeed.Tap(TowardsFrom(PadHand.Target, target));
        Seconds(LookSeconds);
        InputFeed.Press(Key.PadA);
        Seconds(0.1f);
        if (target.Get<HoldStrengthening>() is { } held)
            Until(() => !held.IsBusy, 60);
        InputFeed.Release(Key.PadA);
        if (device == Device.QuickThumb)
        {
            Seconds(0.2f);
            InputFeed.Tap(Key.PadDown);
        }

        Settle();
    }

    private static Key TowardsFrom(Box? from, Node target)
    {
        var way = Hand.CenterOf(target) - (from?.ScreenRect.Center ?? Screen.Size / 2);
        return MathF.Abs(way.X) > MathF.Abs(way.Y)
            ? way.X > 0 ? Key.PadRight : Key.PadLeft
            : way.Y > 0 ? Key.PadUp : Key.PadDown;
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
