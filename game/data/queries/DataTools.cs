using System.Globalization;

namespace Tideward.Data;

/// <summary>
/// The name under which pages ask the tables and the player model. It holds the texts and the system values itself; each other
/// subject extends it from a class of its own, such as <see cref="Wallet"/> or <see cref="StageProgress"/>.
/// </summary>
public static class DataTools
{
    public const int FirstStage = GameTools.firstStageIndex;

    public enum DialogTrigger
    {
        BeforeEnterStage,
        BeforeMapDeploy,
        AfterMapDeploy,
        BeforeMapSettlement,
        AfterMapSettlement,
        AfterBattleSettlement,
        FollowUpDialog,
    }

    public static string GetLanguageString(int languageId) => LanguageTools.GetTextByID(languageId);

    /// <summary>A text with gaps for values, such as {0}.</summary>
    public static string GetLanguageString(int languageId, params ReadOnlySpan<object?> values) =>
        string.Format(GetLanguageString(languageId), values);

    public static T GetSystemData<T>(string syskey) =>
        ParseSystemValue<T>(DatasManager.GetSysdata(syskey)?.Value
            ?? throw new KeyNotFoundException($"No system value \"{syskey}\"."));

    public static int GetSystemId(string key) => GetSystemData<int>(key);

    /// <summary>A system value that is a list with commas; empty when there is no such value.</summary>
    public static T[] GetSystemDatas<T>(string syskey) =>
        DatasManager.GetSysdata(syskey) is { } row ? [.. row.Value.Split(',').Select(ParseSystemValue<T>)] : [];

    private static T ParseSystemValue<T>(string text)
    {
        try
        {
            return (T)Convert.ChangeType(text, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            Log.Info(failure.Message);
            throw;
        }
    }
}
