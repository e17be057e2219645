/*
 * Moves a player over the Christmas board one answer at a time. EventId on the ProtoChristmas
 * record holds what waits for her consent: 0 for nothing, MoveIsPending for a throw not yet
 * walked, otherwise the ID of a cell whose effect is due. PlayDice sets the target, one Agree
 * walks there, and the next applies the cell, which may set a new target or name another cell and
 * so prolong the chain. FinishThrow runs through that chain without asking.
 */
namespace Tideward.Server;

/// <summary>
/// The way over the board. A throw only says how far; the player sees it and agrees. Then she stands on a cell, reads what it does,
/// and agrees again.
/// </summary>
internal static class SoupWalk
{
    private const int MostLines = 40;

    /// <summary>A cell may send the player on to another, but never for ever.</summary>
    private const int MostSteps = 20;

    /// <param name="chosen">The face of the special die; 0 for a throw by chance.</param>
    public static void PlayDice(Player player, int chosen)
    {
        // Of also clears StayStatus, so it has to come before SitsOut is set below.
        var board = Of(player);
        if (board.StaedNum > 0)
        {
            // A turn sat out uses up one of StaedNum and is noted as a throw of 0; the other
            // counters keep their value for the next real throw.
            board.StaedNum--;
            board.StayStatus = SoupBoard.SitsOut;
            Note(board, SoupBoard.Throw, 0);
            return;
        }

        var steps = chosen > 0 ? chosen : player.Dice.Next(SoupBoard.DieFaces) + 1;
        if (board.SlowNum > 0)
        {
            board.SlowNum--;
            // Halves rounding up, so 5 becomes 3 and a 1 stays 1. Doubling comes afterwards: with
            // both in force a 5 gives 6, while the other order would give 5.
            steps = (steps + 1) / 2;
        }

        if (board.Doubled > 0)
        {
            board.Doubled--;
            steps *= 2;
        }

        // Noted before the sign turns, so the history shows the length of a dreamed throw as a
        // positive number.
        Note(board, SoupBoard.Throw, steps);
        if (board.Dreamed > 0)
        {
            board.Dreamed--;
            steps = -steps;
        }

        SetOut(board, steps);
    }

    /// <summary>The record, in which nothing is left that only the last answer was to say.</summary>
    public static ProtoChristmas Of(Player player)
    {
        Refusal.If(!Season.IsRunning(player, SoupBoard.EventRow), ErrorCode.NotInActivityTime);
        var board = player.Only<ProtoChristmas>();
        board.StayStatus = 0;
        return board;
    }

    /// <summary>Walks as far as was thrown, or lets the cell have its way.</summary>
    /// <param name="taps">How many the player managed where a cell asks for taps.</param>
    public static void Agree(Player player, int taps)
    {
        // An EventId that has no cell row ends in the last branch and is cleared, which keeps
        // FinishThrow from looping over it.
        var board = Of(player);
        if (board.EventId == SoupBoard.MoveIsPending)
            Walk(player, board);
        else if (DatasManager.TryGet1<ChristmasCellData>(board.EventId) is { } cell)
            Happen(player, board, cell, taps);
        else
            board.EventId = 0;
    }

    /// <summary>
    /// A walk and a cell's effect are one step each, so a cell that sends the player on costs two
    /// of MostSteps. With no taps, a battle can only win a row whose Count is 0 or less.
    /// </summary>
    public static void FinishThrow(Player player)
    {
        for (var step = 0; step < MostSteps && player.Only<ProtoChristmas>().EventId != 0; step++)
            Agree(player, taps: 0);
    }

    /// <summary>
    /// Cells count from 0, and the target stays on the board: on 30 cells, 5 steps from 27 lead to
    /// 29, and 4 back from 2 lead to 0. Where that leaves her in place, nothing is pending and the
    /// cell doesn't act again.
    /// </summary>
    private static void SetOut(ProtoChristmas board, int steps)
    {
        var last = DatasManager.Get<ChristmasMapData>(board.Stage)!.CellCount - 1;
        board.NextPos = Math.Clamp(board.Pos + steps, 0, last);
        board.EventId = board.NextPos == board.Pos ? 0 : SoupBoard.MoveIsPending;
    }

    private static void Walk(Player player, ProtoChristmas board)
    {
        // Steps back count as well, and the distance must be taken before Pos is overwritten.
        board.TotalCellNum += Math.Abs(board.NextPos - board.Pos);
        board.Pos = board.NextPos;
        var map = DatasManager.Get<ChristmasMapData>(board.Stage)!;
        var cell = DatasManager.Get<ChristmasCellData>(SoupBoard.CellId(map.ID, board.Pos))!;
        if (board.Pos < map.CellCount - 1)
        {
            board.EventId = cell.ChristmasEventType is ChristmasEventType.None or ChristmasEventType.Start ? 0 : cell.ID;
            return;
        }

        // The last cell doesn't act itself: it pays the map's reward and opens the next map at its
        // start, the first one following the last. With 3 maps, index 2 leads to (2 + 1) % 3 = 0.
        Note(board, cell.ID);
        player.ReceiveAll(Goods.In(map.ItemIndex));
        var maps = DatasManager.Gets<ChristmasMapData>();
        board.TotalStage++;
        board.Stage = maps[(Array.IndexOf(maps, map) + 1) % maps.Length].ID;
        board.Pos = board.NextPos = board.EventId = 0;
    }

    private static void Happen(Player player, ProtoChristmas board, ChristmasCellData cell, int taps)
    {
        // Cleared before the effect, because SetOut and Decide may put a new event here that has
        // to survive.
        board.EventId = 0;
        // A parameter that the row lacks reads as 0.
        var (first, second) = (cell.Para.ElementAtOrDefault(0), cell.Para.ElementAtOrDefault(1));
        switch (cell.ChristmasEventType)
        {
            case ChristmasEventType.SantaBlessing or ChristmasEventType.RoadsideGift or ChristmasEventType.ChristmasGift:
                Give(player, board, cell, new(first, second));
                break;
            case ChristmasEventType.MysteryGift:
                Give(player, board, cell, player.Dice.Draw(Goods.In(cell.Para), _ => 1));
                break;
            case ChristmasEventType.Battle:
                // The highest row that the taps reach: with rows at 5, 10 and 20, 15 taps win the
                // one at 10.
                var prize = DatasManager.Gets<ChristmasBattleAwardData>().Where(row => row.Count <= taps).MaxBy(row => row.Count);
                Give(player, board, cell, Goods.In(prize?.AwardItem ?? []).FirstOrDefault());
                break;
            case ChristmasEventType.GoodDeedRewarded or ChristmasEventType.PartnerEncouragement or ChristmasEventType.DiligentEvelyn:
                Note(board, cell.ID, first);
                SetOut(board, first);
                break;
            case ChristmasEventType.MischievousSanta or ChristmasEventType.Slacking:
                Note(board, cell.ID, first);
                SetOut(board, -first);
                break;
            case ChristmasEventType.MeetVillain:
                // Takes no more than she owns: of 50 asked, a player with 30 loses 30, and that is
                // what the history shows.
                var paid = Math.Min(second, player.CountOf(first));
                player.Pay(new Goods(first, paid));
                Note(board, cell.ID, paid);
                break;
            case ChristmasEventType.FateCell:
                Decide(player, board, cell);
                // Returns past the reset below, so that IsFate still marks the notes of the cell
                // that fate has chosen.
                return;
            default:
                Last(board, cell.ChristmasEventType, Math.Max(first, 1));
                Note(board, cell.ID, Math.Max(first, 1));
                break;
        }

        board.IsFate = false;
    }

    /// <summary>What a cell does to later throws and gifts.</summary>
    private static void Last(ProtoChristmas board, ChristmasEventType kind, int times)
    {
        // Times add up with those still left over. A kind without a case here changes nothing,
        // though Happen still notes it.
        switch (kind)
        {
            case ChristmasEventType.Hibernate:
                board.StaedNum += times;
                break;
            case ChristmasEventType.TurtlePossessed:
                board.SlowNum += times;
                break;
            case ChristmasEventType.Dazed:
                board.Doubled += times;
                break;
            case ChristmasEventType.WealthGod:
                board.LuckCount += times;
                break;
            case ChristmasEventType.Sleepwalk:
                board.Dreamed += times;
                break;
        }
    }

    private static void Give(Player player, ProtoChristmas board, ChristmasCellData cell, Goods gift)
    {
        // Luck is spent only on a gift that has a count; 3 become 6, and the doubled count is
        // noted.
        if (board.LuckCount > 0 && gift.Count > 0)
        {
            board.LuckCount--;
            gift = gift with { Count = gift.Count * 2 };
        }

        player.Receive(gift);
        Note(board, cell.ID, gift.Id, gift.Count);
    }

    /// <summary>The cell becomes one of another kind, or of none.</summary>
    private static void Decide(Player player, ProtoChristmas board, ChristmasCellData cell)
    {
        var kind = (ChristmasEventType)player.Dice.GetItems(cell.Para, 1)[0];
        // Only the effect is borrowed, from the first cell of that kind on this map: Pos stays,
        // and the next Agree applies it. If the map has no such cell, the event ends here.
        if (kind != ChristmasEventType.None
            && SoupBoard.GetChristmasCellDatas(board.Stage).Find(each => each.ChristmasEventType == kind) is { } other)
            (board.EventId, board.IsFate) = (other.ID, true);
        else
            Note(board, cell.ID);
    }

    private static void Note(ProtoChristmas board, int what, int first = 0, int second = 0)
    {
        board.EventHistory.Add($"{what},{first},{second},{board.IsFate}");
        if (board.EventHistory.Count > MostLines)
            board.EventHistory.RemoveAt(0);
    }
}
