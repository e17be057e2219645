namespace Tideward.UI;

/// <summary>Tells the player what opens a feature that is still closed.</summary>
public static class LockAlerts
{
    extension(DataTools)
    {
        public static void ShowButtonLockAlert(string btnTypeStr) => UGUITools.Tell(DataTools.ShowButtonLockAlertStr(btnTypeStr));

        /// <summary>True when the feature is open. If not, the button shows why.</summary>
        public static bool ShowButtonLockAlert(Button btn, ButtonOpenType btnType)
        {
            if (DataTools.CheckButtonOpen(btnType))
                return true;
            btn.OnClick = _ => DataTools.ShowButtonLockAlert(DataTools.GetButtonOpenTypeString(btnType));
            return false;
        }
    }
}
