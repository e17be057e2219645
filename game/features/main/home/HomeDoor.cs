namespace Tideward.Features.Main;

public sealed class HomeDoor() : Door(ButtonOpenType.Home)
{
    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 0;

    public override bool LeadsTo(OLUIPage page) => page is MainPage { isLoginMode: false, IsAside: false };

    public override void Open() => OLUIPage.ShowPage<MainPage>();
}
