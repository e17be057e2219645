namespace Tideward.Features.Main;

public sealed class HomeDoor() : Door(ButtonOpenType.Home)
{
    /// <summary>Who has no piece left for a main place has to pass here, on the way to one.</summary>
    public override bool NeedsWholeMecha => DataTools.HasMainPieces();

    public override int MenuBarIndex => 0;

    public override bool LeadsTo(OLUIPage page) => page is MainPage { isLoginMode: false };

    public override void Open() => OLUIPage.ShowPage<MainPage>();
}
