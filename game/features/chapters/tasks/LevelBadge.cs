/*
 * Shows a mission level and its meter, counting up from the values that TopBarAlertUI remembers
 * for the same type. Show replaces the remembered pair, draws the old one and, if they differ,
 * starts a tween that redraws through Display while GainText shows the gain. The type must be set
 * before Show.
 */
namespace Tideward.Features.Chapters;

/// <summary>One of the player's four mission levels. It counts up from what any page last showed of it.</summary>
public sealed class LevelBadge : Element
{
    private const float CountSeconds = 1;

    public TopBarItemType type;

    [Part(".")] private Button button = null!;
    [Part] private Label levelTxt = null!;
    [Part] private Meter levelslider = null!;
    [Part] private GainText addText = null!;

    public void Show(int level, int exp)
    {
        // With nothing remembered the new value stands in, so a first showing does not count up.
        var oldLevel = TopBarAlertUI.oldLevels.GetValueOrDefault(type, level);
        var oldExp = TopBarAlertUI.oldExps.GetValueOrDefault(type, exp);
        // Stored before the count starts, so another Show meanwhile does not count the same gain
        // again.
        TopBarAlertUI.oldLevels[type] = level;
        TopBarAlertUI.oldExps[type] = exp;
        button.OnClickDown = _ => TopBarAlertUI.CreateAndSetPostion(type, Box);
        Display(oldLevel, oldExp);
        if ((oldLevel, oldExp) == (level, exp))
            return;

        var curve = DatasManager.DataUtils.randomMissionExpTool;
        curve.Tween(oldLevel, oldExp, level, exp, CountSeconds, null, levelExpUpdateAction: Display)
            .On(this).OnComplete(() => Display(level, exp));
        addText.Show(curve.GetDeltaAccumulateExp(oldLevel, oldExp, level, exp), "0");
    }

    private void Display(int level, int exp)
    {
        var row = DatasManager.TryGet1<RandomMissionLevelData>(level);
        // The highest level is the one after which no row follows.
        var isHighest = row is not null && DatasManager.TryGet1<RandomMissionLevelData>(level + 1) is null;
        var isFull = isHighest || (level == row?.LevelLimit && exp == row.UpgradeExp);
        levelTxt.Text = $"Lv.{level}" + (isFull ? "<size=10>(max)</size>" : "");
        // An exp of 30 out of 120 gives 0.25. A missing row or an UpgradeExp of 0 gives an empty
        // meter instead of a division by zero.
        levelslider.Value = isHighest ? 1 : row is { UpgradeExp: > 0 } ? exp / (float)row.UpgradeExp : 0;
    }
}

/// <summary>Shows for a moment by how much a value has risen.</summary>
public sealed class GainText : Component
{
    private const float StaySeconds = 2;
    private const float FadeSeconds = 1;

    [Part(".")] private Label label = null!;

    public void Show(float gain, string format)
    {
        // Turns away NaN as well as zero and losses.
        if (gain is not > 0)
            return;
        // A fade left from an earlier gain would otherwise dim the new text.
        Tweens.StopAll(label);
        label.Text = "+" + gain.ToString(format);
        label.Alpha = 1;
        label.FadeTo(0, FadeSeconds).After(StaySeconds);
    }
}
