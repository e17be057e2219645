namespace Tideward.Features.Building;

/// <summary>What a player is told when her bag for equipment is full.</summary>
public static class FullBag
{
    extension(DataTools)
    {
        /// <summary>Offers the ways out, of which a larger bag is one for as long as it can grow.</summary>
        public static void ShowBackPackLimitAlert(string message)
        {
            if (DataTools.GetBackPackMaxVolume() < DataTools.GetSystemId("WidgetBagMaxOpenContent"))
                OLUIPage.ShowPage<WidgetResolveTipAlertPage>(message);
            else
                UGUITools.Ask(message, () => DevelopDoor.OpenAt(RecruitWidgetUI.DismantleTab));
        }
    }
}
