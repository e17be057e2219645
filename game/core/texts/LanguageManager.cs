using static Tideward.Core.LanguageTools;

namespace Tideward.Core;

/// <summary>Loads the texts of the language in use, and asks before changing to another.</summary>
public sealed class LanguageManager : Component
{
    private const int QuestionStart = 10011888;
    private const int QuestionEnd = 10011889;
    private const int NoticeTitle = 10010608;
    private const int Confirm = 10010047;
    private const int Cancel = 10010174;

    private Action<int>? onCancel;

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
        currentLanguageType = GetLanguageType(LocalStorage.langaugeType);
        var texts = LanguageDatas.instance;
        ReadEach($"{currentLanguageType}_LanguageData", read => texts.datas = (Dictionary<int, string>)read);
        ReadEach(
            $"{currentLanguageType}_storyJsonDatas",
            read => texts.StoryDatas = JSONUtils.Decode<Dictionary<string, string>>((string)read));
    }

    /// <summary>For the settings page, after it has stored a choice. Yes logs out; no restores the setting.</summary>
    public void ChangeLanguage(Action<int>? onCancel)
    {
        this.onCancel = onCancel;
        var chosen = GetLanguageType(LocalStorage.langaugeType);
        if (chosen == currentLanguageType)
            return;
        UGUITools.ShowGeneralAlter(
            GetTextByID(QuestionStart) + GetLanguageTypeText(chosen) + GetTextByID(QuestionEnd),
            GetTextByID(NoticeTitle), GetTextByID(Confirm), GetTextByID(Cancel),
            okEvent: _ => RestartApp(), cancelEvent: _ => ReductionLocalStorage(), queue: true);
    }

    /// <summary>The next start loads the texts again, and the tables with them.</summary>
    public void RestartApp() => Game.ResetGame();

    public void ReductionLocalStorage()
    {
        onCancel?.Invoke((int)currentLanguageType);
        LocalStorage.langaugeType = (int)currentLanguageType;
        LocalStorage.Flush();
    }

    protected override void OnCreate()
    {
        Label.TextResolver = GetTextByID;
        LoadLanguage();
    }

    // A resource is a row of objects. One of the wrong kind is skipped; behind a damaged one nothing can be found.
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
