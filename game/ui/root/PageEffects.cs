namespace Tideward.UI;

/// <summary>Lets a camera of pages show the effects over the whole screen while no scene's camera does.</summary>
public sealed class PageEffects : Component
{
    [Part(".")] private Camera pages = null!;

    protected override void OnLateStep() => pages.ShowsEffects = Camera.Main is not { IsRunning: true, ShowsEffects: true };
}
