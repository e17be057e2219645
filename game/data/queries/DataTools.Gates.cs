namespace Tideward.Data;

public static partial class DataTools
{
    /// <summary>Whether the feature with these remarks is open to the player. One that has no row always is.</summary>
    public static bool CheckButtonOpen(string btnTypeStr) =>
        DatasManager.isInit
        && (!DatasManager.DataUtils.openFunctionDataCache.TryGetValue(btnTypeStr, out var row) || CheckButtonOpen(row));

    public static bool CheckButtonOpen(OpenFunctionData Ofdata) => throw new NotImplementedException("feature gates");

    public static void ShowButtonLockAlert(string btnTypeStr) => throw new NotImplementedException("the alert of a locked feature");
}
