using Tideward.Harness.Balance.Arrows;
using Tideward.Harness.Balance.Challenges;
using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Balance.Fights;
using Tideward.Harness.Balance.Maps;
using Tideward.Harness.Balance.Power;
using Tideward.Harness.Balance.Worn;

return args switch
{
    ["tour", .. var rest] => TourRunner.Run(rest),
    [ManyTours.PlayerCommand] => ManyTours.Serve(),
    [ManyTours.PlayerCommand, var path, var folder, .. var flags] => ManyTours.Serve(path, folder, flags),
    ["bench", .. var rest] => BenchRunner.Run(rest),
    [BenchRunner.MeasureCommand, var benchmark] => BenchRunner.Measure(benchmark),
    ["balance", "--help" or "-h", ..] => Usage(),
    ["balance", .. var rest] => BalanceRunner.Run(rest),
    [BalanceRunner.TrialCommand] => BalanceRunner.Answer(),
    [CrewRunner.TrialCommand, var stage, var first, var battles] =>
        CrewRunner.Trial(int.Parse(stage), int.Parse(first), int.Parse(battles)),
    [PowerRunner.GaugeCommand] => PowerRunner.Answer(),
    [SavedRoad.LifeCommand, var life, var folder, .. var milestones] => SavedRoad.Live(int.Parse(life), folder, milestones),
    [ArrowsRunner.LifeCommand, var life] => ArrowsRunner.Live(int.Parse(life)),
    [TeamRunner.TrialCommand, var stage, var save, var teams] => TeamRunner.Trial(int.Parse(stage), save, int.Parse(teams)),
    [MapTrial.TrialCommand] => MapTrial.Answer(),
    [WornRunner.TrialCommand] => WornRunner.Answer(),
    [ChallengeRunner.TrialCommand, var name, var save, var isClever, var battles] =>
        ChallengeRunner.Trial(name, save, bool.Parse(isClever), int.Parse(battles)),
    [FightRunner.TrialCommand] => FightRunner.Answer(),
    ["ordeal", var players, var minutes] => OrdealBenchmark.Report(int.Parse(players), int.Parse(minutes)),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine(
        $"usage: {TourRunner.Usage} | bench [--check] [WORD…] | {BalanceRunner.Usage} | ordeal PLAYERS MINUTES");
    return 2;
}
