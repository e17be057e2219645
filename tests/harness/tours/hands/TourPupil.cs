namespace Tideward.Harness.Tours;

/// <summary>A player who taps whatever a lesson points at.</summary>
internal sealed class TourPupil(TourClock clock, TourHand hand)
{
    private const float LessonSeconds = 30, TapSeconds = 0.1f, HoldSeconds = 4, LookSeconds = 0.6f;

    /// <summary>As if the player had never heard of these lessons.</summary>
    public static void Forget(IEnumerable<int> lessons)
    {
        foreach (var lesson in lessons)
            Lesson(lesson).Restore(0);
    }

    /// <summary>Follows a lesson until it is finished.</summary>
    /// <param name="id">The number of the lesson.</param>
    /// <param name="shown">Hears of each step when its words stand there.</param>
    /// <param name="isOnPad">She holds a gamepad.</param>
    public void Learn(int id, Action<int> shown, bool isOnPad = false)
    {
        var lesson = Lesson(id);
        var seen = 0;
        if (lesson.IsFinish())
            throw new TourFailure("she has learnt that already");
        clock.Await(() => lesson.IsFinish() ? null : Trouble(lesson), LessonSeconds, () =>
        {
            if (GuideUI.instance is { IsSettled: true, cmd: { } step, target: { } target } && step.group == lesson)
            {
                if (step.step != seen)
                {
                    shown(seen = step.step);
                    if (IsCovered(target))
                        throw new TourFailure($"at step {seen}, the words lie on what they speak of, {target.Path}");
                }

                if (isOnPad)
                    Press(target, step.AsksToHold ? HoldSeconds : TapSeconds);
                else
                    hand.Touch(target, step.AsksToHold ? HoldSeconds : TapSeconds);
            }

            clock.Frame();
        });
    }

    /// <summary>
    /// In the scene, where the cross leads nowhere, its first push shows the place. What costs something is read before A presses it.
    /// </summary>
    private void Press(Node target, float seconds)
    {
        if (target.Get<Box>() is null)
            hand.StrikeInTurn(nameof(Key.PadUp), 0);
        else
            new TourPad(clock, hand).LeapTo(() => target);
        hand.StrikeInTurn(nameof(Key.PadA), seconds);
        clock.Pass(LookSeconds);
    }

    private static bool IsCovered(Node target) =>
        GuideUI.instance!.Node.FindDeep("panel")!.Get<Box>() is { Node.ActiveInTree: true } words
        && target.Get<Box>() is { } box && words.ScreenRect.Intersect(ScreenQuery.VisibleRect(box)) is { IsEmpty: false };

    private static string Trouble(GuideGroup lesson) => GuideUI.instance switch
    {
        { cmd.group: { } other } when other != lesson => $"lesson {other.id} comes first",
        { cmd: not null, target: { } target } when target.Get<Box>() is { } box && ScreenQuery.Obstacle(box) is { } reason =>
            $"at step {lesson.step}, {target.Path}: {reason}",
        _ => $"the lesson is at its step {lesson.step}",
    };

    private static GuideGroup Lesson(int id) =>
        GuideManager.instance?.groups.Find(group => group.id == id) ?? throw new TourFailure($"there is no lesson {id}");
}
