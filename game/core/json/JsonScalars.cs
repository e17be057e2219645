/*
 * Converts bare tokens through FromToken, quoted text through FromString and map keys through
 * FromKey, all in the invariant culture. Null means that the type takes no such value, and the
 * reader decides what becomes of it. Only declared number types turn bad text into zero; untyped
 * tokens and keys throw instead.
 */
using System.Globalization;

namespace Tideward.Core;

/// <summary>Turns the text of a token or a key into the declared type. A number that cannot be read is zero.</summary>
internal static class JsonScalars
{
    /// <summary>
    /// Enumerations are tested first because GetTypeCode reports their underlying number type. A
    /// bare 2 gives them null, while 300 for a byte or 1.5 for an int gives 0.
    /// </summary>
    public static object? FromToken(string token, Type type) => type.IsEnum ? null : Type.GetTypeCode(type) switch
    {
        TypeCode.String => token == "null" ? null : token,
        TypeCode.Boolean => token == "true",
        TypeCode.Byte => Integer<byte>(token) ?? 0,
        TypeCode.Int16 => Integer<short>(token) ?? 0,
        TypeCode.Int32 => Integer<int>(token) ?? 0,
        TypeCode.Int64 => Integer<long>(token) ?? 0,
        TypeCode.Single => Real<float>(token) ?? 0,
        TypeCode.Double => Real<double>(token) ?? 0,
        _ => type == typeof(object) ? Untyped(token) : null,
    };

    public static object? FromString(string text, Type type)
    {
        if (type.IsEnum)
            return Enum.TryParse(type, text, out var member) ? member : null;
        // Quoted numbers and flags are parsed like bare ones, so "12" fills an int; for object it
        // stays text.
        return type == typeof(object) ? text : FromToken(text, type);
    }

    /// <summary>
    /// Must agree with FromKey, whose last arm returns the key as a string.
    /// </summary>
    public static bool IsKeyType(Type type) =>
        type == typeof(string) || type == typeof(int) || type == typeof(long) || type.IsEnum;

    public static object FromKey(string key, Type type)
    {
        var value = type.IsEnum ? FromString(key, type) : Type.GetTypeCode(type) switch
        {
            TypeCode.Int32 => Integer<int>(key),
            TypeCode.Int64 => Integer<long>(key),
            _ => key,
        };
        // A zero here would let several unreadable keys overwrite one entry.
        return value ?? throw new FormatException($"\"{key}\" is no key of type {type.Name}.");
    }

    private static object? Untyped(string token) => token switch
    {
        "null" => null,
        "true" => true,
        "false" => false,
        _ => UntypedNumber(token) ?? throw new FormatException($"\"{token}\" is no JSON value."),
    };

    /// <summary>
    /// The narrower type is tried first: 5 gives an int, 3000000000 a long, 1.0e39 a double.
    /// Without the casts to object, ?? would widen each int to long and each float to double.
    /// </summary>
    private static object? UntypedNumber(string token) => token.Contains('.') || IsSpecialReal(token)
        ? (object?)Real<float>(token) ?? Real<double>(token)
        : (object?)Integer<int>(token) ?? Integer<long>(token);

    private static bool IsSpecialReal(string token) => token is "NaN" or "Infinity" or "-Infinity";

    private static T? Integer<T>(string token) where T : struct, IBinaryInteger<T> =>
        T.TryParse(token, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : null;

    // Parsing turns a number beyond the range into an infinity, which only the words may give.
    private static T? Real<T>(string token) where T : struct, IFloatingPointIeee754<T> =>
        T.TryParse(token, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
        && (T.IsFinite(value) || IsSpecialReal(token)) ? value : null;
}
