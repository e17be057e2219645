using Tideward.Features.TalentTower;

namespace Tideward.Tests;

public class SaltTowerPageTests : OnlineTest
{
    [Fact]
    public void A_weekday_without_a_tower_is_named_in_the_log_and_the_page_goes_on()
    {
        LogIn();
        var today = (int)DataTools.GetToday().DayOfWeek;
        foreach (var tower in DatasManager.Gets<TalentTowerData>())
            tower.OpenTime = [.. tower.OpenTime.Where(day => day != today)];
        OLUIPage.ShowPage<TalentTowerPage>();
        Until(IsShown<TalentTowerPage>);
        Seconds(1);
        Assert.Equal([$"TalentTowerData中，无DayOfWeek:{today}，对应的数据。"], TakeErrors().Distinct());
    }
}
