/*
 * Checks the pools of nodes and of plain objects: reuse, double return, destruction and
 * preloading. The constructor sets up the pool, the resource manager and a template whose effect
 * ends after half a second, and Spawn fetches that effect by its path.
 */
namespace Tideward.Tests.Media;

public sealed class PoolTests : WorldTest
{
    private readonly ResourcePool pools;

    public PoolTests()
    {
        pools = new Node("Pools").Add<ResourcePool>();
        new Node("Resources").Add<ResourceManager>();
        Assets.Add("pooled.template", "PooledSpark scale=2\n  +ResetPoolEffect time=0.5");
    }

    [Theory]
    [InlineData(DespawnType.Deactivate)]
    [InlineData(DespawnType.Shrink)]
    public void An_instance_given_back_twice_is_handed_out_once_as_good_as_new(DespawnType kind)
    {
        var spark = Spawn();
        spark.Position = new Vector3(3, 4, 5);
        pools.Despawn(spark, despawnType: kind);
        pools.Despawn(spark, despawnType: kind);
        // Shrinking leaves the node active for now, yet it can be handed out again at once with
        // its template's scale.
        Assert.Equal(kind == DespawnType.Shrink, spark.Active);

        Assert.Same(spark, Spawn());
        Assert.Equal((true, Vector3.Zero, new Vector3(2)), (spark.Active, spark.Position, spark.LocalScale));
        // A second return that counted would hand out the first node again here; instead a second
        // one is made.
        Assert.Equal("PooledSpark(Clone)002", Spawn().Name);
    }

    [Fact]
    public void Instances_may_die_with_a_foreign_parent_and_all_end_with_their_pool()
    {
        var unit = new Node("Unit");
        var lost = Spawn();
        Spawn();
        lost.SetParent(unit);
        pools.Despawn(lost);
        unit.Destroy();

        var stray = Spawn();
        // The node that died with its parent must not be handed out.
        Assert.False(stray.IsGone);
        stray.SetParent(null);
        pools.DestroyPool(ResourcePool.Battle);
        Frames();
        Assert.True(stray.IsGone);
        Assert.False(pools.Despawn(stray));
    }

    [Fact]
    public void Preloading_makes_one_instance_a_frame_and_a_timed_effect_starts_anew_at_each_use()
    {
        var pool = pools.CreatePrefabPool(Assets.Load<Template>("PooledSpark")!, 3);
        // One is made inside the call, the other two in later frames.
        Assert.Equal(1, pool.FreeCount);
        Seconds(1);
        Assert.Equal(3, pool.FreeCount);

        var spark = Spawn();
        Seconds(0.45f);
        Assert.True(spark.Active);
        Seconds(0.1f);
        Assert.False(spark.Active);
    }

    [Fact]
    public void Spawning_from_a_warm_pool_allocates_nothing()
    {
        // Fills the pool and gets first-time work done before allocation is measured.
        for (var i = 0; i < 3; i++)
            pools.Despawn(Spawn());
        AssertNoAllocation(() => pools.Despawn(Spawn()));
    }

    [Fact]
    public void A_record_comes_back_empty_and_only_once()
    {
        var list = BattleInstancePool.Spawn<List<int>>();
        list.Add(1);
        BattleInstancePool.Despawn(list);
        BattleInstancePool.Despawn(list);

        Assert.Same(list, BattleInstancePool.Spawn<List<int>>());
        Assert.Empty(list);
        // Had the double return been stored twice, this would be the same list again.
        Assert.NotSame(list, BattleInstancePool.Spawn<List<int>>());
    }

    private Node Spawn() => pools.Spawn("Effects/PooledSpark")!;
}
