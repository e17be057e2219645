using System.Text.RegularExpressions;
using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Orders;

/// <summary>
/// Lets a beginner fight each stage under each order, with the power that it asks for. Where another order than the one in force wins far
/// more, the stage has to tell her, and only where it is true. Each of the three has to be the best somewhere.
/// </summary>
internal static class OrderRunner
{
    /// <summary>Most stages show in the first round what would come of it.</summary>
    private const int Round = 60, Battles = 300;

    /// <summary>In points: what makes an order worth telling, and what must not be kept from her.</summary>
    private const float Worthwhile = 0.1f, Blatant = 0.2f;

    /// <summary>A difference that is so many times its standard error away from what decides is plain.</summary>
    private const float Certain = 2;

    /// <summary>Behind the prologue a lesson has her gather everybody, and that order stays in force until she gives another.</summary>
    private const int LastOfPrologue = 4;

    private const string Scripts = "content/tables/campaign";

    private static readonly GroupActionMode[] Orders = [GroupActionMode.Normal, GroupActionMode.Gather, GroupActionMode.Avoid];

    public static int Run(string[] words, List<Goal> goals, bool writes = false)
    {
        if (words is ["--write", .. var rest])
            return Run(rest, goals, writes: true);
        DatasManager.LoadNow(ContentFolder.Packaged);
        goals = words is []
            ? goals.FindAll(goal => goal.Stage.Row.SceneType == SceneType.StoryMission)
            : Goal.Of(words, goals);
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        Console.WriteLine("       stage   engage  gather   avoid  told");
        var faults = 0;
        var best = new HashSet<GroupActionMode>();
        foreach (var (goal, wins) in goals.Zip(Jobs.Run(goals, Measure)))
        {
            var (script, habit) = (ScriptOf(goal.Stage), HabitAt(goal.Stage));
            if (writes)
                script.bestOrder = WorthTelling(script.bestOrder, wins, habit);
            var fault = Fault(script.bestOrder, wins, habit);
            faults += fault is null ? 0 : 1;
            best.Add(Orders[BestOf(wins)]);
            Console.WriteLine(
                $"{(fault is null ? "ok" : "MISSED"),-7}{goal.Stage,-7}{string.Concat(wins.Select(share => $"{share,8:0%}"))}"
                + $"  {(script.bestOrder == GroupActionMode.None ? "-" : script.bestOrder)}{fault}");
            if (writes)
                Write(script);
        }

        foreach (var order in goals.Count < Orders.Length ? [] : Orders.Except(best))
        {
            Console.WriteLine($"MISSED {order} is the best nowhere");
            faults++;
        }

        return faults == 0 ? 0 : 1;

        // The share that she wins under each order.
        float[] Measure(Goal goal)
        {
            var wins = new int[Orders.Length];
            var fought = 0;
            while (fought < Battles)
            {
                foreach (var (place, order) in Orders.Index())
                {
                    wins[place] += BalanceRunner.Ask(new(
                        goal.Stage, Round, [new(Fighter.Beginner, Wins.Any)], road.OfAllLives(goal.After))
                    {
                        IsFitted = true,
                        Order = order,
                        Fought = fought,
                    }).Battles[Fighter.Beginner].Count(battle => battle.IsWon);
                }

                fought += Round;
                if (IsPlain(ScriptOf(goal.Stage).bestOrder, Shares(), HabitAt(goal.Stage), fought, writes))
                    break;
            }

            return Shares();

            float[] Shares() => Array.ConvertAll(wins, won => (float)won / fought);
        }
    }

    private static StagePartData ScriptOf(StageAtLevel stage) => DatasManager.Get<StagePartData>(
        DatasManager.Get<BattleData>(stage.Row.BattleID[0])!.BattleCompileID)!;

    /// <summary>The place of the order under which she fights if nobody tells her another.</summary>
    private static int HabitAt(StageAtLevel stage) =>
        Array.IndexOf(Orders, stage.Id > LastOfPrologue ? GroupActionMode.Gather : GroupActionMode.Normal);

    /// <summary>Whether more battles would hardly change the verdict, or what is written.</summary>
    private static bool IsPlain(GroupActionMode told, float[] wins, int habit, int fought, bool writes)
    {
        if (told == GroupActionMode.None && wins.Max() - wins.Min() < Worthwhile)
            return true;
        var (followed, best) = (PlaceOf(told, habit), BestOf(wins));
        return IsFar(wins[best] - wins[followed], Blatant)
            && (told == GroupActionMode.None || IsFar(LeadOf(followed, wins, habit), 0))
            && (!writes || IsFar(LeadOf(best, wins, habit), Worthwhile));

        // Who has won all so far may still lose one.
        bool IsFar(float lead, float limit)
        {
            var chances = wins.Select(share => Math.Clamp(share, 1f / fought, 1 - 1f / fought));
            return MathF.Abs(lead - limit) >= Certain * MathF.Sqrt(2 * chances.Max(share => share * (1 - share)) / fought);
        }
    }

    /// <summary>
    /// Her habit is worth telling where both others are worse. What is told stays while it is true and no other order stands out, so
    /// that chance doesn't choose between two that are as good.
    /// </summary>
    private static GroupActionMode WorthTelling(GroupActionMode told, float[] wins, int habit)
    {
        var best = BestOf(wins);
        var isTrue = Fault(told, wins, habit) is null;
        var isAsGood = told != GroupActionMode.None && isTrue && wins[best] - wins[PlaceOf(told, habit)] < Worthwhile;
        return !isAsGood && LeadOf(best, wins, habit) >= Worthwhile ? Orders[best] : isTrue ? told : GroupActionMode.None;
    }

    private static string? Fault(GroupActionMode told, float[] wins, int habit)
    {
        var (followed, best) = (PlaceOf(told, habit), BestOf(wins));
        return told != GroupActionMode.None && LeadOf(followed, wins, habit) < 0 ? ": wins less often"
            : wins[best] - wins[followed] > Blatant ? $": {Orders[best]} wins far more often"
            : null;
    }

    private static int PlaceOf(GroupActionMode told, int habit) => told == GroupActionMode.None ? habit : Array.IndexOf(Orders, told);

    private static int BestOf(float[] wins) => Array.IndexOf(wins, wins.Max());

    /// <summary>How much more often it wins than what she would do otherwise.</summary>
    private static float LeadOf(int order, float[] wins, int habit) =>
        wins[order] - (order == habit ? wins.Where((_, place) => place != habit).Max() : wins[habit]);

    /// <summary>At the end of the script's first line, where the tables keep it.</summary>
    private static void Write(StagePartData script)
    {
        var line = new Regex($@"^({script.ID} .*?)(?: {nameof(script.bestOrder)}=\w+)?$", RegexOptions.Multiline);
        var setting = script.bestOrder == GroupActionMode.None ? "" : $" {nameof(script.bestOrder)}={script.bestOrder}";
        foreach (var file in Directory.GetFiles(Scripts, $"{nameof(StagePartData)}.*.table", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            var changed = line.Replace(text, $"$1{setting}", count: 1);
            if (changed != text)
                File.WriteAllText(file, changed);
        }
    }
}
