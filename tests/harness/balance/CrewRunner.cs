namespace Tideward.Harness.Balance;

/// <summary>
/// Sends teams of four, drawn from the whole crew, into a crowd and against a boss, and compares each pilot with her peers of the
/// same quality: all at one level, in the mecha that they come with, fighting by themselves.
/// </summary>
/// <remarks>
/// Everybody fights equally often, and the monsters are kept so strong that half of the battles are won: where hardly any are,
/// one lucky win makes a pilot look twice as good. The damage of a fender, who stands in front for the others, is compared with
/// that of the other fenders. Whether what she does instead is worth as much shows in the wins, which know no such exception.
/// </remarks>
public static class CrewRunner
{
    /// <summary>What a child process is started with: some battles of one stage.</summary>
    public const string TrialCommand = "crew-trial";

    internal const int Team = 4;

    private const int Crowd = 10107, Boss = 10108;
    private const int Battles = 480, Chunk = 48;
    private const int FirstPilot = 12, CrewSize = 24;

    /// <summary>As a player has them who comes to these stages.</summary>
    private const int Level = 8, MechaLevel = 5;
    private const float Least = 0.7f, Most = 1.3f;

    /// <summary>By so much a win strengthens the monsters of the next battle, and a loss weakens them.</summary>
    private const float Evening = 0.05f;

    /// <summary>So far the wins of a few pilots may be off by chance.</summary>
    private const float Luck = 0.03f;

    internal static IEnumerable<int> Crew => Enumerable.Range(FirstPilot, CrewSize);

    internal static int Run(string[] words)
    {
        var battles = Battles;
        if (words is ["--battles", var count, .. var rest])
            (battles, words) = (UnknownWordException.NumberIn(count), rest);
        DatasManager.LoadNow(ContentFolder.Packaged);
        StageAtLevel[] stages = words is [] ? [Crowd, Boss] : Array.ConvertAll(words, StageAtLevel.Named);
        var fought = stages.SelectMany(stage => Fight(stage, battles)).ToList();
        return Report(fought) == 0 ? 0 : 1;
    }

    internal static int Trial(StageAtLevel stage, int first, int battles)
    {
        Log.ToConsole = false;
        using var trial = new StageTrial(stage, save: null);
        var crew = Crew.ToDictionary(id => id, id => Understudies.Send(id, Level, mechaLevel: MechaLevel));
        var monsters = stage.Values.MonsterPara;
        var fought = Enumerable.Range(first, battles).Select(seed =>
        {
            var squads = Squads.OfStory([.. DrawTeam(seed).Select(id => crew[id])]);
            var stood = new int[Team];
            var outcome = trial.Fight(Fighter.Engage, seed, trial.Sortie(squads), battle => Judge(battle, stood), battle =>
            {
                foreach (var (place, pilot) in battle.unitManager.players.Index())
                    stood[place] += pilot.isDead ? 0 : 1;
            });
            foreach (ref var ratio in monsters.AsSpan())
                ratio *= outcome.IsWon ? 1 + Evening : 1 / (1 + Evening);
            return outcome;
        });
        return Jobs.Tell(fought.ToList());
    }

    /// <summary>The whole crew is dealt out before anybody fights again.</summary>
    internal static int[] DrawTeam(int seed)
    {
        var (deal, team) = Math.DivRem(seed, CrewSize / Team);
        int[] crew = [.. Crew];
        new Random(deal).Shuffle(crew);
        return crew[(team * Team)..][..Team];
    }

    /// <param name="stood">The frames in which each of them stood.</param>
    private static CrewBattle Judge(Battle battle, int[] stood)
    {
        var damages = battle.battleStatistic.GetTotalDamagesOfEachGirl();
        return new(
            battle.levelController.levelStatus == LevelStatus.Won,
            [.. battle.unitManager.players.Select((pilot, place) => new CrewShare(
                pilot.GirlID, PowerOf(pilot.girlCreation), (float)damages[place] / Math.Max(1, damages.Sum()),
                (float)stood[place] / Math.Max(1, stood.Max())))]);
    }

    /// <summary>As the pages would show it.</summary>
    internal static int PowerOf(GirlCreation pilot)
    {
        var mecha = new ProtoWidgetGroup { IsActivated = pilot.isActived };
        var propertys = new MechArmorPropertyService(pilot.protoGirl, mecha, [.. pilot.protoWidgets.Values], tech: null);
        return (int)propertys.GetPropValue("机甲战斗力");
    }

    private static List<CrewBattle> Fight(StageAtLevel stage, int battles) =>
    [
        .. Jobs.Run(Enumerable.Range(0, (battles + Chunk - 1) / Chunk), part =>
            Jobs.Ask<List<CrewBattle>>(TrialCommand, $"{stage}", $"{part * Chunk}", $"{Chunk}"))
            .SelectMany(fought => fought),
    ];

    private static int Report(List<CrewBattle> battles)
    {
        Console.WriteLine($"{battles.Count} battles, {battles.Average(battle => battle.IsWon ? 1f : 0):0%} won");
        Console.WriteLine("                 damage stood  wins   beside the median of her peers, and in themselves; her power");
        var pilots = battles.SelectMany(battle => battle.Shares.Select(share => (battle.IsWon, Share: share)))
            .GroupBy(entry => entry.Share.Pilot)
            .Select(own => new Worth(
                DatasManager.Get<GirlData>(own.Key)!,
                own.First().Share.Power,
                own.Average(entry => entry.Share.Damage),
                own.Average(entry => entry.Share.Stood),
                own.Average(entry => entry.IsWon ? 1f : 0)))
            .OrderBy(pilot => pilot.Girl.GirlQualityType).ThenByDescending(pilot => pilot.Wins).ToList();
        var faults = 0;
        foreach (var pilot in pilots)
        {
            var peers = pilots.FindAll(peer => peer.Quality == pilot.Quality);
            var fighters = (pilot.IsFender ? pilots : peers).FindAll(peer => peer.IsFender == pilot.IsFender);
            var damage = pilot.Damage / Median(fighters, peer => peer.Damage);
            var stood = pilot.Stood / Median(peers, peer => peer.Stood);
            var use = pilot.Wins / Median(peers, peer => peer.Wins);
            var isFault = Array.Exists([damage, stood, use], worth => worth is < Least or > Most);
            faults += isFault ? 1 : 0;
            Console.WriteLine(
                $"{(isFault ? "MISSED" : "ok"),-7}{pilot.Girl.GirlQualityType,-4}{pilot.Girl.EnglishName,-8}"
                + $"{damage,4:0.00}{stood,6:0.00}{use,6:0.00}   {pilot.Damage,4:0%}{pilot.Stood,5:0%}{pilot.Wins,5:0%}{pilot.Power,7}");
        }

        return faults + CompareQualities(pilots);
    }

    /// <summary>Whoever is rarer has to be stronger, by her number and in battle.</summary>
    private static int CompareQualities(List<Worth> pilots)
    {
        var faults = 0;
        var (power, wins) = (0f, 0f);
        foreach (var peers in pilots.GroupBy(pilot => pilot.Girl.GirlQualityType).OrderBy(peers => peers.Key))
        {
            var (own, won) = (Median([.. peers], peer => peer.Power), Median([.. peers], peer => peer.Wins));
            var isFault = own <= power || won < wins - Luck;
            faults += isFault ? 1 : 0;
            Console.WriteLine($"{(isFault ? "MISSED" : "ok"),-7}{peers.Key,-4}in the median{won,6:0%} won with a power of {own:0}");
            (power, wins) = (own, won);
        }

        return faults;
    }

    private static float Median(List<Worth> pilots, Func<Worth, float> figure)
    {
        float[] figures = [.. pilots.Select(figure).Order()];
        return (figures[(figures.Length - 1) / 2] + figures[figures.Length / 2]) / 2;
    }

    private sealed record Worth(GirlData Girl, int Power, float Damage, float Stood, float Wins)
    {
        public bool IsFender => Girl.ProfessionType == ProfessionType.Guardian;

        /// <summary>The only one above SSR would have no peers.</summary>
        public GirlQualityType Quality => Girl.GirlQualityType is GirlQualityType.UR ? GirlQualityType.SSR : Girl.GirlQualityType;
    }
}

/// <summary>A pilot's power, her part of the team's damage, and of the battle for which she stood.</summary>
internal sealed record CrewShare(int Pilot, int Power, float Damage, float Stood);

/// <summary>One battle of a team drawn from the crew.</summary>
internal sealed record CrewBattle(bool IsWon, CrewShare[] Shares);
