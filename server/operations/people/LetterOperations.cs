namespace Tideward.Server;

/// <summary>Taking the goods out of letters.</summary>
[Operations]
internal static class LetterOperations
{
    /// <summary>One letter or all. Goods that do not fit into the bag stay in their letter.</summary>
    public static void ReadMail(Player player, RequestOperation request)
    {
        player.Send<ProtoViewItem>();
        var letters = request.Bool_1 ? player.All<ProtoMail>().ToList() : [player.All<ProtoMail>().Require(request.Str_1)];
        var opened = letters.Count(letter => Letters.Open(player, letter));
        Refusal.If(letters.Count > 0 && opened == 0, ErrorCode.PackageNotEnough);
    }
}
