namespace Tideward.Features.Social;

public sealed class MailDoor() : Door(ButtonOpenType.Mail)
{
    public override bool IsLit => Count > 0;
    public override int Count => DataCenter.Data.protoMail.Count;

    public override bool LeadsTo(OLUIPage page) => page is MailPage;

    public override void Open() => OLUIPage.ShowPage<MailPage>();
}
