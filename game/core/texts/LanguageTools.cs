using static Tideward.Core.LanguageManager;

namespace Tideward.Core;

/// <summary>Looks up the texts that the game shows. A missing text never fails: it shows as a placeholder with its id.</summary>
public static class LanguageTools
{
    public const string languageBundleNameStart = "language";

    /// <summary>The language in use. Only Traditional Chinese has texts, so the stored setting changes nothing.</summary>
    public static LanguageType GetLanguageType(int setting) => LanguageType.TC;

    public static string GetLanguageTypeText(LanguageType language) => language switch
    {
        LanguageType.SC => "简体中文",
        LanguageType.TC => "繁体中文",
        LanguageType.KOR => "韩语",
        LanguageType.ENG => "英语",
        LanguageType.JAP => "日语",
        _ => "未知语言",
    };

    public static string GetTextByID(int id)
    {
        if (LanguageDatas.instance.datas is not { } texts || !texts.TryGetValue(id, out var text))
            return $"不存在当前文本id: {id}";
        return string.IsNullOrEmpty(text) ? $"当前文本<id: {id}>未赋值" : text;
    }

    /// <summary>The text of an id written in digits; empty for anything else.</summary>
    public static string GetTextByID(string? idText) => int.TryParse(idText, out var id) ? GetTextByID(id) : "";

    /// <summary>The story text of a key, or the key itself when it has none. Null before the texts are loaded.</summary>
    public static string? GetStroyData(string key) => LanguageDatas.instance.StoryDatas?.GetValueOrDefault(key, key);

    public static bool HasStroyData(string key) => LanguageDatas.instance.StoryDatas?.ContainsKey(key) == true;

    public static bool IsLanguageBundle(string? bundleName) => bundleName?.Split('/')[0] == languageBundleNameStart;

    /// <summary>The language of a bundle such as "language/tc_texts".</summary>
    public static LanguageType GetLanguageTypeByLanguageBundleName(string? bundleName)
    {
        if (bundleName?.Split('/') is not [languageBundleNameStart, var file, ..])
            return LanguageType.UNKNOWN;
        var prefix = file.Split('_')[0].ToUpperInvariant();
        return Enum.GetValues<LanguageType>().FirstOrDefault(language => language.ToString() == prefix, LanguageType.UNKNOWN);
    }
}
