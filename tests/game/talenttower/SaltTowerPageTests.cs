/*
 * Tests the tower page and the two choices behind it: who may go, and which depth is offered. The
 * tests change the loaded tables and Model after the login, then ask the page or its parts for the
 * result.
 */
using Tideward.Features.TalentTower;

namespace Tideward.Tests;

public class SaltTowerPageTests : OnlineTest
{
    [Fact]
    public void A_weekday_without_a_tower_is_named_in_the_log_and_the_page_goes_on()
    {
        LogIn();
        var today = (int)DataTools.GetToday().DayOfWeek;
        // With today taken from all towers, the search for today's tower can't find one.
        foreach (var tower in DatasManager.Gets<TalentTowerData>())
            tower.OpenTime = [.. tower.OpenTime.Where(day => day != today)];
        OLUIPage.ShowPage<TalentTowerPage>();
        Until(IsShown<TalentTowerPage>);
        Seconds(1);
        // Distinct allows the same error to be logged repeatedly, but no other error may be among
        // them.
        Assert.Equal([$"TalentTowerData中，无DayOfWeek:{today}，对应的数据。"], TakeErrors().Distinct());
    }

    /// <summary>The page of the next floor would miss her in the front row, though nobody could send her.</summary>
    [Fact]
    public void Who_is_kept_out_or_down_could_not_go()
    {
        LogIn();
        var (stage, tower) = (DatasManager.Gets<StageData>()[0], DatasManager.Gets<TalentTowerData>()[0]);
        var readiness = new TalentReadiness(stage, tower, new(), null!, isTomorrow: () => false, focus: _ => { });
        var girls = DatasManager.Gets<GirlData>();
        // The second girl is one whom the tower admits, so her later refusal can come only from
        // her Hp of 0.
        var (kept, fallen) = (girls.First(girl => !tower.LetsIn(girl.ID)).ID, girls.First(girl => tower.LetsIn(girl.ID)).ID);
        Assert.Equal((false, true), (readiness.LetsIn(kept), readiness.LetsIn(fallen)));
        Model.QFGirlBattleStatus = new() { [fallen] = new() { Hp = 0 } };
        Assert.False(readiness.LetsIn(fallen));
    }

    /// <summary>The last floors ask for 6,600, 20,500 and 83,000.</summary>
    [Fact]
    public void The_depth_that_is_chosen_is_one_that_those_who_go_can_climb()
    {
        LogIn();
        OLUIPage.ShowPage<TalentTowerPage>();
        Until(IsShown<TalentTowerPage>);
        var (page, tower) = (OLUIPage.GetUIPage<TalentTowerPage>()!.ui, SaltTower.GetTodayTowerID(DataTools.GetToday()));
        var sent = Model.protoTalentTowerDic[tower].CurGirls[1];
        Assert.NotEmpty(sent.Girls);

        // All others of her first team are strong enough, and stay at home.
        foreach (var mecha in Model.WidgetGroup.Values)
            mecha.BattlePower = 200_000;
        // With one girl left, a depth above her own strength would show that those at home were
        // counted.
        sent.Girls = [sent.Girls[0]];
        var leader = Model.WidgetGroup[Model.Girls[sent.Girls[0]].WidgetGroupId];
        // The results fit four fifths of her power: 25,600 gives 20,480, short of 20,500, while
        // 25,700 gives 20,560. The weakest still gets depth 1.
        Assert.Equal([1, 1, 2, 3], new[] { 100, 25_600, 25_700, 104_000 }.Select(power => Chosen(power, open: 3)));
        // The power that reached depth 3 stops at 2, the highest that is open.
        Assert.Equal(2, Chosen(104_000, open: 2));

        int? Chosen(int power, int open)
        {
            Model.protoTalentTowerDic[tower] = new() { Id = tower, MaxDifficulty = open, CurGirls = { [1] = sent } };
            leader.BattlePower = power;
            page.talentTowerDayUI.Refrush(page, tower);
            return page.talentTowerDayUI.Choice?.Depth;
        }
    }
}
