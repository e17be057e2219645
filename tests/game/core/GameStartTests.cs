/*
 * Checks the life of the root Game object and the services around it: creation and loss of the
 * single instance, settings across a restart, callbacks, background rest, memory warnings and
 * logs. Many tests change static state such as Device, App or LocalStorage and then call Restart
 * or Frames to let the game react. What is static can outlast a test, so some of them put back
 * what they changed.
 */
using Tideward.Map;

namespace Tideward.Tests;

public sealed class GameStartTests : GameTest
{
    [Fact]
    public void There_is_one_root_and_a_new_one_after_it_is_destroyed()
    {
        var first = Game.instance;
        // While one Game lives, a second removes itself but leaves the node it was put on.
        var second = new Node("Other").Add<Game>();
        Assert.True(second.IsGone && !second.Node.IsGone);
        Assert.Same(first.messageCenter, Game.FindComponent<MessageCenter>(GameObjectName.MessageCenter));

        // What goes with the game, or after it, needs no other one for its end.
        var map = Game.Load<Template>("NavScene")!.Spawn<NavController>();
        first.Node.Destroy();
        map.Node.Destroy();
        Game.OnUpdate -= Game.ClearTimeScale;
        Frames();
        // Reading Game.instance would create a game, so current is what shows that the clean-up
        // has not brought one back.
        Assert.Null(Game.current);

        Assert.NotSame(first, Game.instance);
        Frames(2);
        Assert.Same(Game.instance.Node, Game.Find(GameObjectName.GameCenter));
        Assert.DoesNotContain("10010047", LanguageTools.GetTextByID(10010047));
    }

    [Theory]
    [InlineData(2048, true)]
    [InlineData(2047, false)]
    public void Only_the_first_run_decides_on_preloading(int megabytes, bool preloads)
    {
        var memory = Device.MemoryMegabytes;
        World.Reset();
        // Without stored settings the next Restart counts as a first run. The memory is then
        // turned to the other side of the 2048 limit, so a second decision would flip the result.
        DiskQueue.Delete(LocalStorage.jsonPath);
        Device.MemoryMegabytes = megabytes;
        Restart();
        Device.MemoryMegabytes = preloads ? 1 : 9999;
        Restart();
        Device.MemoryMegabytes = memory;

        Assert.Equal(preloads, LocalStorage.preLoad);
    }

    [Fact]
    public void Stored_settings_reach_the_engine()
    {
        LocalStorage.vSyncCount = 1;
        LocalStorage.light = 2;
        LocalStorage.allEffect = false;
        // The settings are flushed first so that the restarted game begins with the stored values.
        LocalStorage.Flush();
        Restart();
        LocalStorage.light = 3;
        Game.RefreshLightQuality();

        // A vSyncCount of 1 halves the usual 60 frames to 30, and frameTime follows as 1/30.
        Assert.Equal((30, 1 / 30f, false), (App.TargetFrameRate, Game.frameTime, ScreenVolume.Allowed));
        Assert.Equal((false, false, false),
            (CustomBloom.staticEnabled, ReflectCamera.staticEnabled, LocalStorage.Shows(LocalStorage.warp)));
        Assert.True(ShaderValues.Global.HasKeyword("ENABLE_NORMAL_NONE"));
        Assert.False(ShaderValues.Global.HasKeyword("ENABLE_NORMAL_LOW"));
    }

    [Fact]
    public void A_failing_callback_does_not_stop_the_frame()
    {
        var calls = 0;
        // The failing callback is added first, so the two counts, one from OnUpdate and one from
        // the dispatcher, show that what comes after it still runs.
        Game.OnUpdate += () => throw new InvalidOperationException("broken");
        Game.OnUpdate += () => calls++;
        Game.instance.eventDispatcher.AddListener(GameEvent.UPDATE, () => calls++);
        Frames();

        Assert.Equal(2, calls);
        Assert.Contains("broken", Assert.Single(TakeErrors()));
    }

    [Theory]
    [InlineData(30, true, 0)]
    [InlineData(31, true, 1)]
    [InlineData(31, false, 0)]
    public void A_long_absence_asks_for_a_new_login(int minutes, bool tablesLoaded, int alerts)
    {
        if (tablesLoaded)
            TestContent.LoadTables();
        // The limit is in minutes and server time in milliseconds. Exactly 30 minutes is still
        // allowed, 31 raises one alert, and without loaded tables there is none.
        Game.ConfigData.backgroundTimeoutLimit = 30;
        DataCenter.Data.SetServerTime(new ProtoPang { ServerTime = 0 });
        App.SendToBackground();
        var rateMeanwhile = App.TargetFrameRate;
        DataCenter.Data.SetServerTime(new ProtoPang { ServerTime = minutes * 60_000 });
        App.BringBack();

        Assert.Equal((1, 60, alerts), (rateMeanwhile, App.TargetFrameRate, Game.instance.alertQueue.Count));
    }

    [Fact]
    public void A_minimised_game_rests_only_when_nothing_is_under_way()
    {
        // Locked input counts as something under way, so the frame rate stays at 60 until the lock
        // is disposed, and then falls to 1.
        using (OLUIRoot.LockInput())
        {
            App.SendToBackground();
            Frames();
            Assert.Equal(60, App.TargetFrameRate);
        }

        Frames();
        Assert.Equal(1, App.TargetFrameRate);
    }

    [Fact]
    public void A_pilot_speaks_only_the_lines_of_her_skin()
    {
        TestContent.LoadTables();

        Assert.True(Game.TryPlayVoice(12, (int)VoiceInner._productionteam));
        Assert.False(Game.TryPlayVoice(12, 999));
    }

    [Fact]
    public void Short_memory_is_reported_once_until_it_has_recovered()
    {
        var (reports, isShort) = (0, false);
        var watch = new MemoryWatch(() => isShort);
        void Count() => reports++;
        App.LowMemory += Count;

        // Only a change from enough to short is reported: the second and the fifth state, not the
        // repeated true in between. That makes two.
        foreach (var state in new[] { false, true, true, false, true })
        {
            isShort = state;
            GC.Collect(0);
            watch.Check();
        }

        App.LowMemory -= Count;
        Assert.Equal(2, reports);
    }

    [Fact]
    public void An_idle_frame_allocates_nothing()
    {
        // A first run lets one-time allocations happen before the measured one.
        Seconds(2);
        AssertNoAllocation(() => Seconds(2));
    }

    [Fact]
    public void Log_categories_are_filtered_apart_and_copied_to_the_file()
    {
        var logs = GameLogManager.Instance;
        logs.SaveLogToLocal = true;
        TakeErrors();
        // Warning is the general limit and UI alone is opened down to Info. So the plain UI line
        // passes, while the battle logger needs a warning to get through.
        logs.FilterLogType = LogLevel.Warning;
        logs.SetLogType(GameLogType.UI, LogLevel.Info);

        Log.Info("dropped");
        Game.battleLogger.Info("dropped");
        Game.UILogger.Info("plain");
        Game.battleLogger.Warn("warned");
        Frames();

        // Indented lines are left out, so that only the head line of each entry is compared.
        var lines = File.ReadAllLines(Const.dataPath + "GameLog.txt").Where(line => !line.StartsWith(' '));
        Assert.Equal(["1 Info:plain", "2 Warning:warned"], lines);
    }
}
