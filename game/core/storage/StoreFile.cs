using System.Reflection;
using System.Text;

namespace Tideward.Core;

/// <summary>Keeps the <see cref="ValueAttribute"/> fields of a static class in a JSON file.</summary>
internal sealed class StoreFile
{
    /// <summary>
    /// Seconds between two times that it is written. A slider changes it in every frame, and a crash should cost less than a second.
    /// </summary>
    private const double Pause = 0.5;

    private readonly Type store;
    private readonly FieldInfo[] valueFields;
    private readonly object?[] defaults;

    /// <summary>The file that lacks a change.</summary>
    private string? stale;

    private double restsUntil;

    /// <summary>What the fields hold now counts as their defaults, to which they return with the world.</summary>
    public StoreFile(Type store)
    {
        this.store = store;
        valueFields = ReflUtils.GetFields<ValueAttribute>(store, BindingFlags.Public | BindingFlags.Static);
        defaults = Array.ConvertAll(valueFields, field => DeepCopyHelper.CopyValue(field.GetValue(null)));
        World.Hook(FramePhase.Draw, () =>
        {
            if (stale is not null && Clock.WallTime >= restsUntil)
                Write();
        });
        World.Resetting += () =>
        {
            Write();
            Restore();
            restsUntil = 0;
        };
    }

    /// <summary>
    /// Entries that the file lacks take their defaults. A damaged file counts as missing, and the next save replaces it.
    /// </summary>
    public void Load(string path)
    {
        Write();
        Restore();
        try
        {
            if (DiskQueue.Read(path) is { Length: > 0 } bytes)
                JSONUtils.Fill(store, new StreamReader(new MemoryStream(bytes)).ReadToEnd(), valueFields);
            Restore(onlyEmpty: true);
        }
        catch (Exception failure) when (failure is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Path.GetFileName(path)} cannot be read, so its defaults apply: {failure.Message}");
            Restore();
        }
    }

    /// <summary>With all that changes until the end of the frame, or of the <see cref="Pause"/>.</summary>
    public void Save(string path) => stale = path;

    private void Write()
    {
        if (stale is null)
            return;
        DiskQueue.Write(stale, Encoding.UTF8.GetBytes(JSONUtils.Encode(store, valueFields)));
        stale = null;
        restsUntil = Clock.WallTime + Pause;
    }

    private void Restore(bool onlyEmpty = false)
    {
        foreach (var (field, value) in valueFields.Zip(defaults))
        {
            if (!onlyEmpty || field.GetValue(null) is null)
                field.SetValue(null, DeepCopyHelper.CopyValue(value));
        }
    }
}
