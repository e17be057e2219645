namespace Tideward.Harness.Balance;

/// <summary>The command was given a word with which it can do nothing.</summary>
internal sealed class UnknownWordException(string word) : Exception($"balance can do nothing with \"{word}\" there.")
{
    public static int NumberIn(string word) => int.TryParse(word, out var number) ? number : throw new UnknownWordException(word);

    /// <summary>What was picked by these words; without any, that is everything.</summary>
    public static void ThrowIfNone<T>(IReadOnlyCollection<T> picked, string[] words)
    {
        if (picked.Count == 0)
            throw new UnknownWordException(string.Join(' ', words));
    }
}
