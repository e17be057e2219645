using System.Globalization;
using System.Text.Json;

namespace Tideward.Engine.Platform;

/// <summary>
/// Small named values that outlive the run. Every change is on its way to the disk at once; a damaged file reads as empty.
/// </summary>
public static class Preferences
{
    private static Dictionary<string, string>? loaded;

    private static string FilePath => Path.Combine(Folders.Writable, "Preferences.json");
    private static Dictionary<string, string> Values => loaded ??= Load();

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key) ?? fallback;

    public static int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, string value)
    {
        if (Values.GetValueOrDefault(key) == value)
            return;
        Values[key] = value;
        Save();
    }

    public static void Remove(string key)
    {
        if (Values.Remove(key))
            Save();
    }

    internal static void Forget() => loaded = null;

    private static void Save() => DiskQueue.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(Values));

    private static Dictionary<string, string> Load()
    {
        try
        {
            return DiskQueue.Read(FilePath) is { } text ? JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [] : [];
        }
        catch (Exception failure) when (failure is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Warn($"{FilePath} cannot be read, and starts over: {failure.Message}");
            return [];
        }
    }
}
