namespace Tideward.Features.Result;

/// <summary>A level with its bar, which fills through as many levels as were gained.</summary>
public sealed class ExperienceBar : Component
{
    private const int RiseSound = 100260000;
    private const float FillSeconds = 1;

    [Part] private Label levelText = null!;
    [Part] private Image before = null!, after = null!;
    [Part] private Node levelup_eff = null!;

    private ExpTools curve = null!;
    private int oldLevel, oldExp;

    /// <summary>There was no level above the one that she had. A guest has no levels at all.</summary>
    public bool IsAtTop => curve.Levels > 0 && oldLevel >= curve.Levels;

    public void Show(ExpTools levels, int level, int exp)
    {
        curve = levels;
        oldLevel = level;
        oldExp = exp;
        levelText.Text = $"LV.{level}";
        before.FillAmount = after.FillAmount = IsAtTop ? 1 : curve.Levels == 0 ? 0 : (float)exp / Math.Max(1, curve.GetExp(level));
    }

    public Tween FillTo(int level, int exp) =>
        curve.Tween(oldLevel, oldExp, level, exp, FillSeconds, fill => after.FillAmount = IsAtTop ? 1 : fill, LevelUp).On(this);

    private void LevelUp(int level)
    {
        levelText.Text = $"LV.{level}";
        before.Node.Active = levelup_eff.Active = false;
        levelup_eff.Active = true;
        Game.Play(RiseSound);
    }
}
