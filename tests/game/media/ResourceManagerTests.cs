/*
 * Checks the order, sharing, halting and caching of resource loads on a few tiny text assets. Load
 * queues a request and Note appends the text that arrives, or a dash for none, so the joined
 * string shows both the order and the number of callbacks. Frames moves the queue on, and Cached
 * tells which names the cache still holds.
 */
namespace Tideward.Tests.Media;

public sealed class ResourceManagerTests : WorldTest
{
    private readonly ResourceManager resources;
    private readonly List<string> arrived = [];

    public ResourceManagerTests()
    {
        resources = new Node("Resources").Add<ResourceManager>();
        foreach (var name in "abcdef")
            Assets.Add($"queued_{name}.txt", name.ToString());
    }

    [Fact]
    public void A_queue_runs_only_so_many_loads_at_once_and_its_head_first()
    {
        foreach (var name in "abcde")
            Load(name);
        resources.Load<DataAsset>("Some/Folder/queued_f.txt", Note, insertToHead: true);

        Frames(2);
        // Five loads were finished in two frames, f first although it was asked for last; e had to
        // wait for room.
        Assert.Equal("fabcd", string.Concat(arrived));
        Assert.False(resources.IsAllLoadersComplete);
        Frames();
        Assert.Equal("fabcde", string.Concat(arrived));
        Assert.True(resources.IsAllLoadersComplete);
    }

    [Fact]
    public void A_load_in_flight_is_shared_and_a_cached_one_answers_inside_the_call()
    {
        var first = Load('a');
        Frames();
        Assert.Same(first, Load('a', ParallelGroup.Icon));
        Frames();
        // No frame passes after this call, so the third callback must have come from inside it.
        Assert.Same(first, Load('a'));
        Assert.Equal("aaa", string.Concat(arrived));
    }

    [Fact]
    public void A_halted_request_never_calls_back_and_does_not_swallow_a_new_one()
    {
        var inFlight = Load('a', ParallelGroup.PreLoad);
        var waiting = Load('b', ParallelGroup.PreLoad);
        Frames();
        // By now a is being loaded and b still waits: a finishes without calling back, b ends
        // without data.
        resources.Halt(Note, ParallelGroup.PreLoad);
        Load('a');
        Frames(2);

        Assert.Equal("a", string.Concat(arrived));
        Assert.NotNull(inFlight.data);
        Assert.True(waiting is { IsFinished: true, data: null });
    }

    [Fact]
    public void A_row_without_a_picture_is_no_fault() => Assert.Null(Game.Load<Sprite>(""));

    [Fact]
    public void A_failed_load_ends_and_leaves_room_for_a_later_success()
    {
        var failed = Load('z');
        Frames(2);
        Assert.True(failed.IsFinished);
        Assert.Contains("未加载到资源queued_z！", TakeErrors());

        Assets.Add("queued_z.txt", "z");
        Load('z');
        Frames(2);
        Load('z');
        // The dash is the failure, the first z a fresh load, the second the cached answer.
        Assert.Equal("-zz", string.Concat(arrived));
    }

    [Theory]
    [InlineData(ClearRule.All, "")]
    [InlineData(ClearRule.WithOutBattleKeep, "bc")]
    [InlineData(ClearRule.BattleKeep, "a")]
    public void Clearing_follows_the_rule_and_lets_go_of_the_assets(ClearRule rule, string kept)
    {
        ResourceData[] requests = [Load('a'), Load('b', ParallelGroup.Model), Load('c', ParallelGroup.Scene)];
        Frames(2);
        resources.ClearCaches(rule);

        Assert.Equal(kept, Cached());
        // Each kept asset has one reference left and each dropped one none, so the sum equals the
        // number kept.
        Assert.Equal(kept.Length, requests.Sum(request => request.data!.References));
    }

    [Fact]
    public void Low_memory_costs_the_half_that_was_read_longest_ago()
    {
        foreach (var name in "abcde")
            Load(name);
        Frames(2);
        // Reading a again makes b and c the oldest; half of five, rounded down, drops these two.
        Load('a');
        resources.resourceCache.ClearHalf();
        Assert.Equal("ade", Cached());
    }

    private string Cached() => string.Concat("abcdef".Where(name => resources.resourceCache.HasResource($"queued_{name}")));

    private ResourceData Load(char name, ParallelGroup group = ParallelGroup.Normal) =>
        resources.Load<DataAsset>($"queued_{name}", Note, group);

    private void Note(DataAsset? asset) => arrived.Add(asset?.Text ?? "-");
}
