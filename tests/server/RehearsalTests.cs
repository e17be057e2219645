/*
 * Checks the commands that the Gm operation offers under the Rehearsal option: "give" adds items
 * or equipment and refuses an unknown id, and "later" moves the time on.
 */
namespace Tideward.Tests;

public class RehearsalTests : ServerTest
{
    private const int Hook = 30011;

    protected override ServerOptions Options => base.Options with { Rehearsal = true };

    [Fact]
    public void A_script_is_given_goods_and_lets_hours_pass()
    {
        var gold = CountOf(Gold);
        var refresh = Profile.SixHourMissionRefreshTime;

        Do(OperationCode.Gm, Gold, 500, "give");
        Do(OperationCode.Gm, Hook, 2, "give");
        Do(OperationCode.Gm, 30 * 60, text: "later");
        Do(OperationCode.Ping);

        Assert.Equal(gold + 500, CountOf(Gold));
        Assert.Equal(2, Client.All<ProtoWidget>().Count(piece => piece.WidgetConfigId == Hook));
        // The bounds are 24 and 36 hours in milliseconds, around the 30 hours that 30 * 60 minutes
        // make.
        Assert.InRange(Profile.SixHourMissionRefreshTime - refresh, 24 * 3_600_000, 36 * 3_600_000);
        Assert.Equal(ErrorCode.NotExists, Try(OperationCode.Gm, 77, 1, "give"));
    }
}
