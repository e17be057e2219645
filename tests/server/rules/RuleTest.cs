namespace Tideward.Tests;

/// <summary>A rule of the server by itself: a player without a client, whose changes only the test can save.</summary>
public abstract class RuleTest : IDisposable
{
    protected const int Gold = 1001;
    protected const int Diamonds = 1003;
    protected const int Mio = 12;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("rules");
    private readonly Database database;

    protected RuleTest()
    {
        TestContent.LoadTables();
        database = new(folder.FullName);
    }

    /// <summary>A Monday at noon.</summary>
    private protected static Moment Start { get; } = At(new DateTime(2030, 1, 7, 12, 0, 0));

    public void Dispose()
    {
        database.Dispose();
        folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }

    private protected static Moment At(DateTime wallClock)
    {
        const int zone = 8;
        return new((long)(wallClock.AddHours(-zone) - DateTime.UnixEpoch).TotalMilliseconds, zone);
    }

    /// <summary>The player of that id as she was saved last.</summary>
    private protected Player Visit(Moment now, long id = 1, int seed = 1) => new(database, id, now, new(seed));

    private protected Player NewPlayer(long id = 1)
    {
        var player = Visit(Start, id);
        Server.NewPlayer.Equip(player, skipTutorial: true);
        PassingTime.CatchUp(player);
        return player;
    }

    /// <summary>A player who has won the whole story, and opened the base.</summary>
    private protected Player Veteran()
    {
        var player = NewPlayer();
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission))
            Progress.RecordWin(player, stage, 0b111);
        player.Profile.Level = 60;
        Harbour.Open(player);
        return player;
    }

    /// <summary>The same player at her next visit.</summary>
    private protected Player After(Player player, Moment moment)
    {
        player.Save();
        player = Visit(moment, player.Id);
        PassingTime.CatchUp(player);
        return player;
    }

    private protected Player After(Player player, DateTime wallClock) => After(player, At(wallClock));

    private protected Player After(Player player, TimeSpan time) => After(player, player.Now + time);

    /// <summary>Does something that changes the player's stores by these goods. What she pays has a negative count.</summary>
    private protected static void Moves(Player player, IEnumerable<Goods> goods, Action work)
    {
        var wanted = goods.GroupBy(each => each.Id).ToDictionary(each => each.Key, each => each.Sum(some => some.Count));
        var before = wanted.Keys.ToDictionary(id => id, player.CountOf);
        work();
        Assert.Equal(wanted, wanted.Keys.ToDictionary(id => id, id => player.CountOf(id) - before[id]));
    }

    private protected static void Refuses(
        ErrorCode verdict, Action<Player, RequestOperation> operation, Player player, RequestOperation request) =>
        Assert.Equal(verdict, Assert.Throws<Refusal>(() => operation(player, request)).Code);
}
