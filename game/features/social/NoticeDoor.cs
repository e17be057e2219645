namespace Tideward.Features.Social;

public sealed class NoticeDoor() : Door(ButtonOpenType.Notice)
{
    public override void Open()
    {
        if (UICommonData.notice_list is null)
            ServerManager.GetNotice(isLogin: false, null);
        else
            OLUIPage.ShowPage<NoticePage>();
    }
}
