namespace Tideward.Server;

/// <summary>The solstice board: its dice, its tasks, and the gifts for the player's steps.</summary>
[Operations]
internal static class SoupOperations
{
    private const int MostTaps = 100;

    /// <summary>Nothing when no soup is on the stove: the page says so by itself.</summary>
    public static void GetChristmasInfo(Player player)
    {
        if (Season.IsRunning(player, SoupBoard.EventRow))
            SoupWalk.Of(player);
        player.SendAll<ProtoChristmas>();
        player.SendAll<ProtoChristmasMission>();
    }

    public static void GetChristmasMissionList(Player player) => player.SendAll<ProtoChristmasMission>();

    /// <summary>A die that the player lacks is bought with the throw, as the page has told her.</summary>
    public static void PlayDice(Player player, RequestOperation request)
    {
        var board = SoupWalk.Of(player);
        Refusal.If(board.EventId != 0, ErrorCode.OverTheLimit);
        Refusal.If(request.I32_1 is < 0 or > SoupBoard.DieFaces, ErrorCode.ParamError);

        // A throw that she sits out takes an ordinary die: the face that she has paid for would mean nothing.
        Refusal.If(request.I32_1 > 0 && board.StaedNum > 0, ErrorCode.OverTheLimit);
        var die = request.I32_1 == 0 ? SoupBoard.NormalDiceID : SoupBoard.SpecialDiceID;
        player.Pay([new Goods(die, 1)], buyShortfall: true);
        SoupWalk.PlayDice(player, request.I32_1);
        player.SendAll<ProtoChristmas>();
    }

    public static void PlayComplete(Player player, RequestOperation request)
    {
        SoupWalk.Agree(player, Math.Clamp(request.I32_1, 0, MostTaps));
        player.SendAll<ProtoChristmas>();
    }

    public static void GetChristmasMissionReward(Player player, RequestOperation request)
    {
        SoupWalk.Of(player);
        foreach (var id in request.Int32_Array?.Distinct() ?? [])
        {
            var task = player.All<ProtoChristmasMission>().Require(id);
            Refusal.If(task.RewardState != RewardGetState.Completed, ErrorCode.OverTheLimit);
            task.RewardState = RewardGetState.Received;
            player.ReceiveAll(Goods.In(Refusal.UnlessRow<ChristmasTaskData>(id).Award));
        }
    }

    public static void RefreshChristmasMission(Player player)
    {
        var board = SoupWalk.Of(player);
        player.Pay(Goods.Diamonds(SoupBoard.RefreshCost(board.ReFreshCount)));
        board.ReFreshCount++;
        player.ReceiveAll([.. SoupTasks.Reached(player)]);
        SoupTasks.Draw(player);
    }

    public static void GetCellPrize(Player player, RequestOperation request)
    {
        var (board, steps) = (SoupWalk.Of(player), request.I32_1);
        var gift = SoupBoard.StepAwards(board).Find(award => award.Steps == steps).Gift;
        Refusal.If(gift is null || board.TotalCellNum < steps, ErrorCode.ParamError);
        Refusal.If(board.TotalCellPrizes.Contains(steps), ErrorCode.HaveRecievedAward);
        board.TotalCellPrizes.Add(steps);
        player.ReceiveAll(Goods.In(gift.ItemIndex));
    }
}
