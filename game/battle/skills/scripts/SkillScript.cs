using System.Globalization;

namespace Tideward.Battles.Skills;

/// <summary>
/// A piece of logic that a row asks for by name. It is never stopped: it listens for what it was written for, for as long as its
/// unit or its buff lives.
/// </summary>
public abstract class SkillScript
{
    private string[] entries = [];

    protected ScriptData Data { get; private set; } = null!;

    /// <summary>The holder of its buff, or the unit that the event of its special effect was about.</summary>
    protected BaseUnit? Target { get; private set; }

    /// <summary>How many parameters its row gives.</summary>
    protected int Count => entries.Length;

    public void Run(ScriptData data)
    {
        Data = data;
        Target = data.target ?? data.triggerInfo?.GetTarget(isCaster: false)?.AsUnit();
        entries = data.paramsString.Length > 0 ? data.paramsString.Split(',') : [];
        OnRun();
    }

    protected abstract void OnRun();

    protected string Text(int index) => index < entries.Length ? entries[index] : "";

    /// <summary>A value that is not a number is named in the log and reads as 0.</summary>
    protected T Number<T>(int index) where T : struct, INumber<T>
    {
        if (T.TryParse(Text(index), CultureInfo.InvariantCulture, out var number))
            return number;
        Log.Error($"{Data.name}脚本参数{index + 1}解析失败:{Text(index)}  源参数：{Data.paramsString}！");
        return T.Zero;
    }

    protected int[] Numbers()
    {
        if (Count == 0)
            Log.Error($"{Data.name}脚本参数为空！源参数：{Data.paramsString}！");
        return [.. Enumerable.Range(0, Count).Select(Number<int>)];
    }
}
