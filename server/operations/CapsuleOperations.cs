/*
 * Finds the player's machine through Capsules.Of by the kind in Byte_1, then sends it back or has
 * Capsules.Draw work it with Bool_1.
 */
namespace Tideward.Server;

/// <summary>The capsule machines of the seasons, by their kind.</summary>
[Operations]
internal static class CapsuleOperations
{
    public static void GetCurGacyaInfo(Player player, RequestOperation request) =>
        player.Send(Capsules.Of(player, (BikiniGacyaType)request.Byte_1));

    public static void GacyaRaffleAction(Player player, RequestOperation request) =>
        Capsules.Draw(player, Capsules.Of(player, (BikiniGacyaType)request.Byte_1), request.Bool_1);
}
