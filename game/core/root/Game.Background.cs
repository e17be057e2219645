namespace Tideward.Core;

// What happens while the window is hidden, and when memory runs short.
public sealed partial class Game
{
    private const int AwayTooLongText = 10014122;

    private DateTime lostFocusTime;

    protected override void OnEnable()
    {
        App.WentToBackground += Rest;
        App.Returned += Wake;
        App.LowMemory += LowMemory;
        App.Quitting += KeepWindowPlace;
    }

    protected override void OnDisable()
    {
        App.WentToBackground -= Rest;
        App.Returned -= Wake;
        App.LowMemory -= LowMemory;
        App.Quitting -= KeepWindowPlace;
    }

    private void LowMemory()
    {
        Engine.Scenes.Log.Info($"[{Device.Clock.GetLocalNow():t}]LowMemory");
        resourceManager.resourceCache.ClearHalf();
    }

    private void Rest()
    {
        resourceManager.resourceCache.Clear();
        App.TargetFrameRate = 1;
        lostFocusTime = DataCenter.Data.UTCServerTime;
    }

    private void Wake()
    {
        RefreshFrameRate();
        var away = DataCenter.Data.UTCServerTime - lostFocusTime;
        if (DatasManager.isInit && lostFocusTime != default && away.TotalMinutes > Game.ConfigData.backgroundTimeoutLimit)
            UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(AwayTooLongText), okEvent: _ => ResetGame(), queue: true);
    }
}
