namespace Tideward.Features.Harbour;

/// <summary>What is seen through the windows of the house, in the light of this hour.</summary>
public sealed class HouseSky : Component
{
    private const int FramesBetweenLooks = 60;

    /// <summary>Each from its hour on.</summary>
    public Dictionary<int, Color> colours = [];

    [Part(".")] private Image image = null!;

    protected override void OnEnable() => Show();

    protected override void OnStep()
    {
        if (Clock.Frame % FramesBetweenLooks == 0)
            Show();
    }

    private void Show() => image.Color = colours.Last(sky => sky.Key <= DataCenter.Data.ServerLocalTime.Hour).Value;
}
