using Tideward.Desktop;

if (LaunchOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine(LaunchOptions.Usage);
    return 2;
}

try
{
    using var launcher = Launcher.Start(options);
    if (options.OneFrame)
        launcher.Host.Step();
    else
        launcher.Host.Run();
    return 0;
}
catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
{
    Log.Warn(failure.Message);
    if (!options.OneFrame)
        StartFailure.Show(failure.Message);
    return 1;
}
catch (Exception failure)
{
    Log.Exception(failure);
    if (!options.OneFrame)
        StartFailure.Show($"遊戲出了錯，只好停下來。進度都存好了。經過記在「{Path.Combine(Folders.Writable, LogFile.Name)}」。");
    return 1;
}
