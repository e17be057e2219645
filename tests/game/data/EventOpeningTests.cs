namespace Tideward.Tests;

public sealed class EventOpeningTests : OnlineTest
{
    private const ActivityType Over = (ActivityType)901, Past = (ActivityType)902, Next = (ActivityType)903, Later = (ActivityType)904;
    private const ActivityType Closed = (ActivityType)905, Open = (ActivityType)906;

    public EventOpeningTests()
    {
        LogIn();
        Define(
            Row(Over, "2001/1/1", "2001/2/1"), Row(Past, "2002/1/1", "2002/2/1"), Row(Later, "2998/1/1", "2999/1/1"),
            Row(Next, "2997/1/1", "2999/1/1"), Row(Closed, "2000/1/1", "2999/1/1", level: 99), Row(Open, "2000/1/1", "2999/1/1"));
    }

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
        Assert.Equal((DataTools.ToDateTime(row.ActivityOpenTime), open is not null), (start, message == ""));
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
