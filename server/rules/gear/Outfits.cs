namespace Tideward.Server;

/// <summary>The outfits of pilots, and the pictures that come with them.</summary>
internal static class Outfits
{
    public static void Unlock(Player player, int skinId)
    {
        var pilot = player.All<ProtoGirl>().Require(Refusal.UnlessRow<GirlSkinData>(skinId).GirlId);
        Refusal.If(pilot.Skins.Contains(skinId), ErrorCode.ItemNotUse);
        pilot.Skins.Add(skinId);
    }

    /// <summary>
    /// A picture of a pilot needs the pilot. A picture of an outfit also needs the outfit, unless that comes with it.
    /// </summary>
    public static void UnlockBackground(Player player, int backgroundId, bool withSkin)
    {
        var row = Refusal.UnlessRow<BackGroundData>(backgroundId);
        Refusal.If(player.All<ProtoCG>().Find(row.ID) is not null, ErrorCode.ItemNotUse);
        var pilot = row.GirlID == 0 ? null : player.All<ProtoGirl>().Require(row.GirlID);
        if (withSkin)
            Unlock(player, row.CgGirlSkinID);
        else
            Refusal.If(row.CgGirlSkinID != 0 && pilot?.Skins.Contains(row.CgGirlSkinID) == false, ErrorCode.NotSkin);
        player.All<ProtoCG>().Add(new() { Id = row.ID, CreateTime = player.Now.Milliseconds });
    }
}
