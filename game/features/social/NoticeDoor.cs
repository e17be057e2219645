namespace Tideward.Features.Social;

public sealed class NoticeDoor() : Door(ButtonOpenType.Notice)
{
    public override void Open() => ServerManager.OpenNoticeBoard();
}
