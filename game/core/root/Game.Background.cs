namespace Tideward.Core;

// What happens while the window is hidden, and when memory runs short.
public sealed partial class Game
{
    private const int AwayTooLongText = 10014122;

    private DateTime lostFocusTime;

    /// <summary>What the player has begun before she turned away goes on as if she watched.</summary>
    private static bool IsUnderWay => !Pointer.Enabled || HttpCall.InFlight > 0 || OLUIPage.waitLoadPageNames.Count > 0
        || (DatasManager.startLoad && !DatasManager.isInit)
        || (ServerManager.loginState != LoginState.None && ServerManager.fakeLoginProgress < 1);

    protected override void OnEnable()
    {
        App.WentToBackground += Rest;
        App.Returned += Wake;
        App.LowMemory += LowMemory;
        App.LostTime += AskForTime;
        App.Quitting += KeepWindowPlace;
    }

    protected override void OnDisable()
    {
        App.WentToBackground -= Rest;
        App.Returned -= Wake;
        App.LowMemory -= LowMemory;
        App.LostTime -= AskForTime;
        App.Quitting -= KeepWindowPlace;
    }

    /// <summary>Only the server says what time it is. Until then the game would go on in yesterday.</summary>
    private static void AskForTime()
    {
        if (ServerManager.IsPlaying)
            ServerManager.Ping();
    }

    private void LowMemory()
    {
        Engine.Scenes.Log.Info($"[{Device.Clock.GetLocalNow():t}]LowMemory");
        resourceManager.resourceCache.ClearHalf();
    }

    private void Rest()
    {
        resourceManager.resourceCache.Clear();
        lostFocusTime = DataCenter.Data.UTCServerTime;
        Doze();
    }

    /// <summary>Nobody sees a minimised game, which turns once a second as soon as nothing is under way.</summary>
    private static void Doze()
    {
        if (App.InBackground)
            App.TargetFrameRate = IsUnderWay ? Const.TARGET_FRAME_RATE : 1;
    }

    private void Wake()
    {
        RefreshFrameRate();
        var away = DataCenter.Data.UTCServerTime - lostFocusTime;
        if (DatasManager.isInit && lostFocusTime != default && away.TotalMinutes > Game.ConfigData.backgroundTimeoutLimit)
            UGUITools.Tell(AwayTooLongText, ResetGame);
    }
}
