/*
 * Checks which of several events is chosen for display and how an event's dates and countdown are
 * written. The constructor logs in and defines six events around the present: two over, two to
 * come, one barred by level and one open. Each case then asks for some of them in a given order.
 */
namespace Tideward.Tests;

public sealed class EventOpeningTests : OnlineTest
{
    private const ActivityType Over = (ActivityType)901, Past = (ActivityType)902, Next = (ActivityType)903, Later = (ActivityType)904;
    private const ActivityType Closed = (ActivityType)905, Open = (ActivityType)906;

    public EventOpeningTests()
    {
        LogIn();
        // Closed runs now but needs level 99, so it differs from Open by its level alone.
        Define(
            Row(Over, "2001/1/1", "2001/2/1"), Row(Past, "2002/1/1", "2002/2/1"), Row(Later, "2998/1/1", "2999/1/1"),
            Row(Next, "2997/1/1", "2999/1/1"), Row(Closed, "2000/1/1", "2999/1/1", level: 99), Row(Open, "2000/1/1", "2999/1/1"));
    }

    /// <summary>
    /// An open event wins, then one that is only barred by level, then the nearest to come, then
    /// the one that ended last.
    /// </summary>
    [Theory]
    [InlineData(Open, Open, Closed, Open)]
    [InlineData(Closed, null, Over, Next, Closed)]
    [InlineData(Next, null, Over, Later, Next)]
    [InlineData(Past, null, Past, Over)]
    public void Of_several_events_the_one_that_is_open_counts_or_else_the_one_that_is_worth_waiting_for(
        ActivityType shown, ActivityType? open, params ActivityType[] asked)
    {
        var row = EventOpening.GetActivityListData(shown)!;
        Assert.Equal(open, EventOpening.ActivitysOpen(out var message, out var start, out _, asked)?.ActivityType);
        // The start belongs to the chosen event even if none is open, and the message is empty
        // only when one is.
        Assert.Equal((DataTools.ToDateTime(row.ActivityOpenTime), open is not null), (start, message == ""));
    }

    /// <summary>Today is the 7th of January.</summary>
    [Theory]
    [InlineData("12/10", "1/10", "12/10 － 1/9", "剩 2 天")]
    [InlineData("12/10", "1/8", "12/10 － 1/7", "最後一天")]
    [InlineData("12/10", "1/20", "12/10 － 1/19", null)]
    [InlineData("7/1", "8/5", "7/1 － 8/4", null)]
    public void An_event_is_told_with_its_last_open_day_and_counts_down_to_it(string opens, string closes, string dates, string? left)
    {
        // The closing date is the first closed day: closing on 1/10 makes 1/9 the last day, 2 days
        // from the 7th.
        var row = Row(Open, opens, closes);
        Assert.Equal((dates, left), (row.Dates, row.Countdown));
    }

    private static ActivityListData Row(ActivityType type, string opens, string closes, int level = 0) => new()
    {
        ID = (int)type,
        ActivityType = type,
        ActivityOpenTime = opens,
        ActivityCloseTime = closes,
        ActivityOpenLimitType = level > 0 ? ActivityListData.ByLevel : 0,
        ActivityOpenLimitPara = $"{level}",
    };
}
