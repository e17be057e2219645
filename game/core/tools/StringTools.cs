namespace Tideward.Core;

/// <summary>Texts of numbers and enumeration values that are made once, for what is shown or compared every frame.</summary>
public static class StringTools
{
    private static readonly Dictionary<int, string> IntStringss = [];

    public static string GetIntString(int value) =>
        IntStringss.TryGetValue(value, out var text) ? text : IntStringss[value] = value.ToString();

    public static string GetEnumName<T>(T value) where T : struct, Enum =>
        EnumNames<T>.Known.TryGetValue(value, out var name) ? name : EnumNames<T>.Known[value] = value.ToString();

    private static class EnumNames<T> where T : struct, Enum
    {
        public static readonly Dictionary<T, string> Known = [];
    }
}
