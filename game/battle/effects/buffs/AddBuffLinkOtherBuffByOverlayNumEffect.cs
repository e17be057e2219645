namespace Tideward.Battles.Effects;

/// <summary>
/// Adds a buff, and others once it has enough layers. Parameters: the buff, then pairs of layers and a further buff.
/// </summary>
public sealed class AddBuffLinkOtherBuffByOverlayNumEffect : OneShotEffect
{
    protected override void OnCast()
    {
        if (Params.Count % 2 == 0)
            Log.Error("buff层数和buffID必须成对出现");
        var layers = AddBuff(IntParam(0))?.OverlayNumber ?? 0;
        for (var i = 1; i + 1 < Params.Count; i += 2)
        {
            if (layers >= IntParam(i) && TargetUnit.buffManager.GetBuffByID(IntParam(i + 1)) is null)
                AddBuff(IntParam(i + 1));
        }

        CallOnCastSucces();
    }
}
