using System.Net;
using Tideward.Server;

namespace Tideward.Tests;

/// <summary>A test with the real game and the real server in one thread: every request is answered by the next frame.</summary>
public abstract class OnlineTest : GameTest
{
    private readonly InProcessHost server;

    protected OnlineTest(bool skipTutorial = true) => server = InProcessHost.Attach(
        new(Path.Combine(Folders.Writable, "server"), ContentFolder.Packaged.Root)
        {
            Seed = 1,
            SkipTutorial = skipTutorial,
            Rehearsal = true,
        });

    protected static DataCenter_Data Model => DataCenter.Data;

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>Logs in without any page. Afterwards the tables are loaded and the player model is filled.</summary>
    protected void LogIn(string profile = "tester")
    {
        HaveTables();
        URLConfig.GetURL().SetWebServerURL(Ask<PlatRsp>(WebRoute.Gateway).web);
        var zones = Ask<ServerListRsp>(WebRoute.ServerList, new() { ["openid"] = profile });
        var play = Ask<PlayRsp>(WebRoute.WebLogin, new() { ["antid"] = $"{zones.antid}", ["authtoken"] = zones.authtoken });
        URLConfig.GetURL().SetGameServerURL(play.gs, play.talk);
        ServerManager.requestManager.ServerURL = play.gs[0];
        ServerManager.playerid = play.uid;
        ServerManager.userToken = play.token;
        ServerManager.tokenTimeOut = play.timeout;
        Do(ServerManager.GetDataByOperationCode(OperationCode.Login, waitLoading: false));
        ServerManager.IsPlaying = true;
    }

    /// <summary>Logs in at noon of a day on which a season runs, which the player has reached.</summary>
    protected void LogInOn(int month, int day)
    {
        LogIn();
        foreach (var season in DatasManager.Gets<ActivityListData>())
            season.ActivityOpenLimitType = 0;
        Calendar.Now = new(2030, month, day, 12, 0, 0, TimeSpan.FromHours(8));
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }

    /// <summary>Waits for the answer, which must carry this code.</summary>
    protected void Do(HttpManager.Operation operation, ErrorCode expected = ErrorCode.OK)
    {
        Until(() => operation.finish);
        Assert.Equal(expected, operation.response!.ErrorCode);
    }

    /// <summary>The server gives the player some of an item or a piece.</summary>
    protected void Give(int id, int count, WidgetQualityType quality = default) => Do(ServerManager.Request(
        new() { OpCode = OperationCode.Gm, I32_1 = id, I32_2 = count, I32_3 = (int)quality, Str_1 = "give" }));

    protected T Ask<T>(WebRoute route, Dictionary<string, string>? form = null) where T : class
    {
        T? answer = null;
        Loader.Load<T>(route, post: route != WebRoute.Gateway, form, record => answer = record);
        Until(() => answer is not null);
        return answer!;
    }

    /// <summary>Answers one question to the platform in the server's place, for as long as there is an answer.</summary>
    protected void Pretend(string question, Func<HTTPRsp?> answer) =>
        HttpCall.UseTransport(new Pretender(question, answer) { InnerHandler = server });

    /// <summary>Whatever goes to the routes that end so fails.</summary>
    protected void Break(string route) => HttpCall.UseTransport(new BrokenLine(route) { InnerHandler = server });

    /// <summary>The line is whole again.</summary>
    protected void Mend() => HttpCall.UseTransport(server);

    /// <summary>From now on the server answers only once this has its result.</summary>
    protected TaskCompletionSource HoldAnswers()
    {
        var patience = new TaskCompletionSource();
        HttpCall.UseTransport(new SlowLine(patience.Task) { InnerHandler = server });
        return patience;
    }

    protected void ReachTitle()
    {
        if (World.SceneName is null)
        {
            HaveTables();
            Game.OpenLoginScene();
        }

        Until(() => ServerManager.startGameEnable && DatasManager.isInit, seconds: 60);
        Frames();
    }

    /// <summary>Logs in from the title screen, without the home page.</summary>
    protected void EnterGame()
    {
        ReachTitle();
        ServerManager.selectServerID = ServerManager.serverListRsp!.last_zone;
        ServerManager.StartLoginCoroutine();
        Until(() => ServerManager.IsPlaying);
    }

    /// <summary>Plays from the title screen to the home page, giving a name where one is asked for.</summary>
    protected void GoToHomePage()
    {
        ReachTitle();
        InputFeed.Tap(Screen.Size / 2);
        Until(() => ScreenQuery.Find("nameField").Any() || MainPage.isLoaded, seconds: 60);
        if (!MainPage.isLoaded)
        {
            World.Find("nameField")!.Get<TextField>()!.Text = "小海";
            World.Find("btn_name")!.Get<Button>()!.Press();
        }

        Until(() => MainPage.isLoaded);
        Seconds(1);
    }

    /// <summary>Otherwise server or title would read them anew for each test, which takes longer than many a test.</summary>
    private static void HaveTables()
    {
        if (!DatasManager.isInit)
            TestContent.LoadTables();
    }

    /// <summary>A peer that the answer names on this machine is reached over the network.</summary>
    private sealed class Pretender(string question, Func<HTTPRsp?> answer) : DelegatingHandler
    {
        private static readonly HttpMessageInvoker Network = new(new SocketsHttpHandler { UseProxy = false });

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            if (request.RequestUri!.Query.StartsWith($"?q={question}") && answer() is { } record)
                return Task.FromResult(new HttpResponseMessage { Content = new StringContent(JSONUtils.Encode(record)) });
            return request.RequestUri.IsLoopback ? Network.SendAsync(request, token) : base.SendAsync(request, token);
        }
    }

    private sealed class BrokenLine(string route) : DelegatingHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token) =>
            request.RequestUri!.AbsolutePath.EndsWith(route, StringComparison.Ordinal)
                ? Task.FromResult(new HttpResponseMessage(HttpStatusCode.ServiceUnavailable))
                : base.SendAsync(request, token);
    }

    private sealed class SlowLine(Task wait) : DelegatingHandler
    {
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            await wait;
            return await base.SendAsync(request, token);
        }
    }
}
