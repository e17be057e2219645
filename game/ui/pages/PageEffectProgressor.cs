namespace Tideward.UI;

/// <summary>Keeps the screen effects on, whatever the player's setting, while a page that depends on them is open.</summary>
public static class PageEffectProgressor
{
    static PageEffectProgressor() => World.Resetting += alwaysEnabledPages.Clear;

    public static List<Type> alwaysEnabledPages { get; } = [];

    public static void CheckNewOpenedPageEffect()
    {
        if (alwaysEnabledPages.Count > 0)
            Game.RefreshPostLayerEnabled(OLUIPage.IsUIPageActive([.. alwaysEnabledPages]) || LocalStorage.allEffect);
    }
}
