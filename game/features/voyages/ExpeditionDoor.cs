namespace Tideward.Features.Voyages;

/// <summary>It lies on the home page itself. It is lit while a post waits and somebody is free to go.</summary>
public sealed class ExpeditionDoor() : Door(ButtonOpenType.Expedition)
{
    public override bool IsLit => Crews.Waiting > 0 && Crews.Out < DataTools.GetExpeditionQueue() && Crews.Free().Count > 0;

    public override bool IsRunning => Crews.Out > 0;

    public override void Open() => OLUIPage.GetUIPage<MainPage>()?.OpenConsole();
}
