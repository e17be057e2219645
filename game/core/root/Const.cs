namespace Tideward.Core;

/// <summary>The version numbers of this build and the places of its local files.</summary>
public static class Const
{
    public const int TARGET_FRAME_RATE = 60;
    public const int ClientVersion = 1038;
    public const long SourceVersion = 20160107212600;
    public const int RetailType = 1;

    /// <summary>The writable folder, with a slash at its end.</summary>
    public static string dataPath => Folders.Writable + "/";

    public static string dataBundlesPath => dataPath + "Bundles/";
    public static string appBundlesURI => FileUtils.getPath("Bundles/");

    public static string ClientVersionName => GetVersionString(GetScriptClientVersion());
    public static string ResVersionName => GetVersionString(GetScriptSourceVersion());

    /// <summary>The account id of this device, made up at its first use and kept in a file.</summary>
    public static string RetailID
    {
        get
        {
            var file = dataPath + "帐号.txt";
            if (!File.Exists(file))
                AtomicFile.WriteText(file, $"PC{Device.Clock.GetLocalNow():yyyyMMddHHmmss}");
            return File.ReadAllText(file);
        }
    }

    /// <summary>The version of the code, which servers, content and patches are compared with.</summary>
    public static int GetScriptClientVersion() => 1140000;

    /// <summary>The version of the content inside the program: none.</summary>
    public static int GetScriptSourceVersion() => 0;

    public static long GetLanguageVersion() => 0;

    /// <summary>Two digits to a piece: 1140000 is 1.14.0.0.</summary>
    public static string GetVersionString(long version) =>
        $"{version / 1000000 % 100}.{version / 10000 % 100}.{version / 100 % 100}.{version % 100}";
}
