using Tideward.Desktop;

if (LaunchOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine(LaunchOptions.Usage);
    return 2;
}

try
{
    return Play(options);
}
catch (Exception damage)
{
    // What opens a window, be it only to say what is wrong, is missing itself, or too new for this system.
    Console.Error.WriteLine(damage.Message);
    if (!options.OneFrame)
        StartFailure.TellByDesktop(StartFailure.IsOfOldSystem(damage) ? StartFailure.OldSystem : StartFailure.LostFile);
    return 1;
}

// Apart from the lines above, as it can't even begin without the engine.
static int Play(LaunchOptions options)
{
    try
    {
        // It is often told twice, and the last files are written behind the last frame.
        using var sessionEnd = new SessionEnd(App.Quit);
        using var launcher = Launcher.Start(options);
        if (options.OneFrame)
            launcher.Host.Step();
        else
            launcher.Host.Run();
        return 0;
    }
    catch (NoWindowException failure)
    {
        // Not every desktop has Chinese letters for a message of its own.
        var sentences = $"{StartFailure.NoWindow}\n\n{failure.Message}";
        Console.Error.WriteLine(sentences);
        if (!options.OneFrame)
            Host.ShowMessage(sentences);
        return 1;
    }
    catch (Exception failure) when (!StartFailure.IsForDesktop(failure))
    {
        if (failure is IOException or UnauthorizedAccessException)
            Log.Warn(failure.Message);
        else
            Log.Exception(failure);
        if (!options.OneFrame)
            StartFailure.Show(StartFailure.SentenceFor(failure));
        return 1;
    }
}
