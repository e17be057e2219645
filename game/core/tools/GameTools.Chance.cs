/*
 * Settles chances, picks items evenly or by weight, and shuffles. A weighted pick turns one draw
 * into an index by walking the running sum of the weights, and that index then serves as a
 * position in the items, so weights and items must have the same order.
 */
namespace Tideward.Core;

// Random choices. All draw from the engine's generator, so a seeded run repeats.
public static partial class GameTools
{
    public static bool Probability(float chance) => Rng.Value < chance;

    public static bool Probability(int percent) => Rng.Range(0, 100) < percent;

    /// <summary>0 when no weight is positive.</summary>
    public static int GetIndexByWeight(int[] weights)
    {
        var draw = Rng.Range(0f, weights.Sum());
        var below = 0f;
        for (var i = 0; i < weights.Length; i++)
        {
            // Open below and closed above, so a zero weight is never hit: with weights 2, 0, 3 a
            // draw of 2 gives index 0 and 2.5 gives index 2.
            if (below < draw && draw <= below + weights[i])
                return i;
            below += weights[i];
        }

        return 0;
    }

    public static T? GetRandomItem<T>(IReadOnlyCollection<T> items) =>
        items.Count == 0 ? default : items.ElementAt(Rng.Range(0, items.Count));

    public static T GetRandomItemByWight<T>(IEnumerable<T> items, int[] weights) => items.ElementAt(GetIndexByWeight(weights));

    public static T? RemoveRandomItem<T>(IList<T> list)
    {
        if (list.Count == 0)
            return default;
        var index = Rng.Range(0, list.Count);
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }

    /// <summary>A shuffled copy.</summary>
    public static List<T> RandomSort<T>(IEnumerable<T> source)
    {
        List<T> shuffled = [];
        foreach (var item in source)
            shuffled.Insert(Rng.Range(0, shuffled.Count + 1), item);
        return shuffled;
    }
}
