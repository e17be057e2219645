namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>An enemy's skill is worth being afraid of.</summary>
internal sealed class BlowsHurt : EnemySkills
{
    public override string Words => "each skill of an enemy that hits takes 1 % of a hull";

    public override float Least => 0.01f;

    protected override void Judge(string skill, float hulls)
    {
        if (hulls > 0)
            Note(hulls, skill);
    }
}
