using Tideward.Features.Strength;

namespace Tideward.Harness.Tours.Arrows;

/// <summary>The diary of a player who follows: a line for each stage of the story.</summary>
internal sealed class FollowedRoad
{
    private const int Team = 1;

    private FollowedStage? now;
    private (Advice Advice, int Team, int Power)? followed;
    private string? unread;
    private readonly Dictionary<int, int> taps = [];

    /// <summary>Hears of each stage of the story that she has left behind.</summary>
    public event Action<FollowedStage>? Passed;

    public string Title => now?.Title ?? "nothing";

    public int Defeats => now?.Defeats ?? 0;

    private static int Power => DataTools.CombatEffectivenessValue(Team);

    public void SetOut(StageData stage)
    {
        if (stage.SceneType != SceneType.StoryMission)
            return;
        Settle();
        if (now?.Stage != stage.ID)
        {
            Arrive();
            now = new(stage.ID, stage.StoryTitleNum, Power, stage.GetRecommendedPower());
        }

        // A page may have held her back, and she comes stronger.
        if (now.Defeats == 0)
            now = now with { Power = Power, LaidAbout = [] };
        now.LaidAbout.UnionWith(LooseEnds.Before(stage));
        if (taps.Values.Sum() > now.Taps.Values.Sum())
            now.Taps = new(taps);
    }

    public void Lose() => now?.Defeats += 1;

    /// <summary>A lesson's arrow has led her a step further.</summary>
    public void Step(int lesson) => taps[lesson] = taps.GetValueOrDefault(lesson) + 1;

    /// <summary>She has fought, and whatever arrows ask of her now is for the next time.</summary>
    public void Rest() => taps.Clear();

    /// <summary>She has pressed its button, so the team that it helps is known.</summary>
    /// <param name="line">The name of the advice that a page gives.</param>
    /// <param name="promise">The power that it promises, as it is written there; null if it names none.</param>
    public void Heed(string line, string? promise)
    {
        Settle();
        unread = line;
        followed = (
            new(line, int.TryParse(promise?.TrimStart('+').Replace(",", ""), out var gain) ? gain : 0),
            WayUp.Team, DataTools.CombatEffectivenessValue(WayUp.Team));
    }

    /// <summary>What she has been told to do, once.</summary>
    public string? TakeAdvice()
    {
        var line = unread;
        unread = null;
        return line;
    }

    /// <summary>The stage is behind her.</summary>
    public void Arrive()
    {
        Settle();
        if (now is not null)
            Passed?.Invoke(now);
        now = null;
    }

    /// <summary>What an advice has brought is known when she sets out again.</summary>
    private void Settle()
    {
        if (followed is var (advice, team, before))
            now?.Advice.Add(advice with { Gained = DataTools.CombatEffectivenessValue(team) - before });
        (followed, unread) = (null, null);
    }
}
