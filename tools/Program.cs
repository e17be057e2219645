/*
 * Runs the content tool from the command line: `story` prints the story, while no arguments or
 * three paths build the content and check it. A finished build exits with 0 if it found no
 * problems, otherwise with 1, as does a disk fault; unknown arguments give 2. Problems go to the
 * error stream and the summary to standard output.
 */
using System.Diagnostics;
using System.Runtime;
using System.Text;

if (args is ["story"])
{
    Console.OutputEncoding = Encoding.UTF8;
    new StoryReading(new SourceTree("content")).Print(Console.Out);
    return 0;
}

if (args is not ([] or [_, _, _]))
{
    Console.Error.WriteLine("Builds content/ into build/content/. Run it in the repository, or give: SOURCES OUTPUT CACHE");
    Console.Error.WriteLine("story   prints the whole story, in the order in which a player hears it");
    return 2;
}

Log.ToConsole = false;
var watch = Stopwatch.StartNew();
var build = args is [var sources, var output, var cache] ? new ContentBuild(sources, output, cache) : ContentBuild.Of(".");

// Much of a small build is compiling. The runtime notes which methods one build needed, and compiles them on a spare core at the
// next.
ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
// The profile root has to be set before StartProfile, and this handler attached before Run, which
// does the work.
build.Working += () => ProfileOptimization.StartProfile("build.profile");

IReadOnlyList<string> problems;
try
{
    problems = build.Run(check: true);
}
catch (Exception failure) when (ContentBuild.DiskFault(failure) is { } fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}

foreach (var problem in problems)
    Console.Error.WriteLine(problem);
// A run that made nothing and found nothing prints nothing.
if (build.Made > 0 || problems.Count > 0)
    Console.WriteLine($"Content: {build.Made} bundles made, {problems.Count} problems, {watch.Elapsed.TotalSeconds:0.0} s");
return problems.Count == 0 ? 0 : 1;
