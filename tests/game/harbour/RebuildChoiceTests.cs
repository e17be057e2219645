/*
 * Checks the page where the bunks become another room: that the target she picked survives a visit
 * to the shop, and that a room above level 1 is rebuilt only after she agrees. Both tests log in,
 * open the room's page and go on through Press, and they judge by the texts on the screen or by
 * the room's status.
 */
using Tideward.Features.Harbour;
using Tideward.Features.Shop;

namespace Tideward.Tests.Harbour;

public sealed class RebuildChoiceTests : OnlineTest
{
    private const int Bunks = 6;

    /// <summary>One press builds it, so it must not be another by then.</summary>
    [Fact]
    public void What_a_room_may_become_stays_chosen_while_she_looks_at_another_page()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 5 }));
        OLUIPage.ShowPage<BaseCarRoomPage>(Bunks);
        Until(IsShown<BaseCarRoomPage>);
        Press("btnRebuild");
        Press("Target2");
        // Proves that the target was taken before she leaves, so the same check at the end is
        // about keeping it.
        Assert.Contains(ScreenQuery.Texts(), IsAboutHammocks);
        OLUIPage.ShowPage<ShopPage>();
        Until(IsShown<ShopPage>);
        Seconds(1);
        OLUIPage.GetUIPage<ShopPage>()!.StepBack();
        Until(IsShown<BaseCarRoomPage>);
        Seconds(1);
        Assert.Contains(ScreenQuery.Texts(), IsAboutHammocks);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_room_that_has_grown_becomes_another_only_after_a_question(int level, bool asks)
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 5 }));
        foreach (var material in new[] { 1022, 1023, 1024, 2014, 2015, 2016 })
            Give(material, 400);
        OLUIPage.ShowPage<BaseCarRoomPage>(Bunks);
        Until(IsShown<BaseCarRoomPage>);
        // Set before btnRebuild is pressed, so that the plan opens with the level of this case.
        BaseCarManager.GetProtoMCVRoomByPos(Bunks)!.RoomLevel = level;
        Press("btnRebuild");
        Press("plan/btnUpgrade");
        Assert.Equal(asks, ScreenQuery.Texts().Contains("真的要改建寢艙嗎？等級會從頭來過。"));
        // At level 1 the press alone has started the rebuilding. At level 2 the room must be
        // untouched until the question is answered.
        Assert.Equal(!asks, IsRebuilt());
        if (asks)
            AnswerAlert("確定");
        Until(IsRebuilt);

        static bool IsRebuilt() => BaseCarManager.GetProtoMCVRoomByPos(Bunks)!.CurStatus == (int)MCVBaseStatus.Reform;
    }

    private static bool IsAboutHammocks(string text) => text.StartsWith("母港走路時會自己搖");

    private void Press(string name)
    {
        Seconds(1);
        Hand.Tap(World.Find(name)!);
        Seconds(0.7f);
    }
}
