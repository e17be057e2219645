namespace Tideward.Features.Chapters;

/// <summary>One area on the overview. Until the fleet gets there, a cloud covers its name.</summary>
public sealed class ChapterArea : Element
{
    [Part(".")] private StateMachine areaAnim = null!;
    [Part] private Node aeraShowLine = null!, cloud = null!, plate = null!;
    [Part] private Label areaName = null!;
    [Part] private ChapterStageIconBar icons = null!;

    [Part(".")] public Button chapterBtn { get; private set; } = null!;

    /// <summary>Where the pin rests and the route ends.</summary>
    public Vector2 completePoint => Box.At;

    public void Show(AreaData area, bool chosen, bool opened)
    {
        aeraShowLine.Active = chosen;
        cloud.Active = !opened;
        plate.Active = opened;
        areaName.Text = area.Name;
        icons.SetAreaData(area);
    }

    public void UnLock()
    {
        cloud.Active = true;
        areaAnim.Play("Unlock");
    }
}
