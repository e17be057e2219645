using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class RoomListTests : OnlineTest
{
    /// <summary>It lies on the list, however far that is scrolled.</summary>
    [Fact]
    public void Collecting_everywhere_covers_no_place_of_a_room()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 4 }));
        OLUIPage.ShowPage<BaseCarRoomsInfoPage>();
        Until(IsShown<BaseCarRoomsInfoPage>);
        var collect = OLUIPage.GetUIPage<BaseCarRoomsInfoPage>()!.gameObject!.FindDeep("collect")!;
        collect.Active = true;
        Frames(2);
        var places = World.Find("roomsLoopList")!.GetAllBelow<RoomCard>().SelectMany(static card => card.Node.Find("girllist")!.Children)
            .Where(static place => place.ActiveInTree).Select(static place => place.Get<Box>()!.ScreenRect.XMax).ToList();
        Assert.NotEmpty(places);
        Assert.InRange(places.Max(), 0, collect.Get<Box>()!.ScreenRect.X);
    }

    [Fact]
    public void What_keeps_a_dry_base_dark_is_a_press_away()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        Do(ServerManager.MCVEnterLowCostStatus(5));
        Calendar.Now += TimeSpan.FromHours(2);
        OLUIPage.ShowPage<BaseCarRoomsInfoPage>();
        Until(IsShown<BaseCarRoomsInfoPage>);
        Seconds(1);
        Hand.Tap(World.Find("btn_shift")!);
        Until(IsShown<BaseCarLowEnergyPage>);
    }
}
