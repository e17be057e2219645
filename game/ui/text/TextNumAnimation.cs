/*
 * Runs a routine that raises a label's number towards endNum in equal steps with random low
 * digits. It starts through SetNum, or from the public fields in OnStart when isAuto is set; a new
 * start first stops the running count, so that two do not write to the label in turn.
 */
namespace Tideward.UI;

/// <summary>Counts a number up while its last digits roll.</summary>
public sealed class TextNumAnimation : BaseUI
{
    private const float StepSeconds = 0.05f;

    public bool isAuto;
    public float startNum, endNum;
    public float animationTime = 1.5f;
    public Label endTxt = null!;
    public string addString = "";

    private Routine? counting;

    public void SetNum(float start, float end, Label text, string prefix = "")
    {
        startNum = start;
        endNum = end;
        endTxt = text;
        addString = prefix;
        StartAnimationEffect();
    }

    public void StartAnimationEffect()
    {
        counting?.Stop();
        counting = Run(Count());
    }

    protected override void OnStart()
    {
        if (isAuto)
            StartAnimationEffect();
    }

    private IEnumerator<Wait> Count()
    {
        // An endNum of 1000 over 1.5 seconds gives a step of 47 and a rolling of 10, so the value
        // 47 shows as 40 plus a random part. The least step of 1 keeps the loop advancing.
        var add = (long)Math.Max(Math.Ceiling(endNum / animationTime * 0.07), 1);
        var rolling = (long)Math.Pow(10, Math.Floor(Math.Log10(add)));
        endTxt.Text = addString + startNum;
        for (var value = (long)startNum + add; value < endNum; value += add)
        {
            yield return Wait.Seconds(StepSeconds);
            endTxt.Text = addString + (value - value % rolling + (long)Whim.Range(0f, rolling));
        }

        yield return Wait.Seconds(StepSeconds);
        endTxt.Text = addString + endNum;
    }
}
