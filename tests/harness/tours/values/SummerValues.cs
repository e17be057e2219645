/*
 * Reads the volleyball game from its open page, and the opponent and the capsules left from the
 * player's data, which needs no page.
 */
using Tideward.Features.Summer;
using static Tideward.Features.Summer.SummerActivityVolleyball;

namespace Tideward.Harness.Tours;

internal sealed class SummerValues : TourValues
{
    /// <summary>
    /// The press is null in any other state or with the page closed. A ring filled to 0.25 reads as
    /// 25.
    /// </summary>
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        // Which press the serve waits for, and how far the strength has run, in percent.
        ["volley.press"] = () => Volley?.state switch { gameState.TossWait => 1, gameState.HitWait => 2, _ => null },
        ["volley.power"] = () => Volley?.Ring.FillAmount * 100,
        ["volley.opponent"] = () => DataCenter.Data.protoBeachVolleyball?.CurActiveID,
        ["capsules.left"] = () => DataCenter.Data.protoGacyaDic.GetValueOrDefault(BikiniGacyaType.Swimsuit2020)?.LeftNum,
    };

    private static SummerActivityVolleyball? Volley => OLUIPage.GetUIPage<SummerVolleyBallPage>()?.ui;
}
