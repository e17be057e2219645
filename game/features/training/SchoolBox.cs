/*
 * Draws a lottery pool as a heap with one picture for each thing in it. ShowLeft packs the heap
 * anew when the season's pool has changed, then compares each place with the number left: during a
 * draw the surplus things fly out, otherwise they are simply hidden. The pupils look up at each
 * thing that leaves and cheer for the great prize.
 */
using Tideward.Features.Lottery;

namespace Tideward.Features.Training;

/// <summary>A box, cut open so that the whole class sees what is left in it. The great prize lies at the bottom.</summary>
public sealed class SchoolBox : LuckDraw
{
    private const int BusyText = 10012143;
    private const int Columns = 8, FirstRowsWithPrize = 2;
    private const float Left = 46, Bottom = 34, Across = 44, Up = 39, Disorder = 16, Turn = 100;
    private const float LeaveSeconds = 0.35f, LeaveHeight = 190;

    /// <summary>Who looks on.</summary>
    public SchoolClass pupils = null!;

    /// <summary>How many kinds of things there are for each box.</summary>
    private static readonly int[] Kinds = [10, 7, 7];

    [Part] private Node things = null!, carton = null!, folded = null!;
    [Part] private Image thing = null!;

    private readonly List<Image> heap = [];
    /// <summary>
    /// The pool that the heap was last packed for. While it stays the same, the pictures are kept
    /// and only shown or hidden.
    /// </summary>
    private int box;

    protected override int PoolText => 10060115;
    protected override int DrawsText => 10060128;
    protected override int LastText => 10060351;
    protected override int LeftText => 10013811;

    protected override void ShowBusy() => UGUITools.Tell(BusyText);

    protected override void ShowLeft(int left, int total)
    {
        base.ShowLeft(left, total);
        if (box != Season?.CurrentRewardPool?.PoolId)
            Pack(Season?.CurrentRewardPool?.PoolId ?? 0, total);
        // Things leave from the end of the heap, which is its top row. If 57 of 60 are left,
        // places 59, 58 and 57 go.
        for (var place = heap.Count - 1; place >= 0; place--)
        {
            var isIn = place < left;
            if (isLuckDrawTime && !isIn && heap[place].Node.Active)
                Leave(heap[place]);
            else if (!isLuckDrawTime)
                heap[place].Node.Active = isIn;
        }

        // During a draw the carton stays even at 0 left, so that the last things still have a box
        // to fly out of.
        carton.Active = BigLuckDrawAward.Node.Active = left > 0 || isLuckDrawTime;
        folded.Active = !carton.Active;
    }

    protected override void FindGreatPrize()
    {
        base.FindGreatPrize();
        pupils.Cheer();
    }

    /// <summary>The things lie the same way whenever the player looks.</summary>
    private void Pack(int pool, int total)
    {
        box = pool;
        things.DestroyChildren();
        heap.Clear();
        // Seeding with the pool number repeats the same series of numbers. The order of the calls
        // below matters: one more call in between would shift the whole layout.
        var disorder = new Random(pool);
        for (var row = 0; heap.Count < total; row++)
        {
            for (var column = 0; column < Columns && heap.Count < total; column++)
            {
                // Columns 3 and 4 stay free in the two lowest rows, which then hold 6 things
                // instead of 8. A total of 20 fills three rows: 6, 6 and 8.
                if (row < FirstRowsWithPrize && column is 3 or 4)
                    continue;
                var each = UGUITools.CloneUIGameObject(thing, things);
                each.Box.At = new Vector2(Left + column * Across + Off(Disorder), Bottom + row * Up + Off(Disorder));
                each.Node.LocalAngles = new Vector3(0, 0, Off(Turn));
                each.Node.SiblingIndex = 0;
                // Pools count from 1 and Kinds from 0. Pool 1 has 10 kinds, so its pictures end in
                // 0 to 9.
                each.Sprite = Game.Load<Sprite>($"school_thing_{pool}_{disorder.Next(Kinds[pool - 1])}");
                heap.Add(each);
            }
        }

        // Spreads evenly around 0: a range of 16 gives -8 up to just under 8.
        float Off(float range) => (disorder.NextSingle() - 0.5f) * range;
    }

    private void Leave(Image gone)
    {
        pupils.Look();
        var from = gone.Box.At;
        Tween.To(0, 1, LeaveSeconds, done =>
        {
            gone.Box.At = from + Vector2.UnitY * LeaveHeight * done;
            // The square keeps the thing visible for longer: at half the way it still has an alpha
            // of 0.75.
            gone.Alpha = 1 - done * done;
        }).On(gone).Eased(Ease.OutCubic).InRealTime().OnComplete(() =>
        {
            (gone.Box.At, gone.Alpha) = (from, 1);
            // The picture is hidden, not destroyed, and has its place and alpha back, because
            // ShowLeft may switch it on again.
            gone.Node.Active = false;
        });
    }
}
