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
            || !TalentTools.IsReady(pilot, talent) || price.Exists(cost => player.CountOf(cost.Id) < cost.Count))
            return false;

        player.Pay(price);
        if (isFull)
            pilot.TalentID.Clear();
        pilot.TalentLayer = layer;
        pilot.TalentID.Add(talent);
        return true;
    }
}
