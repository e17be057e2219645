return args switch
{
    ["tour", var file, var folder, .. var flags] => TourRunner.Run(file, folder, flags),
    ["bench", .. var rest] => BenchRunner.Run(rest),
    [BenchRunner.MeasureCommand, var benchmark] => BenchRunner.Measure(benchmark),
    ["ordeal", var players, var kills] => OrdealBenchmark.Report(int.Parse(players), int.Parse(kills)),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine($"usage: {TourRunner.Usage} | bench [--check] [WORD…] | ordeal PLAYERS KILLS");
    return 2;
}
