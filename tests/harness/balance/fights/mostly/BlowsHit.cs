namespace Tideward.Harness.Balance.Fights.Mostly;

/// <summary>Whoever doesn't mind an enemy's blow is struck by it now and then.</summary>
internal sealed class BlowsHit : EnemySkills
{
    public override string Words => "each skill by which an enemy means harm hits in 8 of 100 casts";

    public override float Least => 0.08f;

    public override int Enough => 20;

    /// <summary>One with a bar is there to be broken off.</summary>
    protected override bool Counts(SkillEffectData skill) => skill.abortData is not { IsBreakable: true, showAbortBar: true };

    protected override void Judge(string skill, float hulls) => Note(hulls > 0 ? 1 : 0, skill);
}
