namespace Tideward.Features.Social;

public sealed class ChatDoor() : Door(ButtonOpenType.Chat)
{
    public override void Open() => OLUIPage.GetUIPage<MainPage>()?.OpenChat();
}
