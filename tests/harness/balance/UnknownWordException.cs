namespace Tideward.Harness.Balance;

/// <summary>The command was given a word with which it can do nothing.</summary>
internal sealed class UnknownWordException(string word) : Exception($"balance can do nothing with \"{word}\" there.")
{
    /// <summary>Of a stage, or of how many; none is less than 1.</summary>
    public static int NumberIn(string word) =>
        int.TryParse(word, out var number) && number > 0 ? number : throw new UnknownWordException(word);

    /// <summary>What these words name, each of them something; without any, that is everything.</summary>
    public static List<T> Pick<T>(IEnumerable<T> things, string[] words, Func<T, string, bool> isNamedBy)
    {
        List<T> all = [.. things];
        if (words is [])
            return all;
        if (Array.Find(words, word => !all.Exists(thing => isNamedBy(thing, word))) is { } idle)
            throw new UnknownWordException(idle);
        return all.FindAll(thing => Array.Exists(words, word => isNamedBy(thing, word)));
    }
}
