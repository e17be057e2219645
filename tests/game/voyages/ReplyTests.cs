/*
 * Asks for an automatic crew for a post of level 20 that needs one pilot, and checks which reason
 * the player reads when nobody is free.
 */
using Tideward.Features.Voyages;

namespace Tideward.Tests.Voyages;

public sealed class ReplyTests : OnlineTest
{
    private const int Mio = 12, NoticeOfLumi = 5018, Level = 20;

    /// <summary>Those who are free have just come aboard.</summary>
    [Theory]
    [InlineData(Level - 1, false, "現在沒有這樣的人在港裡")]
    [InlineData(Level, false, "把人從隊伍、母港叫回來")]
    [InlineData(Level, true, "現在沒有這樣的人在港裡")]
    public void Whoever_has_nobody_free_for_a_post_reads_whether_somebody_could_be_called_back(int best, bool isAtSea, string reason)
    {
        LogIn();
        Give(NoticeOfLumi, 1);
        // Only a pilot who reaches level 20 and isn't at sea could be called back; level 19 or an
        // expedition rules her out.
        var pilot = Model.Girls[Mio];
        (pilot.Level, Model.WidgetGroup[pilot.WidgetGroupId].IsExpedition) = (best, isAtSea);

        var reply = Game.Load<Template>("ReplyPanel")!.Spawn<BBSReply>(OLUIRoot.Create().normalRoot);
        reply.Refresh(new() { LevelLimit = Level, NeedRoleNum = 1 }, new());
        reply.btn_auto.Press();
        reply.btn_reply.Press();
        Seconds(1);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains(reason));
    }
}
