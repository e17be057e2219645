/*
 * Opens the base's lists and shows on the power saving button whether saving runs and how long it
 * lasts, or how many hours are left to use. Refresh draws that state. A change comes either from
 * the power saving page, which is given Switch as its callback, or from the countdown running out,
 * which asks the server first. Both ways end in Switch, which redraws and then raises Switched.
 */
namespace Tideward.Features.Harbour;

/// <summary>The ways from the base to its lists: rooms, crew, blueprints, and saving power.</summary>
public sealed class BaseMenu : Component
{
    private const int OnText = 10013209, OffText = 10013211, LeftText = 10013212, HoursText = 10011031;

    [Part] public Button btnStationInfo = null!, btnGirlsInfo = null!, btnDevelop = null!, btnLowPowerMode = null!;
    [Part("btnLowPowerMode/Text")] private Label caption = null!;
    [Part("btnLowPowerMode/left")] private BaseCarTimeCount left = null!;
    [Part("btnLowPowerMode/share")] private Meter share = null!;

    /// <summary>The power saving has begun or ended.</summary>
    public event Action? Switched;

    public void Refresh()
    {
        var saving = DataCenter.Data.MCVData?.LowCostInfo;
        caption.TextId = BaseCarManager.IsSavingPower ? OnText : OffText;
        share.Node.Active = BaseCarManager.IsSavingPower;
        if (BaseCarManager.IsSavingPower)
        {
            // The return below matters: the text for the idle state would otherwise be written
            // over the countdown that was just started.
            left.StartCountDown(BaseCarManager.SavingLeft(saving!), () => Run(Ask()));
            return;
        }

        var hours = BaseCarManager.SavingHoursLeft(saving);
        left.SetStaticText($"{DataTools.GetLanguageString(LeftText)}{hours}{DataTools.GetLanguageString(HoursText)}");
    }

    protected override void OnCreate()
    {
        btnStationInfo.OnClick = _ => OLUIPage.ShowPage<BaseCarRoomsInfoPage>();
        btnGirlsInfo.OnClick = _ => OLUIPage.ShowPage<BaseCarGirlsInfoPage>();
        btnDevelop.OnClick = _ => OLUIPage.ShowPage<BaseCarDevelopPage>();
        btnLowPowerMode.OnClick = _ => OLUIPage.ShowPage<BaseCarLowEnergyPage>(new Action(Switch));
    }

    protected override void OnEnable() => Refresh();

    protected override void OnStep() => share.Value = BaseCarManager.ShareOfSavingLeft;

    private void Switch()
    {
        // The menu is redrawn before listeners hear of the change.
        Refresh();
        Switched?.Invoke();
    }

    private IEnumerator<Wait> Ask()
    {
        var request = ServerManager.GetMCVInfo();
        yield return request;
        // Only a successful answer counts as a switch; after a failure the menu stays as it was
        // until the next Refresh.
        if (request.IsSuccess())
            Switch();
    }
}
