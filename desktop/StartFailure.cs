using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Tideward.Engine.Content;
using Tideward.Engine.Controls;
using Tideward.Engine.UI;

namespace Tideward.Desktop;

/// <summary>Tells a player who started the game with a click why it does not start.</summary>
internal static class StartFailure
{
    public const string NoWindow =
        "遊戲的視窗打不開。它需要桌面，和支援 OpenGL 3.3 以上的顯示驅動程式。請更新驅動程式，再啟動遊戲。";

    public const string LostFile = "遊戲的資料夾少了檔案，或有檔案打不開。防毒軟體擋下了它，就請放行；它不見了，就重新安裝遊戲。";

    public const string OldSystem = "這個 Linux 比遊戲還老。遊戲需要 2022 年以後的版本（glibc 2.34 以上）。";

    /// <summary>Of a message box of Windows.</summary>
    private const uint ErrorSign = 0x10;

    /// <summary>The sentences stand here because the game's texts may not be there yet.</summary>
    public static string SentenceFor(Exception failure) => failure switch
    {
        FolderInUseException { Folder: var folder } => $"遊戲已經開著，正在使用「{folder}」裡的存檔。請先關閉它。",
        FolderNotWritableException { Folder: var folder } =>
            $"設定和存檔放在「{folder}」，但是寫不進去。請允許寫入這個資料夾，或清出一些磁碟空間，再啟動遊戲。",
        FileNotFoundException { FileName: not null } or FileLoadException or BadImageFormatException or DllNotFoundException
            or TypeInitializationException { InnerException: DllNotFoundException or BadImageFormatException } => LostFile,
        IOException or UnauthorizedAccessException => failure.Message,
        _ => $"遊戲出了錯，只好停下來。進度都存好了。經過記在「{Path.Combine(Folders.Writable, LogFile.Name)}」。",
    };

    /// <summary>Whether the game had better not even try to say so itself: it might need the library that would end it.</summary>
    public static bool IsForDesktop(Exception failure) =>
        IsOfOldSystem(failure) || failure is BadImageFormatException { FileName: var name } && Path.GetExtension(name) == ".so";

    /// <summary>Whether this Linux is too old for a library of the game.</summary>
    public static bool IsOfOldSystem(Exception failure) => failure is DllNotFoundException && failure.Message.Contains("GLIBC");

    /// <summary>
    /// Looks for each library that the build has listed. An antivirus program may take away any of them, or a full disk leave half of
    /// one, and without some the game would begin, and then wait for ever.
    /// </summary>
    /// <exception cref="FileNotFoundException">One is missing.</exception>
    /// <exception cref="BadImageFormatException">One is not whole.</exception>
    public static void DemandLibraries()
    {
        var list = Path.Combine(AppContext.BaseDirectory, $"{typeof(StartFailure).Assembly.GetName().Name}.deps.json");
        if (!File.Exists(list))
            return;
        var reader = new Utf8JsonReader(File.ReadAllBytes(list));
        while (reader.Read())
        {
            // What else it lists isn't handed to players: symbols, and a program that writes down crashes.
            if (reader.TokenType == JsonTokenType.PropertyName && Path.GetFileName(reader.GetString()) is var name
                && Path.GetExtension(name) is ".dll" or ".so"
                && Path.Combine(AppContext.BaseDirectory, name!) is var path && !LibraryFile.IsWhole(path))
                throw File.Exists(path)
                    ? new BadImageFormatException($"The library {name} is damaged.", name)
                    : new FileNotFoundException($"The library {name} is missing.", name);
        }
    }

    public static void Show(string sentence)
    {
        try
        {
            Draw(sentence);
        }
        catch (Exception damage)
        {
            // What draws it may be damaged too.
            Console.Error.WriteLine(damage.Message);
            Host.ShowMessage(sentence);
        }
    }

    /// <summary>For whoever lacks what would open a window. Nothing here may need the engine.</summary>
    public static void TellByDesktop(string sentence)
    {
        Console.Error.WriteLine(sentence);
        try
        {
            if (OperatingSystem.IsWindows())
                ShowBox(0, sentence, Launcher.Title, ErrorSign);
            else
                Process.Start("notify-send", [Launcher.Title, sentence]).Dispose();
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // It has no notices either.
        }
    }

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int ShowBox(nint owner, string text, string title, uint kind);

    private static void Draw(string sentence)
    {
        ShippedContent.Mount();
        if (!Font.Standard.HasLetters)
            throw new FileNotFoundException("The content has no letters.");
        using var host = Host.Windowed(sentence, 1136, 640);
        World.LoadScene(nameof(StartFailure));
        World.Find("Sentence")!.Get<Label>()!.Text = sentence;
        var close = World.Find("Close")!;
        close.Get<Button>()!.OnClick = _ => App.Quit();
        close.Add<ClosingKeys>();
        host.Run();
    }

    /// <summary>The game's own keys need the game, which has not started.</summary>
    private sealed class ClosingKeys : Component
    {
        private static readonly Key[] Keys = [Key.Enter, Key.Space, Key.Escape];

        [Part(".")] private Button button = null!;

        protected override void OnStep()
        {
            if (Array.Exists(Keys, Input.WentDown))
                button.Press();
        }
    }
}
