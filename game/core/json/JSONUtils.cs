using System.Reflection;

namespace Tideward.Core;

/// <summary>
/// The JSON dialect of the game's own files: tab-indented, lenient on reading, and led by the declared type of the target.
/// An object's entries are its public fields, or the fields and properties that carry a given attribute.
/// </summary>
public static class JSONUtils
{
    /// <summary>The first entry of an object whose class is not its declared type.</summary>
    internal const string TypeTag = "#className";

    [Flags]
    public enum EncodeOption
    {
        Default = 0,
        EncodeNumberAsString = 1,
        UseCRLF = 2,
        IgnoreNullField = 4,
        IgnoreDefaultValue = 8,
    }

    public static T? Decode<T>(string jsonCode) => Decode(typeof(T), jsonCode) is { } value ? (T)value : default;

    public static T? Decode<T, A>(string jsonCode) where A : Attribute =>
        Decode(typeof(T), typeof(A), jsonCode) is { } value ? (T)value : default;

    public static object? Decode(Type type, string jsonCode) => Decode(type, null, jsonCode);

    public static object? Decode(Type type, Type? memberAttType, string jsonCode) =>
        new JsonReader(jsonCode, memberAttType).Read(type);

    public static string Encode(object? client, EncodeOption options = EncodeOption.Default) =>
        new JsonWriter(options, null).Write(client);

    public static string Encode<A>(object? client, EncodeOption options = EncodeOption.Default) where A : Attribute =>
        new JsonWriter(options, typeof(A)).Write(client);

    /// <summary>Writes exactly these members. For static members the client is their class.</summary>
    public static string Encode(object client, MemberInfo[] members, EncodeOption options = EncodeOption.Default) =>
        new JsonWriter(options, null).Write(client, members);

    /// <summary>Sets those of the members that the text names and leaves the others.</summary>
    public static void Fill(object client, string jsonCode, MemberInfo[] members) =>
        new JsonReader(jsonCode, null).FillMembers(client, members);

    public static T? DeepCopy<T>(T? value) => value is null ? default : (T?)Decode(value.GetType(), Encode(value));

    /// <summary>Reads text from outside as a map; null when it is anything else or lacks <paramref name="checkKey"/>.</summary>
    public static Dictionary<string, object?>? GetDict(string? jsonCode, string? checkKey = null)
    {
        try
        {
            var map = Decode<Dictionary<string, object?>>(jsonCode ?? "");
            return checkKey is null || map?.ContainsKey(checkKey) == true ? map : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
