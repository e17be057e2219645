using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// The first two weeks of a <see cref="Career"/>, its road through the story, and the weeks behind it. Everything that the player
/// wishes for has to be in reach, no stage may make her wait for long, and for two years there has to be a fight that needs her.
/// </summary>
internal sealed class Fortnight : IDisposable
{
    private const int Days = 14, Weeks = 60, AllDays = 2 * 365;

    /// <summary>Behind these weeks her diary has a line for so many.</summary>
    private const int DaysOfALine = 7;

    /// <summary>The missions between two stages of the story, at the most and on average.</summary>
    private const int MostMissions = 12, MeanMissions = 2;

    private const int MostDaysOfGrowth = 60;

    private const int DressedUpBy = 50, MostDaysForAnOutfit = 14;

    /// <summary>
    /// Limits for the player's strength when she comes to a stage: levels above its own, and the share of the power that it
    /// recommends, on the mean and anywhere. She is never weaker than that, since she waits and fights missions until then, whose
    /// number tells of a wall.
    /// </summary>
    private const float LeastLead = -4, MostLead = 6, MeanPower = 1.2f, MostPower = 1.3f;

    private readonly Career career = new();
    private readonly List<Arrival> arrivals = [];
    private readonly DirectoryInfo saves = Directory.CreateTempSubdirectory("evenings");
    private readonly List<Evening> evenings = [];

    /// <summary>
    /// What she had of everything that she pays with when she last looked, and since when that has only grown while nothing asked for
    /// more.
    /// </summary>
    private readonly Dictionary<int, (int Held, int Since)> purses = [];

    /// <summary>For how many days a purse has grown without a use, at the longest.</summary>
    private readonly Dictionary<int, int> growth = [];

    /// <summary>What the last line of her diary told.</summary>
    private Dictionary<Wish, int> told = [];
    private int toldEarned, toldSpent;

    private Fortnight() => career.Arrived += arrivals.Add;

    /// <summary>Prints the player's days, what she lacks at their end, and her road. Returns how many faults there are.</summary>
    public static int Report()
    {
        using var fortnight = new Fortnight();
        return fortnight.LiveOn() + fortnight.Travel() + fortnight.DressUp() + fortnight.StayOn();
    }

    public void Dispose()
    {
        career.Dispose();
        saves.Delete(recursive: true);
    }

    private int LiveOn()
    {
        Console.WriteLine($"A fortnight of {Career.BattlesADay} battles a day");
        Console.WriteLine("day  level  power    others  story    shells   spent   growth");
        while (career.Day < Days)
            LiveADay();
        return Judge(career.Visit());
    }

    private void LiveADay()
    {
        career.LiveADay();
        var player = career.Visit();
        if (career.Day <= Weeks || career.Day % DaysOfALine == 0)
            Tell(player);
        var saved = Wish.SavedFor(player).ToHashSet();
        foreach (var item in career.Spent.Keys)
        {
            var (held, purse) = (player.CountOf(item), purses.GetValueOrDefault(item, (Held: 0, Since: career.Day)));
            if (held > purse.Held && held > Career.MostOfAThing)
                growth[item] = Math.Max(growth.GetValueOrDefault(item), career.Day - purse.Since);
            purses[item] = (held, held < purse.Held || saved.Contains(item) ? career.Day : purse.Since);
        }

        if (career.Date.Day != LateFights.DayOfMonth)
            return;
        var save = Path.Combine(saves.FullName, $"{career.Day}");
        career.SaveTo(SavedRoad.ServerIn(save));
        evenings.Add(new(career.Day, player.TeamPowers().First(), save));
    }

    /// <summary>A line of the player's diary: how strong she is, and what has happened since the last one.</summary>
    private void Tell(Player player)
    {
        var grown = career.Granted.GroupBy(each => each.Key.Name, each => each.Value - told.GetValueOrDefault(each.Key))
            .Select(kind => (Name: kind.Key, Times: kind.Sum())).Where(kind => kind.Times > 0).Select(kind => $"{kind.Name} {kind.Times}");
        var (earned, spent) = (career.Earned.GetValueOrDefault(ItemIds.Gold), career.Spent.GetValueOrDefault(ItemIds.Gold));
        Console.WriteLine(
            $"{career.Day,3}{player.Profile.Level,7}{player.TeamPowers().First(),7}"
            + $"{OthersOf(player),10}{LastWin(player),7}"
            + $"{earned - toldEarned,10}{spent - toldSpent,8}   " + string.Join(", ", grown));
        (told, toldEarned, toldSpent) = (new(career.Granted), earned, spent);
    }

    /// <summary>Lives on to the end of the story.</summary>
    private int Travel()
    {
        for (var day = Days; day < Weeks && Career.Story.Any(stage => !career.Visit().HasWon(stage.ID)); day++)
            LiveADay();

        Console.WriteLine("stage  day  battles  missions  level (set)   power (recommended)");
        foreach (var arrival in arrivals)
        {
            Console.WriteLine(
                $"{arrival.Stage.StoryTitleNum,-5}{arrival.Day,5}{arrival.Battles,9}{arrival.Missions,10}"
                + $"{arrival.Level,7} ({arrival.Stage.SceneLevel,2}){arrival.Power,10} ({arrival.Recommended})");
        }

        var (mean, most) = (arrivals.Average(arrival => arrival.Missions), arrivals.Max(arrival => arrival.Missions));
        var isWalled = mean > MeanMissions || most > MostMissions || arrivals.Count < Career.Story.Count();
        Console.WriteLine(
            $"{(isWalled ? "MISSED" : "ok"),-7}{mean:0.0} missions ({MeanMissions}) between two stages, "
            + $"{most} ({MostMissions}) at most");
        return (isWalled ? 1 : 0)
            + Bound("levels beyond the stage's", arrival => arrival.Level - arrival.Stage.SceneLevel, LeastLead, MostLead)
            + Bound("of the recommended power", ShareOfPower, null, MostPower, MeanPower);
    }

    /// <summary>The first fights are set for hands that are new, and ask for less than any team has.</summary>
    private static float ShareOfPower(Arrival arrival) =>
        arrival.Stage.ID > NewHands.LastGentleStage ? (float)arrival.Power / arrival.Recommended : 1;

    /// <summary>
    /// When everybody is strong, a third of the player's shells goes into clothes. The rack must always have one more to save for,
    /// and none may take too long.
    /// </summary>
    private int DressUp()
    {
        var rack = new Queue<ShopData>(
            DatasManager.Gets<ShopData>()
                .Where(good => good is { ShopID: ClothesShop.Shop, MoneyType: MoneyType.Gold }).OrderBy(good => good.Price));
        List<int> bought = [career.Day];
        var saved = 0;
        Console.WriteLine("clothes, for a third of her shells");
        while (rack.Count > 0 && career.Day < Weeks)
        {
            var before = career.Earned.GetValueOrDefault(ItemIds.Gold);
            LiveADay();
            saved += (career.Earned.GetValueOrDefault(ItemIds.Gold) - before) / 3;
            while (rack.TryPeek(out var next) && next.Price <= saved)
            {
                saved -= rack.Dequeue().Price;
                bought.Add(career.Day);
                Console.WriteLine($"{career.Day,3}  {next.Name,-12} {next.Price}");
            }
        }

        var longest = bought.Zip(bought.Skip(1), (last, next) => next - last).Max();
        var isDull = career.Day < DressedUpBy || longest > MostDaysForAnOutfit;
        Console.WriteLine(
            $"{(isDull ? "MISSED" : "ok"),-7}something to save for until day {career.Day} ({DressedUpBy} at least), "
            + $"{longest} days ({MostDaysForAnOutfit} at most) for one");
        return isDull ? 1 : 0;
    }

    private int StayOn()
    {
        while (career.Day < AllDays)
            LiveADay();
        var idle = growth.Where(purse => purse.Value > MostDaysOfGrowth && DatasManager.Has<ItemData>(purse.Key)).ToList();
        foreach (var (item, days) in idle)
        {
            var name = DatasManager.Get<ItemData>(item)!.Name;
            Console.WriteLine($"MISSED {days} days ({MostDaysOfGrowth}) without a use for {name}, {purses[item].Held} left");
        }

        return idle.Count + LateFights.Report(evenings);
    }

    private int Bound(string what, Func<Arrival, float> figure, float? least, float most, float? mostOnMean = null)
    {
        var (lowest, highest, mean) = (arrivals.Min(figure), arrivals.Max(figure), arrivals.Average(figure));
        var isMissed = lowest < least || highest > most || mean > mostOnMean;
        var bound = $"{(least is null ? "at most" : $"{least:0.##} to")} {most:0.##}";
        var middle = mostOnMean is null ? "" : $", {mean:0.##} ({mostOnMean:0.##}) on the mean";
        Console.WriteLine($"{(isMissed ? "MISSED" : "ok"),-7}{lowest:0.##} to {highest:0.##} ({bound}){middle} {what}");
        return isMissed ? 1 : 0;
    }

    /// <summary>What a team of those who stay behind has on the mean.</summary>
    private static int OthersOf(Player player) => DataCenter.TeamPlaces
        * (int)Wish.Others(player).Select(pilot => player.MechaOf(pilot).BattlePower).DefaultIfEmpty().Average();

    private int Judge(Player player)
    {
        Console.WriteLine("goods, earned and spent");
        foreach (var (id, count) in career.Earned.Where(each => DatasManager.Has<ItemData>(each.Key)).OrderBy(each => each.Key))
        {
            Console.WriteLine(
                $"  {count,8} {career.Spent.GetValueOrDefault(id),8}  "
                + $"{DatasManager.Get<ItemData>(id)!.Name}{UseWithoutSpending(id)}");
        }

        Console.WriteLine("the next step of each growth, and what she lacks for it");
        var deadEnds = 0;
        foreach (var wish in Wish.All)
        {
            var lacks = Career.IsOpen(player, wish) ? wish.Next(player)?.MissingOf(player) : null;
            var times = career.Granted.GetValueOrDefault(wish);
            var isDead = times == 0 && lacks?.Exists(lack => career.Earned.GetValueOrDefault(lack.Id) == 0) == true;
            deadEnds += isDead ? 1 : 0;
            Console.WriteLine($"{(isDead ? "DEAD END" : "ok"),-9}{wish.Name,-11}{times,4} times   " + lacks switch
            {
                null => "nothing to wish for yet",
                [] => "ready",
                _ => string.Join(", ", lacks.Select(DaysTo)),
            });
        }

        return deadEnds;
    }

    /// <summary>Filament is never spent: the more the player has, the higher the title that she may bear.</summary>
    private string UseWithoutSpending(int item)
    {
        var titles = DatasManager.Gets<BountyLevelData>()
            .Where(title => title.TitleType == TitleType.BountyTitle && title.Bouty <= career.Earned[item]);
        return item == ItemIds.Bounty ? $", for the title of {titles.MaxBy(title => title.Bouty)?.BoutyTitle}" : "";
    }

    private string DaysTo(Goods lack)
    {
        var income = (float)career.Earned.GetValueOrDefault(lack.Id) / Days;
        return $"{lack.Count} {DatasManager.Get<ItemData>(lack.Id)!.Name} "
            + (income == 0 ? "(by luck alone)" : $"({lack.Count / income:0.0} days)");
    }

    private static string LastWin(Player player) =>
        Career.Story.LastOrDefault(stage => player.HasWon(stage.ID))?.StoryTitleNum ?? "-";
}
