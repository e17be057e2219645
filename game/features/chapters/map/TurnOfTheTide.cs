namespace Tideward.Features.Chapters;

/// <summary>Shows its first child until the story is over, and its second from then on.</summary>
public sealed class TurnOfTheTide : Component
{
    protected override void OnEnable()
    {
        foreach (var (index, child) in Node.Children.Index())
            child.Active = DataTools.IsStoryOver == (index == 1);
    }
}
