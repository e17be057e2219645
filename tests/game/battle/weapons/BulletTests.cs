namespace Tideward.Tests.Battles;

/// <summary>What a bullet's row can ask for, tried on the harpoon.</summary>
public sealed class BulletTests : ArmedTest
{
    private static BulletData Harpoon => DatasManager.Get<BulletData>(101)!;

    private static BulletDataInAttackCom Entry => Weapon.currentAttackComData!.fireData.bulletDatas[0];

    [Fact]
    public void A_bouncing_bullet_leaves_the_ground_with_its_share_of_the_speed()
    {
        Harpoon.type = BulletType.Laser;
        Harpoon.bulletMoveComponentData = new BulletElasticMoveData { speed = new(0, -10, 0), damping = 0.5f };
        StartEmpty(Mio);

        var move = FireOnce().bulletMove!;
        Until(() => move.speed.Y > 0, seconds: 2);

        Assert.Equal(5, move.speed.Y, 0.1f);
    }

    [Fact]
    public void A_swerving_bullet_turns_both_ways_and_keeps_its_pace()
    {
        Harpoon.bulletMoveComponentData =
            new BulletVaryingMoveData { speed = new(5, 0, 0), randomRotateSpeed = 90, randomRotateSpeedChangeTime = 0.05f };
        StartEmpty(Mio);
        var move = FireOnce().bulletMove!;
        var turns = new HashSet<int>();

        for (var sample = 0; sample < 20; sample++)
        {
            var before = move.speed.Y;
            Seconds(0.05f);
            turns.Add(MathF.Sign(move.speed.Y - before));
        }

        Assert.Superset(new HashSet<int> { -1, 1 }, turns);
        Assert.Equal(5, move.speed.Length(), 0.01f);
    }

    [Fact]
    public void A_fire_on_the_ground_shares_the_bullets_power_among_its_segments()
    {
        Assets.Add("fire.template", "GroundFire\n  +BoxShape size=40,10,8\n  +BulletLifeTime MaxLifeTime=2");
        Harpoon.hitGroundEffectIDs = [PrefabData.Create("GroundFire")];
        Harpoon.bulletMoveComponentData = new BulletLinearMoveData { speed = new(0, -40, 0) };
        StartEmpty(Mio);
        Entry.explodeOnGroundData = new() { segmentNumber = 4, attackInterval = 0.2f };
        var powers = new List<float>();
        Ahead(Hermit, 18).eventDispatcher.AddListener<UnitEvent>(
            UnitEvent.TO_GET_DAMAGE_EFFECT,
            hit => powers.Add(((DamageEffect)hit.Object!).DamageData.powerData!.GetCurrentPower(1)));

        var whole = FireOnce().info.damageInfo.powerData!.GetCurrentPower(1);
        Seconds(2);

        Assert.Equal(Enumerable.Repeat(whole / 4, 4), powers);
    }

    [Fact]
    public void A_blow_from_a_bone_with_a_box_hurts_there_for_as_long_as_the_box_shows()
    {
        StartEmpty(Tamsin);
        var body = Pilot.equipManager.GetBone(UnitBone.BODY_AREA)!.skeletonAnimation;
        var area = body.FindSlot(UnitBone.BODY_AREA)!;
        DatasManager.Get<BulletData>(107)!.prefab = PrefabData.Create("BulletFoe");
        BaseBullet blow = null!;
        OnShot(Pilot, bullet => blow = bullet);

        Weapon.bulletCreator!.Fire(body, UnitBone.BODY_AREA);
        Seconds(0.5f);
        Assert.True(blow.bulletDamage!.triggerEnabled);
        Assert.Equal(area.Bounds.Size.XY(), blow.bulletDamage.physicalController.Bounds.Size.XY());

        body.Enabled = false;
        Until(() => blow.isDead, seconds: 0.1f);
    }

    [Theory]
    [InlineData("down", "down", 8)]
    [InlineData("missing", "dead", 0)]
    public void The_killed_play_the_bullets_death_if_they_have_it(string asked, string played, float flight)
    {
        Harpoon.deathAnimationDatas = [new() { animation = asked, flyTime = 0.2f, flyDistance = 8 }];
        StartEmpty(Mio);
        var foe = Ahead(Hermit, 15);
        Hurt(foe, (int)foe.HPData.HP - 1);
        var stood = foe.Position.X;

        FireOnce();
        Until(() => foe.isDead);
        Seconds(0.35f);

        Assert.Equal(played, foe.equipManager.equips[0].currentAnimationName);
        Assert.Equal(flight * (1 - foe.hitBackResist), foe.Position.X - stood, 1.5f);
    }
}
