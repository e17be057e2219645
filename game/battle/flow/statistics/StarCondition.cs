/*
 * Pairs a threshold read from text with a function that fetches one figure, and judges the two
 * when asked. Each factory method supplies the comparison and the wording of the demand, and Of
 * parses the parameter and builds the condition. Mission holds the conditions of a battle and is
 * completed when all of them are.
 */
namespace Tideward.Battles.Flow;

/// <summary>Something asked of a battle, judged from one figure of its statistics. A parameter that is no number is 0.</summary>
public sealed class StarCondition(int type, string description, string demand, Func<bool> test)
{
    public int Type => type;
    public string Description => description;
    /// <summary>
    /// False until the first check, then the answer of the latest one.
    /// </summary>
    public bool IsCompleted { get; private set; }

    /// <summary>
    /// An empty array passes, as no ratio in it falls short. Ratios and parameter are both in
    /// percent.
    /// </summary>
    public static StarCondition BothEndLifeRatio(int type, string parameter, string description, Func<float[]> ratios) =>
        Of(type, parameter, description, "结束时所有角色生命值>={0}%  ", least => ratios().All(ratio => ratio >= least));

    public static StarCondition EndLifeRatio(int type, string parameter, string description, Func<float> ratio) =>
        Of(type, parameter, description, "结束时生命值>={0}%  ", least => ratio() >= least);

    public static StarCondition EverLifeRatio(int type, string parameter, string description, Func<float> ratio) =>
        Of(type, parameter, description, "生命值保持不小于{0}%   ", least => ratio() >= least);

    public static StarCondition ComboKillNumber(int type, string parameter, string description, Func<int> kills) =>
        Of(type, parameter, description, "连杀敌人数>={0}   ", least => kills() >= least);

    public static StarCondition ComboTime(int type, string parameter, string description, Func<int> combo) =>
        Of(type, parameter, description, "连击数>={0}   ", least => combo() >= least);

    /// <summary>
    /// The limit itself already fails: with "1" nobody may fall, and with 0 it cannot be met.
    /// </summary>
    public static StarCondition DeadTimes(int type, string parameter, string description, Func<int> deaths) =>
        Of(type, parameter, description, " 死亡次数<{0}   ", limit => deaths() < limit);

    /// <summary>
    /// The id passes through a float, which holds whole numbers exactly only up to 16777216.
    /// </summary>
    public static StarCondition GirlRequest(int type, string parameter, string description, Func<int, bool> hasFought) =>
        Of(type, parameter, description, "使用角色{0}参战   ", pilot => hasFought((int)pilot));

    /// <summary>
    /// The limit itself still passes, so 0 allows no switch.
    /// </summary>
    public static StarCondition RoleSwitchTimeLimit(int type, string parameter, string description, Func<int> switches) =>
        Of(type, parameter, description, "换人次数不多于{0}次   ", most => switches() <= most);

    public static StarCondition TimeLimit(int type, string parameter, string description, Func<float> seconds) =>
        Of(type, parameter, description, "过关时间不多于{0}秒  ", most => seconds() <= most);

    /// <summary>
    /// Fetches the figure anew, so a later check can turn the answer round.
    /// </summary>
    public bool CheckCondition() => IsCompleted = test();

    public override string ToString() => $"{description}----------->::{demand}{(IsCompleted ? "完成" : "失败")}";

    /// <summary>
    /// The threshold is parsed once and then fixed: "60" goes into the text and into each later
    /// test as 60.
    /// </summary>
    private static StarCondition Of(int type, string parameter, string description, string demand, Func<float, bool> test)
    {
        // Invariant, so that "0.5" means the same whatever the language of the device.
        var threshold = float.TryParse(parameter, System.Globalization.CultureInfo.InvariantCulture, out var number) ? number : 0;
        return new(type, description, string.Format(demand, threshold), () => test(threshold));
    }
}

/// <summary>
/// The conditions that are judged when a battle stops. The stars of a stage are not among them: its row has those.
/// </summary>
public sealed class Mission
{
    public List<StarCondition> Conditions { get; } = [];
    /// <summary>
    /// An empty list counts as completed once checked, since 0 of 0 are met.
    /// </summary>
    public bool IsCompleted { get; private set; }

    /// <summary>Judges every condition, also after one has failed.</summary>
    public bool CheckCondition() => IsCompleted = Conditions.Count(condition => condition.CheckCondition()) == Conditions.Count;

    public override string ToString() =>
        "关卡任务:\n" + string.Concat(Conditions.Select((condition, i) => $"      任务 {i} :{condition}\n"));
}
