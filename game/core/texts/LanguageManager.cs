namespace Tideward.Core;

/// <summary>Loads the texts of the language in use.</summary>
public sealed class LanguageManager : Component
{
    /// <summary>A member's name is the prefix of that language's resources.</summary>
    public enum LanguageType
    {
        SC,
        TC,
        KOR,
        ENG,
        JAP,
        UNKNOWN,
    }

    public LanguageType currentLanguageType { get; private set; } = LanguageType.UNKNOWN;

    /// <summary>Before the first download there is nothing to load; call this again when content has come.</summary>
    public void LoadLanguage()
    {
        currentLanguageType = LanguageTools.GetLanguageType(LocalStorage.langaugeType);
        var texts = LanguageDatas.instance;
        ReadEach($"{currentLanguageType}_LanguageData", read => texts.datas = (Dictionary<int, string>)read);
        ReadEach(
            $"{currentLanguageType}_storyJsonDatas",
            read => texts.StoryDatas = JSONUtils.Decode<Dictionary<string, string>>((string)read));
    }

    protected override void OnCreate()
    {
        Label.TextResolver = LanguageTools.GetTextByID;
        LoadLanguage();
    }

    // A resource is a row of objects. A damaged one is skipped as far as it could be read.
    private static void ReadEach(string resource, Action<object> take)
    {
        var bytes = Game.Load<DataAsset>(resource, isTemp: true)?.Bytes ?? [];
        for (int position = 0, start = -1; position > start && position < bytes.Length;)
        {
            start = position;
            try
            {
                take(BinaryObjects.Read(bytes, ref position));
            }
            catch (Exception failure)
            {
                Log.Error($"{resource}: {failure.Message}");
            }
        }
    }
}
