namespace Tideward.Features.Chapters;

/// <summary>A stage with its name and three stars, wherever it stands without a chart.</summary>
public sealed class LevelInfoBtn : Component
{
    public int index, id;
    public List<int> nextLevelIndex = [];

    [Part(".")] public Image spr_image { get; private set; } = null!;
    [Part(".")] public Box obj_rectTransform { get; private set; } = null!;
    [Part] public Label lbl_LevelName { get; private set; } = null!;

    public Node[] stars { get; private set; } = [];

    public void SetObject()
    {
        if (stars is [])
            stars = [.. Enumerable.Range(1, DataExt.StarsOfAStage).Select(star => Node.Find($"spr_star{star}/spr_star")!)];
    }
}
