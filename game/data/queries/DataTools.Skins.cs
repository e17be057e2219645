namespace Tideward.Data;

// The skins of pilots.
public static partial class DataTools
{
    /// <summary>The skin that the player's pilot wears; for a pilot who is not the player's, her first one.</summary>
    public static GirlSkinData? GetGirlSkinDataByGrilId(int girlId)
    {
        var skinId = DataCenter.Data.Girls.GetValueOrDefault(girlId)?.CurrentSKinId
            ?? DatasManager.Get<GirlData>(girlId)?.BasicSkin;
        return skinId is { } id ? DatasManager.Get<GirlSkinData>(id) : null;
    }
}
