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
    Console.Error.WriteLine(failure.Message);
    if (!options.OneFrame)
        StartFailure.Show(failure.Message);
    return 1;
}
