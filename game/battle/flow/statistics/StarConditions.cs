using System.Globalization;

namespace Tideward.Battles.Flow;

/// <summary>
/// A condition on a battle, judged by one figure of its statistics. A parameter that is not a number counts as 0.
/// </summary>
public abstract class AbstractStarCondition(int type, string parameter, string description) : IStarCondition
{
    public int Type => type;
    public string Description => description;
    public bool IsCompleted { get; private set; }

    protected float Threshold { get; } = float.TryParse(parameter, CultureInfo.InvariantCulture, out var number) ? number : 0;
    protected abstract string Demand { get; }
    protected abstract bool IsMet { get; }

    public bool CheckCondition() => IsCompleted = IsMet;

    public override string ToString() => $"{description}----------->:{Demand}{(IsCompleted ? "完成" : "失败")}";
}

/// <summary>Always met.</summary>
public sealed class NoneStarCondition(int type, string description) : AbstractStarCondition(type, "", description)
{
    protected override string Demand => "None";
    protected override bool IsMet => true;

    public override string ToString() => $"{Description}----------->:{Demand}";
}

/// <summary>Every pilot ends with at least a given percentage of her life.</summary>
public sealed class StarConditionBothEndLifeRatio(int type, string parameter, string description, Func<float[]> ratios)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":结束时所有角色生命值>={Threshold}%  ";
    protected override bool IsMet => ratios().All(ratio => ratio >= Threshold);
}

/// <summary>The pilot under control ends with at least a given percentage of her life.</summary>
public sealed class StarConditionEndLifeRatio(int type, string parameter, string description, Func<float> ratio)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":结束时生命值>={Threshold}%  ";
    protected override bool IsMet => ratio() >= Threshold;
}

/// <summary>No pilot ever falls below a given percentage of her life.</summary>
public sealed class StarConditionEverLifeRatio(int type, string parameter, string description, Func<float> ratio)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":生命值保持不小于{Threshold}%   ";
    protected override bool IsMet => ratio() >= Threshold;
}

/// <summary>At least a given number of kills in a row.</summary>
public sealed class StarConditionComboKillNumber(int type, string parameter, string description, Func<int> kills)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":连杀敌人数>={Threshold}   ";
    protected override bool IsMet => kills() >= Threshold;
}

/// <summary>At least a given number of hits in a row.</summary>
public sealed class StarConditionComboTime(int type, string parameter, string description, Func<int> combo)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":连击数>={Threshold}   ";
    protected override bool IsMet => combo() >= Threshold;
}

/// <summary>Fewer pilots fall than a given number.</summary>
public sealed class StarConditionDeadTimes(int type, string parameter, string description, Func<int> deaths)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $": 死亡次数<{Threshold}   ";
    protected override bool IsMet => deaths() < Threshold;
}

/// <summary>The pilot of that id fights.</summary>
public sealed class StarConditionGirlRequest(int type, string parameter, string description, Func<int, bool> fights)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $":使用角色{Threshold}参战   ";
    protected override bool IsMet => fights((int)Threshold);
}

/// <summary>Control changes hands at most a given number of times.</summary>
public sealed class StarConditionRoleSwitchTimeLimit(int type, string parameter, string description, Func<int> switches)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $"换人次数不多于{Threshold}次   ";
    protected override bool IsMet => switches() <= Threshold;
}

/// <summary>The battle takes at most a given number of seconds.</summary>
public sealed class StarConditionTimeLimit(int type, string parameter, string description, Func<float> seconds)
    : AbstractStarCondition(type, parameter, description)
{
    protected override string Demand => $"过关时间不多于{Threshold}秒  ";
    protected override bool IsMet => seconds() <= Threshold;
}
