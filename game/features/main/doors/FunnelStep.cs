namespace Tideward.Features.Main;

/// <summary>
/// A step of a new player's road. It is taken at one step of that guide group, the first unless told, or when the last step
/// reported lies in the range.
/// </summary>
public sealed record FunnelStep(string Name, int? Guide = null, int? From = null, int? To = null, int Step = 1)
{
    public void Report()
    {
        var guide = GuideUI.instance?.cmd is { group: { } group } shown && shown.step == Step ? group.id : -1;
        var last = LocalUserStorage.korFunnelID;
        if (Guide == guide || (last >= From && last <= To))
            ZEVavaDor.SendFunnel(Name, save: true);
    }
}
