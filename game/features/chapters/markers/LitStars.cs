namespace Tideward.Features.Chapters;

/// <summary>Three stars. The first ones are lit.</summary>
public sealed class LitStars : Component
{
    public void Show(int count)
    {
        foreach (var (place, star) in Node.GetAllBelow<IconSwitcher>(includeInactive: true).Index())
            star.SelectIndex = place < count ? 1 : 0;
    }
}
