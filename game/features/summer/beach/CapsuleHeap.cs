/*
 * Fills the glass of the capsule machine with images of the capsules that are left, moves them
 * while the crank turns, and hides those that are drawn. Show lists the capsules, pairs them by
 * index with the spots from Places, and reuses the images kept in shown; a capsule without a spot
 * gets no image. Because spots are handed out from the bottom up, TakeOut can walk shown backwards
 * to find the top. Slide and TakeOut work on what the last Show laid out.
 */
namespace Tideward.Features.Summer;

/// <summary>The capsules in the glass: as many as are left, each in the colour of what is in it.</summary>
public sealed class CapsuleHeap : Component
{
    private const float Radius = 172, CapsuleRadius = 19.4f, RowHeight = 1.74f, Gap = 2.04f, Scatter = 1.5f;
    private const float JumpHeight = 22;

    [Part(".")] private Node heap = null!;
    [Part] private Image capsule = null!;

    private readonly List<Image> shown = [];

    public static ItemQualityType QualityOf(int item) => DatasManager.TryGet1<ItemData>(item)?.ItemQualityType ?? ItemQualityType.R;

    /// <summary>The capsules lie the same way each time, so that only what was taken is missing.</summary>
    public void Show(ProtoGacya machine, GacyaData row)
    {
        var order = new Random(row.ID);
        // Each capsule draws its number before the taken ones are filtered out, so those that are
        // left keep their order among themselves. Of a prize with 5 capsules and 2 taken, numbers
        // 2, 3 and 4 stay.
        var left = CapsuleStock.Of(row)
            .SelectMany(prize => Enumerable.Range(0, prize.Count).Select(number => (prize.Id, number, Place: order.Next())))
            .Where(one => one.number >= machine.CurRaffleInfo.GetValueOrDefault(one.Id))
            .OrderBy(one => one.Place)
            .ToList();
        var places = Places().Take(left.Count).ToList();
        while (shown.Count < places.Count)
            shown.Add(UGUITools.CloneUIGameObject(capsule, heap));
        foreach (var (index, image) in shown.Index())
        {
            image.Node.Active = index < places.Count;
            if (!image.Node.Active)
                continue;
            image.Sprite = Game.Load<Sprite>($"capsule_{QualityOf(left[index].Id)}");
            image.Box.At = places[index] + new Vector2(order.NextSingle() - 0.5f, order.NextSingle() - 0.5f) * 2 * Scatter;
            image.Node.LocalAngles = new(0, 0, order.Next(360));
        }
    }

    /// <summary>The crank stirs them.</summary>
    public void Slide(float seconds)
    {
        foreach (var image in shown.Where(image => image.Node.Active))
        {
            var (place, turn) = (image.Box.At, image.Node.LocalAngles.Z);
            var (way, height) = (Whim.Range(-9f, 9f), Whim.Range(0, JumpHeight));
            Tween.To(0, 1, seconds, share =>
            {
                var swing = MathF.Sin(share * MathF.PI);
                // Both terms come back to 0 at the end of the tween, so a capsule lands where it
                // lay.
                image.Box.At = place + new Vector2(way * MathF.Sin(share * MathF.Tau), height * swing * swing);
                image.Node.LocalAngles = new(0, 0, turn + way * 4 * swing);
            }).On(image).InRealTime();
        }
    }

    /// <summary>Takes the capsules on top away.</summary>
    public void TakeOut(int count)
    {
        foreach (var image in shown.Where(image => image.Node.Active).Reverse().Take(count).ToList())
            image.Node.Active = false;
    }

    /// <summary>Row by row from the bottom of the glass.</summary>
    private static IEnumerable<Vector2> Places()
    {
        for (var y = -Radius + CapsuleRadius * 2.2f; y < Radius - CapsuleRadius; y += CapsuleRadius * RowHeight)
        {
            var half = MathF.Sqrt(MathF.Max(0, (Radius - CapsuleRadius) * (Radius - CapsuleRadius) - y * y));
            // In the lowest row y is -129.3 and half is 81.0: 162.0 / 39.6 holds 4 whole gaps, so
            // 5 capsules lie there, from -79.2 to 79.2.
            var count = (int)(half * 2 / (CapsuleRadius * Gap)) + 1;
            for (var place = 0; place < count; place++)
                yield return new((place - (count - 1) / 2f) * CapsuleRadius * Gap, y);
        }
    }
}
