namespace Tideward.Core;

/// <summary>One level curve: converts between a level with the experience inside it and the total since level 1.</summary>
/// <param name="exps">The total at which each level ends. The last level has a size but no end.</param>
public class ExpTools(int[] exps)
{
    public int Levels => exps.Length;

    public int ToAccumulateExp(int level, int exp) => level == 1 ? exp : exps[level - 2] + exp;

    /// <summary>The size of a level.</summary>
    public int GetExp(int level) => exps[level - 1] - ToAccumulateExp(level, 0);

    public int GetDeltaAccumulateExp(int oldLevel, int oldExp, int newLevel, int newExp) =>
        ToAccumulateExp(newLevel, newExp) - ToAccumulateExp(oldLevel, oldExp);

    public int GetNewLevel(int oldLevel, int oldExp, int addExp) => LevelAt(ToAccumulateExp(oldLevel, oldExp) + addExp);

    public void FromAccumulateExp(int total, out int level, out int exp)
    {
        level = LevelAt(total);
        exp = total - ToAccumulateExp(level, 0);
    }

    public void FromAccumulateExp(float total, out int level, out float exp)
    {
        level = LevelAt(total);
        exp = total - ToAccumulateExp(level, 0);
    }

    public void FromAccumulateExp(int total, out float percent) => FromAccumulateExp(total, out _, out _, out percent);

    public void FromAccumulateExp(int total, out int level, out int exp, out float percent)
    {
        FromAccumulateExp(total, out level, out exp);
        percent = (float)exp / GetExp(level);
    }

    /// <summary>
    /// Fills a level bar from one state to another. When several levels pass in one frame, only the last is reported.
    /// </summary>
    public Tween Tween(
        int oldLevel, int oldExp, int newLevel, int newExp, float time,
        Action<float>? updateAction, Action<int>? levelupAction = null, Action<int, int>? levelExpUpdateAction = null)
    {
        var reported = oldLevel;
        var from = ToAccumulateExp(oldLevel, oldExp);
        var to = ToAccumulateExp(newLevel, newExp);
        return Engine.Animation.Tween.Count(from, to, time, Show).Eased(Ease.OutCirc);

        void Show(int total)
        {
            FromAccumulateExp(total, out var level, out var exp, out var fill);
            if (level > newLevel)
            {
                level = newLevel;
                exp = GetExp(newLevel);
                fill = 1;
            }

            updateAction?.Invoke(fill);
            levelExpUpdateAction?.Invoke(level, exp);
            if (level > reported)
                levelupAction?.Invoke(level);
            reported = Math.Max(reported, level);
        }
    }

    private int LevelAt(double total)
    {
        var level = Math.Max(exps.Length, 1);
        while (level > 1 && exps[level - 2] > total)
            level--;
        return level;
    }
}
