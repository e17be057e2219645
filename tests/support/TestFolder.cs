using System.Runtime.CompilerServices;
using Tideward.Engine.Platform;

namespace Tideward.Tests.Support;

/// <summary>Temporary folders, deleted when a test of the world ends, or at the latest with the process.</summary>
public static class TestFolder
{
    private static readonly DirectoryInfo Root = Directory.CreateTempSubdirectory("tideward-tests-");

    public static string Create() => Root.CreateSubdirectory(Path.GetRandomFileName()).FullName;

    /// <summary>Gives the program a new, empty data folder, as on its first run.</summary>
    public static string UseNew()
    {
        Folders.Temporary = Create();
        return Folders.Writable = Create();
    }

    /// <summary>
    /// Not left to the end of the process, for which the test runner allows only a moment, and installs are large.
    /// </summary>
    public static void DeleteAll()
    {
        DiskQueue.Finish();
        foreach (var folder in Root.GetDirectories())
        {
            try
            {
                folder.Delete(recursive: true);
            }
            catch (IOException)
            {
                // A transfer on another thread is still writing there. The next test deletes the folder.
            }
        }

        UseNew();
    }

    /// <summary>Runs before any test, so that none can touch the developer's own settings and saves.</summary>
    [ModuleInitializer]
    internal static void ProtectPlayerData()
    {
        UseNew();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Root.Delete(recursive: true);
    }
}
