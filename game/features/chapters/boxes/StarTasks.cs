namespace Tideward.Features.Chapters;

/// <summary>A stage's star conditions, one to a child, each with a star that is lit once it has been met.</summary>
public sealed class StarTasks : Component
{
    private const float StampPause = 0.5f, StampInterval = 0.2f, StampSeconds = 0.45f, StampSwell = 3;

    public void Show(StageData stage, int starMark)
    {
        Light(starMark);
        foreach (var (index, condition) in stage.GetStarCondition().Index())
            Node.Children[index].Require<Label>("taskDescTxt").Text = condition;
    }

    public void Light(int starMark)
    {
        for (var index = 0; index < DataExt.StarsOfAStage; index++)
            StarAt(index).Node.Active = DataExt.CheckStarMark(index, starMark);
    }

    /// <summary>Adds these stars to those that are lit, one by one.</summary>
    public IEnumerator<Wait> Stamp(int starMark)
    {
        yield return Wait.Seconds(StampPause);
        foreach (var index in Enumerable.Range(0, DataExt.StarsOfAStage).Where(index => DataExt.CheckStarMark(index, starMark)))
        {
            var star = StarAt(index);
            star.Node.Active = true;
            Tween.To(StampSwell, 1, StampSeconds, swell => star.Swell = swell).Eased(Ease.OutBack).On(star);
            yield return Wait.Seconds(StampInterval);
        }
    }

    private Box StarAt(int index) => Node.Children[index].Require<Box>("finsh");
}
