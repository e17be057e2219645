namespace Tideward.Core;

/// <summary>Paths of the files that ship with the program.</summary>
public static class FileUtils
{
    /// <summary>With a slash at its end.</summary>
    public static string DATA_ROOT_PATH => Path.TrimEndingDirectorySeparator(Folders.Packaged) + "/";

    public static string getPath(string file) => DATA_ROOT_PATH + file;
}
