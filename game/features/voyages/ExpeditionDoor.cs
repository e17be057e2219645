namespace Tideward.Features.Voyages;

/// <summary>Its button is on the home page itself. It is lit while somebody can sail for a post that waits.</summary>
public sealed class ExpeditionDoor() : Door(ButtonOpenType.Expedition)
{
    public override bool IsLit => Crews.CanSail;

    public override bool IsRunning => Crews.Out > 0;

    /// <summary>Other pages have this door too, and cover the home page.</summary>
    public override void Open()
    {
        if (OLUIPage.GetUIPage<MainPage>() is { } home)
            home.OpenConsole();
        else
            OLUIPage.ShowPage<MainPage>(callback: () => OLUIPage.GetUIPage<MainPage>()!.OpenConsole());
    }
}
