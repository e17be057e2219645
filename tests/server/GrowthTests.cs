/*
 * Checks that the player's records change just once for a recruit order that is sent twice, and
 * not at all for a change of equipment that is refused. Both tests stock her through the Gm
 * operation, which the Rehearsal option opens here, and log in again before comparing, so that the
 * client's records come from the server anew.
 */
namespace Tideward.Tests;

public class GrowthTests : ServerTest
{
    private const int Ticket = 3001, Bow = 39001;

    protected override ServerOptions Options => base.Options with { Rehearsal = true };

    [Fact]
    public void A_recruit_that_is_asked_for_twice_is_paid_once()
    {
        Do(OperationCode.Gm, Ticket, 3, "give");
        Do(OperationCode.Gm, Gold, 5000, "give");
        var gold = CountOf(Gold);
        var order = new RequestOperation { OpCode = OperationCode.RecruitGirl, I32_1 = 1, I32_2 = 1 };
        Assert.Equal(ErrorCode.OK, Client.Do(order).ErrorCode);
        Client.Resend(order);

        Client.LogIn();
        Do(OperationCode.GetRecruitList);
        // Three tickets less one leave 2; a second payment would leave 1 and take 1000 gold
        // instead of 500.
        Assert.Equal((gold - 500, 2, 1), (CountOf(Gold), CountOf(Ticket), Client.All<ProtoRecruit>().Count()));
    }

    /// <summary>The second bow is found to be one too many when the pilot wears one already.</summary>
    [Fact]
    public void A_refused_change_leaves_every_record_as_it_was()
    {
        Do(OperationCode.Gm, Bow, 2, "give");
        var mecha = Client.All<ProtoWidgetGroup>().Single(mecha => mecha.GirlId == Mio);
        var bows = Client.All<ProtoWidget>().Where(piece => piece.WidgetConfigId == Bow).ToList();
        Assert.Equal(ErrorCode.OK, Wear(bows[0], WidgetType.Parts1));
        Client.LogIn();
        var before = Records();

        Assert.Equal(ErrorCode.TheSameWidgt, Wear(bows[1], WidgetType.Parts2));
        Client.LogIn();
        Assert.Equal(before, Records());

        ErrorCode Wear(ProtoWidget piece, WidgetType slot) => Client.Do(
            new() { OpCode = OperationCode.WidgetChange, Str_1 = mecha.Id, Str_2 = piece.Id, I32_1 = (int)slot }).ErrorCode;
        // The list is filled at once, so the first call is a snapshot, and encoded records are
        // compared byte by byte.
        IEnumerable<byte[]> Records() =>
            [.. Client.All<ProtoWidgetGroup>().Select(ProtoUtils.Encode), .. Client.All<ProtoWidget>().Select(ProtoUtils.Encode)];
    }
}
