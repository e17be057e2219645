using System.Reflection;

namespace Tideward.Core;

/// <summary>Keeps the <see cref="ValueAttribute"/> fields of a static class in a JSON file.</summary>
internal sealed class StoreFile
{
    private readonly Type store;
    private readonly FieldInfo[] valueFields;
    private readonly object?[] defaults;

    /// <summary>What the fields hold now counts as their defaults.</summary>
    public StoreFile(Type store)
    {
        this.store = store;
        valueFields = ReflUtils.GetFields<ValueAttribute>(store, BindingFlags.Public | BindingFlags.Static);
        defaults = Array.ConvertAll(valueFields, field => DeepCopyHelper.CopyValue(field.GetValue(null)));
    }

    /// <summary>
    /// Entries that the file lacks take their defaults. A damaged file counts as missing, and the next save replaces it.
    /// </summary>
    public void Load(string path)
    {
        Restore();
        try
        {
            if (File.Exists(path) && File.ReadAllText(path) is { Length: > 0 } text)
                JSONUtils.Fill(store, text, valueFields);
            Restore(onlyEmpty: true);
        }
        catch (Exception failure) when (failure is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be read, so its defaults apply: {failure.Message}");
            Restore();
        }
    }

    /// <summary>On a full disk the values are lost at the next start, but the game goes on.</summary>
    public void Save(string path)
    {
        try
        {
            AtomicFile.WriteText(path, JSONUtils.Encode(store, valueFields));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be saved: {failure.Message}");
        }
    }

    public void Restore(bool onlyEmpty = false)
    {
        foreach (var (field, value) in valueFields.Zip(defaults))
        {
            if (!onlyEmpty || field.GetValue(null) is null)
                field.SetValue(null, DeepCopyHelper.CopyValue(value));
        }
    }
}
