namespace Tideward.Core;

/// <summary>What the game needs for lists beyond the class library.</summary>
public static class ListUtils
{
    public static bool IsSame<T>(IEnumerable<T>? a, IEnumerable<T>? b) => a is null || b is null ? a == b : a.SequenceEqual(b);

    /// <summary>Shuffles in place.</summary>
    public static void Disorder<T>(IList<T> list)
    {
        for (var i = 0; i < list.Count; i++)
        {
            var other = Rng.Range(0, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>The numbers below a count, shuffled.</summary>
    public static int[] GetRandomNumArr(int count)
    {
        int[] numbers = [.. Enumerable.Range(0, count)];
        Disorder(numbers);
        return numbers;
    }

    public static string Join<T>(IList<T> list, string separator) => Join(list, separator, 0, list.Count);

    /// <summary>A null gives an empty piece, and a count below 1 an empty text.</summary>
    public static string Join<T>(IList<T> list, string separator, int start, int count) =>
        string.Join(separator, Enumerable.Range(start, Math.Max(count, 0)).Select(index => list[index]));

    public static string ToString<T>(IList<T> list) => $"{list}{{ {Join(list, ",")} }}";
}
