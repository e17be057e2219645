namespace Tideward.Features.Tasks;

public sealed class WelfareDoor() : Door(ButtonOpenType.SevenDayAward)
{
    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>The month's sign-in sheet is in no list of the login, so the first look at this dot asks for it.</summary>
    public override bool IsLit
    {
        get
        {
            if (Model.protoSignInMonth is null && !DataTools.CheckOperation(OperationCode.GetSignInfo))
                ServerManager.GetSignInfo();
            return WelfareTab.Open.Any(tab => tab.IsLit);
        }
    }

    public override LinkPage Link => LinkPage.SevenDayLogin;

    public override bool LeadsTo(OLUIPage page) => page is RechargeActivePage;

    public override void Open() => RechargeActivePage.WaitAndShow();
}
