namespace Tideward.Engine.Platform;

/// <summary>Where the program keeps its files. A host or a test moves the folders before the game starts.</summary>
public static class Folders
{
    private const string ClaimFile = "running.lock";

    internal static readonly string ProgramName = typeof(Folders).Namespace!.Split('.')[0];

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
    /// <exception cref="FolderInUseException">Another copy has it.</exception>
    public static IDisposable ClaimWritable()
    {
        try
        {
            return File.Open(Path.Combine(Writable, ClaimFile), FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException failure)
        {
            throw new FolderInUseException(Writable, failure);
        }
        catch (UnauthorizedAccessException failure)
        {
            throw new FolderNotWritableException(Writable, failure);
        }
    }
}

/// <summary>The data folder takes no files.</summary>
public sealed class FolderNotWritableException(string folder, Exception cause)
    : IOException($"{folder} cannot be written: {cause.Message}", cause)
{
    public string Folder => folder;
}

/// <summary>Another copy of the program uses the data folder.</summary>
public sealed class FolderInUseException(string folder, Exception cause)
    : IOException($"{folder} is in use by another copy of the program.", cause)
{
    public string Folder => folder;
}
