namespace Tideward.Features.Main;

/// <summary>Lets the menu bar follow the pages.</summary>
public sealed class MenuBarManager : FeatureManager
{
    protected override void OnCreate() => OLUIPage.Showed += MenuBar.MenuBarChange;

    protected override void OnDestroy() => OLUIPage.Showed -= MenuBar.MenuBarChange;
}
