namespace Tideward.Server;

/// <summary>Taking out what letters bring.</summary>
[Operations]
internal static class LetterOperations
{
    /// <summary>One letter or all. What does not fit into the bag stays in its letter.</summary>
    public static void ReadMail(Player player, RequestOperation request)
    {
        player.Send<ProtoViewItem>();
        var letters = request.Bool_1 ? player.All<ProtoMail>().ToList() : [player.All<ProtoMail>().Require(request.Str_1)];
        var opened = letters.Count(letter => Letters.Open(player, letter));
        Refusal.If(letters.Count > 0 && opened == 0, ErrorCode.PackageNotEnough);
    }
}
