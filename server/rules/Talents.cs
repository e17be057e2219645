namespace Tideward.Server;

/// <summary>
/// A pilot gains her talents layer by layer, ten in each. Her record lists those of the layer that she is on; a full one stays
/// listed until the first of the next.
/// </summary>
internal static class Talents
{
    public static bool TryGain(Player player, ProtoGirl pilot, int talent)
    {
        var isFull = pilot.TalentID.Count == TalentRewardData.PerLayer;
        var layer = Math.Max(1, pilot.TalentLayer) + (isFull ? 1 : 0);
        var price = Prices.Talent(talent, pilot.Id).ToList();
        if (Refusal.UnlessRow<TalentRewardData>(talent).LayerNum != layer || DataTools.JugeTalentActive(pilot, talent)
            || layer > Refusal.UnlessRow<TalentSpecialData>(pilot.Id).TalentOpen
            || !IsReady(pilot, talent) || price.Exists(cost => player.CountOf(cost.Id) < cost.Count))
            return false;

        player.Pay(price);
        if (isFull)
            pilot.TalentID.Clear();
        pilot.TalentLayer = layer;
        pilot.TalentID.Add(talent);
        return true;
    }

    private static bool IsReady(ProtoGirl pilot, int talent)
    {
        const int Stars = 0, Level = 1, Fondness = 2;
        return Refusal.UnlessRow<TalentUnlockData>(talent).TalentUnlock.Chunk(2).All(condition => condition[0] switch
        {
            Stars => pilot.StarLevel >= condition[1],
            Level => pilot.Level >= condition[1],
            Fondness => pilot.GoodwillLevel >= condition[1],
            _ => false,
        });
    }
}
