namespace Tideward.Engine.Platform;

/// <summary>Where the program keeps its files. A host or a test moves the folders before the game starts.</summary>
public static class Folders
{
    private const string ClaimFile = "running.lock";

    private static readonly string ProgramName = typeof(Folders).Namespace!.Split('.')[0];

    /// <summary>Settings, saves, logs and downloaded content.</summary>
    public static string Writable
    {
        get;
        set
        {
            field = Path.GetFullPath(value);
            Preferences.Forget();
        }
    } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        ProgramName);

    /// <summary>The files that ship with the program. Never written.</summary>
    public static string Packaged { get; set; } = AppContext.BaseDirectory;

    /// <summary>Files that may be gone at the next start.</summary>
    public static string Temporary { get; set; } = Path.Combine(Path.GetTempPath(), ProgramName);

    /// <summary>Creates the writable folder and proves that it takes a file, so that a start fails early and clearly.</summary>
    public static void EnsureWritable()
    {
        try
        {
            Directory.CreateDirectory(Writable);
            File.Create(Path.Combine(Writable, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw new FolderNotWritableException(Writable, failure);
        }
    }

    /// <summary>Keeps every other copy of the program out of the writable folder, until disposed or the process ends.</summary>
    /// <exception cref="IOException">Another copy has it. The message is written for the player.</exception>
    public static IDisposable ClaimWritable()
    {
        try
        {
            return File.Open(Path.Combine(Writable, ClaimFile), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException failure)
        {
            throw new IOException($"遊戲已經開著，正在使用「{Writable}」裡的存檔。請先關閉它。", failure);
        }
        catch (UnauthorizedAccessException failure)
        {
            throw new FolderNotWritableException(Writable, failure);
        }
    }
}

/// <summary>The data folder takes no files. The message is written for the player.</summary>
public sealed class FolderNotWritableException(string folder, Exception cause) : IOException(
    $"設定和存檔放在「{folder}」，但是寫不進去。請允許寫入這個資料夾，或清出一些磁碟空間，再啟動遊戲。",
    cause);
