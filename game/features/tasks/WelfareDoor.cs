namespace Tideward.Features.Tasks;

public sealed class WelfareDoor() : Door(ButtonOpenType.SevenDayAward)
{
    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>The month's sign-in sheet is in no list of the login, so the first look at this dot asks for it.</summary>
    public override bool IsLit
    {
        get
        {
            if (Model.protoRookieTasks.Any(task => task.SecondState == RewardGetState.Completed))
                return true;
            if (Model.protoSignInMonth is null && !DataTools.CheckOperation(OperationCode.GetSignInfo))
                ServerManager.GetSignInfo();
            return DataTools.CheckSignInMonth() || DataTools.CheckSevenAward()
                || DataTools.CheckSeriesLoginNewPoint() || DataTools.CheckAccumulateLoginNewPoint() || DataTools.CheckTaskAward();
        }
    }

    public override LinkPage Link => LinkPage.SevenDayLogin;

    public override void Open() => throw new NotImplementedException("the pages of gifts for logging in");
}
