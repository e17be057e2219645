using Tideward.Features.Strength;

namespace Tideward.Harness.Tours.Arrows;

/// <summary>What a lesson has cost a player who follows, and whether it called her again after she had done all that it asked.</summary>
internal sealed record HeardLesson(int Id)
{
    public int Shells { get; set; }
    public bool HasComeBack { get; set; }
}

/// <summary>Keeps account of the lessons that a player follows.</summary>
internal sealed class LessonBook
{
    /// <summary>The game looks anew at its lessons some times a second.</summary>
    private const float EndingSeconds = 1;

    private readonly Dictionary<int, HeardLesson> lessons = [];
    private readonly Dictionary<int, float> ends = [];
    private (HeardLesson Lesson, int Shells)? open;

    public IReadOnlyCollection<HeardLesson> All => lessons.Values;

    public override string ToString() => Describe(All);

    public static string Describe(IEnumerable<HeardLesson> lessons) => $"shells by lesson: {string.Join(", ", lessons
        .Where(lesson => lesson.Shells > 0).OrderBy(lesson => lesson.Id).Select(lesson => $"{lesson.Id} took {lesson.Shells}"))}";

    /// <summary>She does what a step asks.</summary>
    public void Follow(GuideCommand step, Action gesture)
    {
        Settle();
        var id = step.group!.id;
        if (!lessons.TryGetValue(id, out var lesson))
            lessons[id] = lesson = new(id);
        lesson.HasComeBack |= ends.TryGetValue(id, out var end) && Clock.RealTime - end > EndingSeconds;
        open = (lesson, DataTools.GetGold());
        gesture();

        // What a weak team does to become stronger comes back as often as it is needed.
        if (id != StrengthLessons.SpendFirst && step == step.group.commands.FindLast(each => each.target is not null))
            ends.TryAdd(id, Clock.RealTime);
    }

    /// <summary>The server has answered, and what she has paid for the last step is gone.</summary>
    public void Settle()
    {
        if (open is var (lesson, shells))
            lesson.Shells += Math.Max(0, shells - DataTools.GetGold());
        open = null;
    }
}
