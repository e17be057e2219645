using System.Runtime.CompilerServices;
using Tideward.Engine.Platform;

namespace Tideward.Tests.Support;

/// <summary>Throw-away folders, all gone when the tests end.</summary>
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

    /// <summary>Runs before any test, so that none can touch the developer's own settings and saves.</summary>
    [ModuleInitializer]
    internal static void ProtectPlayerData()
    {
        UseNew();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Root.Delete(recursive: true);
    }
}
