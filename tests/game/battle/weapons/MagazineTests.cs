/*
 * Checks how a magazine empties, reloads and recovers, and how bonuses change its size and timing.
 * Changes to weapon rows come before StartEmpty, while bonuses are added to the live pilot. Most
 * tests take bullets out with ReduceBulletNum, without a shot, then start a reload with
 * PlayReloadMovie and watch reloadManager. Durations are measured on Battle.Time.
 */
namespace Tideward.Tests.Battles;

public sealed class MagazineTests : ArmedTest
{
    /// <summary>
    /// Follows the pilot's story row to her weapon row, so a change made here before StartEmpty
    /// reaches the weapon she fights with.
    /// </summary>
    private static WidgetData Harpoon => DatasManager.Get<WidgetData>(DatasManager.Get<StoryGirlData>(Mio)!.BaseEquip1[0])!;

    [Fact]
    public void A_recovering_weapon_fills_in_one_reloads_time_but_not_while_the_battle_stands()
    {
        Harpoon.ReloadType = ReloadType.AutoRecover;
        Harpoon.Clip = 10;
        StartEmpty(Mio);
        for (var shot = 0; shot < 5; shot++)
            Weapon.ReduceBulletNum();

        Weapon.PlayReloadMovie();
        Battle.SetDarkMode(Pilot, true);
        Seconds(3);
        // Five of ten bullets are left, and three seconds would be enough to fill up. The range
        // allows for one bullet that slips in before the standstill takes hold.
        Assert.InRange(Weapon.BulletNumber, 5, 6);

        Battle.SetDarkMode(Pilot, false);
        Until(() => Weapon.BulletNumber == 7);
        // Recovery at 7 of 10 does not count as reloading, unlike a change of magazine.
        Assert.False(Weapon.reloadManager.isReloading);
        Until(() => Weapon.reloadManager.isFull, seconds: 2);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(55)]
    public void A_recovering_weapon_of_any_size_fills_in_the_same_time(int clip)
    {
        Harpoon.ReloadType = ReloadType.AutoRecover;
        Harpoon.Clip = clip;
        StartEmpty(Mio);
        while (Weapon.BulletNumber > 0)
            Weapon.ReduceBulletNum();
        var start = Battle.Time;

        Until(() => Weapon.reloadManager.isFull);

        // The whole fill takes 1.5 seconds at either size: ten bullets come 0.15 seconds apart, 55
        // about 0.027.
        Assert.Equal(1.5f, Battle.Time - start, 0.15f);
    }

    [Fact]
    public void A_reload_without_length_fills_at_once_and_ends()
    {
        // No fire time and the smallest positive ratio leave a reload of practically no length.
        var row = DatasManager.Get<EquipArmData>(Harpoon.Model)!;
        (row.dumbFireTime, row.reloadTimeRatio) = (0, float.Epsilon);
        StartEmpty(Mio);
        var ends = 0;
        Weapon.eventDispatcher.AddListener(UnitEquipEvent.RELOAD_OVER, () => ends++);
        Weapon.ReduceBulletNum();

        Weapon.PlayReloadMovie();

        // No frame passes after PlayReloadMovie, so the fill and the single RELOAD_OVER event must
        // happen inside that call.
        Assert.Equal((true, false, 1), (Weapon.reloadManager.isFull, Weapon.reloadManager.isReloading, ends));
    }

    [Fact]
    public void The_bar_of_a_reload_runs_out_as_the_weapon_is_ready()
    {
        StartEmpty(Mio);
        var (started, lowest) = (0, 1f);
        Weapon.reloadManager.OnStartReload += () => started++;
        // The magazine is still full, so this call must start nothing; that is why only one start
        // is counted for two calls.
        Weapon.PlayReloadMovie();
        Weapon.ReduceBulletNum();
        Weapon.PlayReloadMovie();

        // Keeps the last ratio read before the reload ended, which has to be close to 0.
        for (; Weapon.reloadManager.isReloading; Frames())
            lowest = Weapon.reloadManager.reloadingRatio;

        Assert.Equal((1, true), (started, Weapon.reloadManager.isFull));
        Assert.Equal(0, lowest, 0.1f);
    }

    [Fact]
    public void The_bullets_of_a_burst_share_its_power_and_an_endless_magazine_stays_full()
    {
        Harpoon.Clip = BulletNumManager.Infinite;
        DatasManager.Get<EquipArmData>(Harpoon.Model)!.GetComponent<AttackComData>()!.powerRatioList = [1, 1, 2];
        StartEmpty(Mio);
        var shares = new List<float>();
        OnShot(Pilot, bullet => shares.Add(bullet.info.damageInfo.powerData!.powerRatio));

        PullTrigger();
        Until(() => shares.Count == 4);

        // The ratios 1, 1, 2 add up to 4, which gives shares of 1/4, 1/4 and 2/4. The fourth shot
        // opens the next burst and starts again at 1/4.
        Assert.Equal([0.25f, 0.25f, 0.5f, 0.25f], shares);
        Assert.True(Weapon.reloadManager.isFull);
    }

    [Fact]
    public void Extra_bullets_fill_a_larger_magazine()
    {
        StartEmpty(Mio);
        var plain = Weapon.MaxBulletNumber;
        Pilot.propertys.AddProperty("额外弹量", 5);
        // Adding the property is followed by this refresh, which raises the limit and also fills
        // the magazine up to it.
        Weapon.RefreshBulletNum();
        Assert.Equal((plain + 5, plain + 5), (Weapon.MaxBulletNumber, Weapon.BulletNumber));
    }

    [Fact]
    public void A_faster_reload_takes_less_time()
    {
        StartEmpty(Mio);
        var plain = ReloadSeconds();
        Pilot.propertys.AddProperty("减少换弹时间", 0.5f);
        Assert.Equal(plain / 2, ReloadSeconds(), 0.1f);

        float ReloadSeconds()
        {
            // One bullet has to be missing, since a full magazine does not start a reload.
            Weapon.ReduceBulletNum();
            var start = Battle.Time;
            Weapon.PlayReloadMovie();
            Until(() => !Weapon.reloadManager.isReloading);
            return Battle.Time - start;
        }
    }

    [Fact]
    public void A_pilot_who_fights_by_herself_tops_up_when_the_field_is_clear()
    {
        StartEmpty(Mio, Sable);
        var weapon = Units.players.Single(pilot => pilot != Pilot).shootFSM!;
        var foe = Ahead(Hermit, 200);
        Frames(2);
        while (weapon.reloadManager.bulletRatio > 0.4f)
            weapon.ReduceBulletNum();
        // While a foe lives she must not reload, even at 40 percent or less; its death below is
        // what sets the reload off.
        Seconds(0.5f);
        Assert.False(weapon.reloadManager.isReloading);

        foe.Die(null, forced: true);
        Until(() => weapon.reloadManager.isReloading, seconds: 1);
    }

    [Fact]
    public void A_charge_is_shortened_by_its_bonus_and_stays_full_through_the_shot()
    {
        StartEmpty(Sable);
        var plain = Weapon.GetStateLength(EquipStates.ShootCharge);
        Pilot.propertys.AddProperty("减少武器蓄能时间", 0.2f);
        Assert.Equal(0.8f * plain, Weapon.GetStateLength(EquipStates.ShootCharge), 0.001f);
        Assert.Equal(0, Weapon.AccumulatingFillRatio);

        PullTrigger();
        Until(() => Weapon.AccumulatingRatio > 0.95f);
        LetGo();
        Until(() => Weapon.state == EquipStates.ShootFire);

        // Once the shot leaves, the charge itself is spent and reads 0, while the fill ratio holds
        // at 1 for the shot.
        Assert.Equal((0, 1), (Weapon.AccumulatingRatio, Weapon.AccumulatingFillRatio));
    }
}
