namespace Tideward.Features.Voyages;

/// <summary>Its button is on the home page itself. It is lit while a post is waiting and a pilot is free to go.</summary>
public sealed class ExpeditionDoor() : Door(ButtonOpenType.Expedition)
{
    public override bool IsLit => Crews.Waiting > 0 && Crews.Out < DataTools.GetExpeditionQueue() && Crews.Free().Count > 0;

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
