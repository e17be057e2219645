/*
 * Checks arithmetic for display and judging on bare objects, with no battle started: bar lengths,
 * damage shares, star limits and key animation.
 */
namespace Tideward.Tests.Battles;

public sealed class HudRulesTests : WorldTest
{
    /// <summary>
    /// A loss from 0.5 to 0.495 still gets a trail of 0.02, which is cut off at 1, while a gain
    /// leaves none. A shield of 0.3 on 0.9 would pass the end, so the fill gives way to 0.7.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.3f, 0, 0.3f, 0.5f)]
    [InlineData(0.5f, 0.495f, 0, 0.495f, 0.515f)]
    [InlineData(1, 0.99f, 0, 0.99f, 1)]
    [InlineData(0.3f, 0.6f, 0, 0.6f, 0.6f)]
    [InlineData(1, 0.9f, 0.3f, 0.7f, 1)]
    public void A_loss_leaves_a_visible_trail_and_a_shield_takes_its_place(
        float before, float after, float shield, float fill, float second)
    {
        var bar = new BarModel();
        bar.SetFillAmount(before, 0, reset: true);
        bar.SetFillAmount(after, shield, reset: false);
        bar.Update(0);

        Assert.Equal(fill, bar.Step, 3);
        Assert.Equal(second, bar.Step2, 3);
    }

    /// <summary>
    /// Three equal shares come to 33 each, and the missing point goes to the pilot at index mvp. A
    /// total of zero gives zeros.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 1, 1 }, 0, new[] { 34, 33, 33 })]
    [InlineData(new[] { 29, 0, 71 }, 2, new[] { 29, 0, 71 })]
    [InlineData(new[] { 0, 0 }, 0, new[] { 0, 0 })]
    public void Shares_add_up_to_a_hundred(int[] amounts, int mvp, int[] percents) =>
        Assert.Equal(percents, PilotShares.Divide(amounts, mvp).Select(PilotShares.Percent));

    [Fact]
    public void Who_retreats_before_the_first_hit_has_no_best_pilot() => Assert.Null(new PilotShares(null, 4).Mvp);

    /// <summary>
    /// Limits are inclusive, and 100.7 seconds still meet a limit of 100. An empty team carries no
    /// profession.
    /// </summary>
    [Theory]
    [InlineData(StarRequestType.DeathCount, "0", false)]
    [InlineData(StarRequestType.DeathCount, "1", true)]
    [InlineData(StarRequestType.TimeLimit, "99", false)]
    [InlineData(StarRequestType.TimeLimit, "100", true)]
    [InlineData(StarRequestType.CarryProfession, "Sniper", false)]
    public void Stars_are_judged_against_their_limits(StarRequestType type, string limit, bool met)
    {
        Assert.Equal(met, StarJudge.JudgeStarComplate(type, limit, [], deaths: 1, seconds: 100.7f));
    }

    [Fact]
    public void A_star_limit_that_is_no_number_is_reported_and_not_met()
    {
        Assert.False(StarJudge.JudgeStarComplate(StarRequestType.TimeLimit, "soon", [], deaths: 0, seconds: 1));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_key_animation_keeps_its_last_speed_and_stops_at_its_last_key()
    {
        var movie = new MovieData().Init([0, 1, 0.5f], [0.5f]);
        movie.Reset();
        // The query is lazy, so the updates run only as Assert.Equal reads it, and IsEnd has to be
        // checked after that. A speed of 0.5 covers half the gap between two keys: steps of 0.5 up
        // to 1, then of 0.25 down to 0.5.
        var values = Enumerable.Range(0, 5).Select(_ =>
        {
            movie.Update();
            return movie.Value;
        });

        Assert.Equal([0.5f, 1, 0.75f, 0.5f, 0.5f], values);
        Assert.True(movie.IsEnd);
    }
}
