namespace Tideward.Core;

/// <summary>The two text tables of the language in use; both are null until they are loaded.</summary>
public sealed class LanguageDatas
{
    public Dictionary<int, string>? datas;
    public Dictionary<string, string>? StoryDatas;

    private LanguageDatas() => World.Resetting += () =>
    {
        datas = null;
        StoryDatas = null;
    };

    public static LanguageDatas instance { get; } = new();
}
