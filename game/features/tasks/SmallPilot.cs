namespace Tideward.Features.Tasks;

/// <summary>The small figures of the pilots.</summary>
public static class SmallPilot
{
    public static Sprite? Of(int pilot) => DatasManager.TryGet1<GirlData>(pilot) is { } row
        ? Game.Load<Sprite>($"{row.EnglishName.ToLowerInvariant()}_small")
        : null;
}
