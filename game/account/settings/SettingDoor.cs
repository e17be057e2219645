/*
 * Opens the settings page from the button of type Setting.
 */
namespace Tideward.Account;

public sealed class SettingDoor() : Door(ButtonOpenType.Setting)
{
    public override void Open() => OLUIPage.ShowPage<SettingPage>();
}
