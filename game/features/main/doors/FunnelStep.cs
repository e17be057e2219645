namespace Tideward.Features.Main;

/// <summary>
/// A step of a new player's road. It is taken at the first step of that guide group, or when the last step reported lies in the
/// range.
/// </summary>
public sealed record FunnelStep(string Name, int? Guide = null, int? From = null, int? To = null)
{
    public void Report()
    {
        var guide = GuideUI.instance?.cmd is { step: 1, group: { } group } ? group.id : -1;
        var last = LocalUserStorage.korFunnelID;
        if (Guide == guide || (last >= From && last <= To))
            ZEVavaDor.SendFunnel(Name, save: true);
    }
}
