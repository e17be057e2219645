namespace Tideward.Server;

/// <summary>The solstice: a die, a bowl of soup, and a way of dumplings through it.</summary>
internal sealed class SoupSeason() : Season(SoupBoard.EventRow)
{
    /// <summary>The player starts with them.</summary>
    private const int FirstDice = 2;

    protected override int[] Shops => [SoupBoard.StallID];

    public override int[] Tokens => [DataTools.GetMoneyId(MoneyType.SolsticeToken), SoupBoard.NormalDiceID, SoupBoard.SpecialDiceID];

    protected override bool HasPart(Player player) => player.Only<ProtoChristmas>().TotalCellNum > 0 || base.HasPart(player);

    protected override void Begin(Player player, DateTime opens, DateTime closes)
    {
        var drawn = DatasManager.Gets<ChristmasAwardByDiceCountData>().Where(gift => gift.Count >= SoupBoard.DrawnFrom).ToArray();
        var gifts = drawn.Select(gift => gift.ID).ToArray();
        player.Dice.Shuffle(gifts);
        player.Stow(new(SoupBoard.NormalDiceID, FirstDice));
        NotePosted(player, SoupBoard.NormalDiceID, FirstDice);
        player.All<ProtoChristmas>().Add(new()
        {
            Stage = DatasManager.Gets<ChristmasMapData>()[0].ID,
            CellRndPrize = new(drawn.Zip(gifts).ToDictionary(pair => pair.First.Count, pair => pair.Second)),
        });
    }

    protected override void NewDay(Player player)
    {
        player.Only<ProtoChristmas>().ReFreshCount = 0;
        Occasions.LeaveTasks(player, SoupTasks.Reached(player));
        SoupTasks.Draw(player);
    }

    /// <summary>What the player has thrown still happens.</summary>
    protected override void Finish(Player player) => SoupWalk.FinishThrow(player);

    /// <summary>The dice of her tasks, and the gifts for her steps, if she has set out at all.</summary>
    protected override IEnumerable<Goods> Reached(Player player) => player.Only<ProtoChristmas>() is { TotalCellNum: > 0 } board
        ?
        [
            .. SoupTasks.Reached(player),
            .. SoupBoard.StepAwards(board).Where(award => board.TotalCellNum >= award.Steps && !board.TotalCellPrizes.Contains(award.Steps))
                .SelectMany(award => Goods.In(award.Gift.ItemIndex)),
        ]
        : SoupTasks.Reached(player);

    protected override void Clear(Player player)
    {
        player.All<ProtoChristmas>().RemoveAll(_ => true);
        player.All<ProtoChristmasMission>().RemoveAll(_ => true);
    }
}
