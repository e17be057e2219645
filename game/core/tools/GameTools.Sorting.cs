namespace Tideward.Core;

// Sorts in place with the largest first; equal elements keep their order.
public static partial class GameTools
{
    public static void BubbleSort<T>(T[] items) where T : IComparable<T> => BubbleSort(items, Comparer<T>.Default.Compare);

    public static void BubbleSort<T>(T[] items, Comparison<T> compare)
    {
        for (var unsorted = items.Length - 1; unsorted > 0; unsorted--)
        {
            for (var i = 0; i < unsorted; i++)
            {
                if (compare(items[i], items[i + 1]) < 0)
                    (items[i], items[i + 1]) = (items[i + 1], items[i]);
            }
        }
    }
}
