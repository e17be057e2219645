/*
 * Turns gold and materials into one random piece of gear and then makes that refit rest. The ends
 * of the rests are kept in DevelopCoolDown under the refit's id, so each refit rests on its own.
 * SuitDevelopExecute writes the end and SuitDevelopAccelerate moves it to the present for
 * diamonds. Both ask Offered first, so neither works outside the opening time.
 */
namespace Tideward.Server;

/// <summary>The workshop makes new gear out of old, and then has to rest.</summary>
[Operations]
internal static class RefitOperations
{
    public static void SuitDevelopExecute(Player player, RequestOperation request)
    {
        var (refit, rests) = (Offered(player, request.I32_1), player.Only<ProtoSuitDevelop>().DevelopCoolDown);
        // A refit that has no entry yet counts as 0 and is ready.
        Refusal.If(rests.GetValueOrDefault(refit.ID) > player.Now.Milliseconds, ErrorCode.TimeNotOver);
        Refusal.If(player.FreeBagPlaces() < 1, ErrorCode.PackageNotEnough);
        player.Pay([new(ItemIds.Gold, refit.RecruitMoney), .. Goods.In(refit.RecruitNeed)], buyShortfall: true);
        rests[refit.ID] = (player.Now + TimeSpan.FromSeconds(refit.RecruitCoolDown)).Milliseconds;

        var results = DatasManager.Gets<SuitDevelopLibraryData>().Where(result => result.RandomLibraryID == refit.NormalRandom);
        // Each matching row has the weight 1, so the rows are equally likely. Draw gives null when
        // there are none, which is reported as an error in the configuration.
        var made = player.Dice.Draw(results, _ => 1) ?? throw new Refusal(ErrorCode.ConfigError);
        // The quality is picked by its place in the row's list, so a quality listed twice takes up
        // two of the places.
        var quality = (WidgetQualityType)made.WidgetQualityType[player.Dice.Next(made.WidgetQualityType.Length)];
        player.Receive(new(made.StuffID, 1), player.Profile.Level, quality);
        player.Count(Deed.PieceBuilt, what: made.StuffID);
    }

    /// <summary>Every step of the rest that has begun must be paid.</summary>
    public static void SuitDevelopAccelerate(Player player, RequestOperation request)
    {
        var (refit, rests) = (Offered(player, request.I32_1), player.Only<ProtoSuitDevelop>().DevelopCoolDown);
        var left = rests.GetValueOrDefault(refit.ID) - player.Now.Milliseconds;
        Refusal.If(left <= 0, ErrorCode.NotNeedQuick);
        // Dividing by 1000.0 keeps the fraction that Ceiling needs. With 61000 milliseconds left
        // and a step of 60 seconds, 1.02 becomes 2 steps, and at 5 diamonds a step the price is
        // 10.
        var steps = (int)Math.Ceiling(left / 1000.0 / refit.AccelerateDiamond[0]);
        player.Pay(Goods.Diamonds(steps * refit.AccelerateDiamond[1]));
        // An end equal to the present moment passes the test in SuitDevelopExecute, so the refit
        // can be used again at once.
        rests[refit.ID] = player.Now.Milliseconds;
    }

    private static SuitDevelopData Offered(Player player, int id)
    {
        var refit = Refusal.UnlessRow<SuitDevelopData>(id);
        // Two conditions must hold: the group is switched on, and the present falls within the
        // opening time shared by the refits.
        var isOpen = Refusal.UnlessRow<SuitDevelopGroupData>(refit.GroupId).IsOpen > 0;
        Refusal.If(
            !isOpen || !Timestamps.IsOnOffer(player.Now.Utc, Settings.RefitsOpen, Settings.RefitsClose), ErrorCode.NotInActivityTime);
        return refit;
    }
}
