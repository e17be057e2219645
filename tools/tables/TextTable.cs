using System.Text.Json;

namespace Tideward.Tools;

/// <summary>
/// The texts of the language: by id those that code asks for and those that rows bring, by key those of the story.
/// </summary>
public sealed class TextTable
{
    public const string StoryResource = "TC_storyJsonDatas";

    /// <summary>Ids from here on belong to the build. They change from build to build, so nothing else may store one.</summary>
    private const int FirstGivenId = 1_000_000_000;

    private readonly Dictionary<string, (string Text, Origin Origin)> written = [];
    private readonly Dictionary<string, int> givenIds = [];

    /// <summary>A key of digits is a text id; any other is a key of the story.</summary>
    public void Add(string key, string text, Origin origin)
    {
        if (int.TryParse(key, out var id) && id >= FirstGivenId)
            throw origin.Error($"Text ids end below {FirstGivenId}.");
        if (!written.TryAdd(key, (text, origin)) && written[key].Text != text)
            throw origin.Error($"Text {key} is already another text in {written[key].Origin}.");
    }

    /// <summary>The id to store for a text column: a number must name a text, and any other text is given an id.</summary>
    internal string IdOf(string text, Origin origin)
    {
        if (text.Length == 0 || written.ContainsKey(text) && int.TryParse(text, out _))
            return text;
        if (int.TryParse(text, out _))
            throw origin.Error($"There is no text {text}.");
        givenIds.TryAdd(text, FirstGivenId + givenIds.Count);
        return $"{givenIds[text]}";
    }

    internal Dictionary<string, byte[]> ToResources()
    {
        var byId = givenIds.ToDictionary(entry => entry.Value, entry => entry.Key);
        var story = new Dictionary<string, string>();
        foreach (var (key, (text, _)) in written)
        {
            if (int.TryParse(key, out var id))
            {
                byId[id] = text;
            }
            else
            {
                story[key] = text;
            }
        }

        return new()
        {
            [DatasManager.TextResource] = BinaryObjects.ToBytes(byId),
            [StoryResource] = BinaryObjects.ToBytes(JsonSerializer.Serialize(story)),
        };
    }
}
