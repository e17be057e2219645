namespace Tideward.Tests;

/// <summary>
/// Whoever plays a season gets more for its money than whoever forgets it until the last letter. A thing is worth what it costs at
/// home; one that nobody sells there, what it is bought back for.
/// </summary>
public class SeasonLeftoverTests : RuleTest
{
    private const int HomeShelf = 4, SaltShelf = 2, FavourShelf = 8, SaltAtEvents = 22;
    private const int BoardingPass = 3001, ChosenPilot = 3067;

    /// <summary>Drawn by chance, a certain pilot takes this many passes at the very least.</summary>
    private const int PassesForAPilot = 10;

    /// <summary>A hundred favours buy a pass, as do sixty crystals, ten of which buy five hundred shells.</summary>
    private const float ShellsForSalt = 50, ShellsForFavour = 30;

    public static TheoryData<int> Seasons => [.. Recurring.All.OfType<Season>().Select(season => season.Row)];

    [Theory]
    [MemberData(nameof(Seasons))]
    public void What_is_left_over_is_never_worth_more_than_what_it_would_have_bought(int row)
    {
        const int purse = 1000;
        var letter = DatasManager.Gets<MailTemplateData>().Single(words => words.Name == $"SeasonOver_{row}");
        var tokens = Recurring.All.OfType<Season>().Single(season => season.Row == row).Tokens;
        var offers = Offers().Where(offer => offer.Worth > 0 && tokens.Contains(offer.Token)).ToLookup(offer => offer.Token);
        Assert.NotEmpty(offers);
        Assert.All(offers, token =>
        {
            var left = letter.SharesFor([new(token.Key, purse)]) * Goods.In(letter.Items).Sum(Worth) / purse;
            var bought = token.GroupBy(offer => offer.Place)
                .Max(place => place.Sum(offer => offer.Worth) / place.Sum(offer => offer.Price));
            Assert.True(left <= bought, $"{token.Key}: worth {left:0.#} shells if left over, {bought:0.#} if spent");
        });
    }

    /// <summary>What the shops, pools, boards and machines of the year hold altogether, and what all of it costs.</summary>
    private static IEnumerable<(int Token, string Place, float Price, float Worth)> Offers() =>
    [
        .. from good in DatasManager.Gets<ShopData>()
           where good.Season > 0
           let worth = Worth(new(good.ItemID, good.Count))
           where worth > 0
           let times = Math.Max(1, good.BuyLimitNum)
           select (DataTools.GetMoneyId(good.MoneyType), $"shop {good.ShopID}", (float)good.Price * times, worth * times),
        .. from pool in DatasManager.Gets<ActivityPoolInfoData>()
           from prize in DatasManager.Gets<RevozudJackpotData>()
           where (prize.ActivityID, prize.JackpotID) == (pool.ActivityID, pool.JackpotID)
           select (pool.DrawNeed[0], "pools", (float)pool.DrawNeed[1] * prize.StuffAmount, Worth(new(prize.StuffID, prize.StuffAmount))),
        .. from machine in DatasManager.Gets<GacyaData>()
           from capsule in DatasManager.Gets<GacyaLibraryData>()
           where capsule.GacyaLibraryID == machine.GacyaRandom
           select (machine.OnceNeed[0], "machine", (float)machine.OnceNeed[1] * capsule.ItemAmount,
               Worth(new(capsule.ItemID, capsule.ItemAmount))),
        .. from season in (int[])[CriticalPoints.Mark, CriticalPoints.Moon]
           from cell in Board(season)
           select (CriticalPoints.TokenOf(season), "board", (float)CriticalPoints.DrawPrice * cell.MaxCount,
               Worth(new(cell.ItemId, cell.MaxCount))),
    ];

    private static List<CriticalPointRewardPoolCell> Board(int season)
    {
        var board = new ProtoCriticalPointJackpot { Id = season };
        PrizeBoard.LayOut(board, JackpotID.Silver);
        return board.CurrentRewardPool;
    }

    private static float Worth(Goods goods) => goods.Count * WorthOf(goods.Id);

    private static float WorthOf(int id)
    {
        if (id == ChosenPilot)
            return PassesForAPilot * WorthOf(BoardingPass);
        var offers = DatasManager.Gets<ShopData>()
            .Where(good => good.ItemID == id && good.ShopID is HomeShelf or SaltShelf or FavourShelf or SaltAtEvents)
            .Select(good => good.Price * RateOf(good.MoneyType) / good.Count).ToList();
        return id == Gold ? 1 : offers.Count > 0 ? offers.Min() : DatasManager.TryGet1<ItemData>(id) switch
        {
            { IfCanSall: true, Price: var price } => price,
            { UsedGetType: UsedGetType.GetItem, UsedGetPara: var content } => Goods.In(content).Sum(Worth),
            _ => 0,
        };
    }

    private static float RateOf(MoneyType money) =>
        money switch { MoneyType.Diamond => ShellsForSalt, MoneyType.FriendPoint => ShellsForFavour, _ => 1 };
}
