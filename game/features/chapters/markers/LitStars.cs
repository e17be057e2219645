namespace Tideward.Features.Chapters;

/// <summary>Three stars, of which the first so many are lit.</summary>
public sealed class LitStars : Component
{
    public void Show(int count)
    {
        foreach (var (place, star) in Node.GetAllBelow<IconSwitcher>(includeInactive: true).Index())
            star.SelectIndex = place < count ? 1 : 0;
    }
}
