return args switch
{
    ["bench", .. var rest] => BenchRunner.Run(rest),
    [BenchRunner.MeasureCommand, var benchmark] => BenchRunner.Measure(benchmark),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine("usage: bench [--check] [WORD…]");
    return 2;
}
