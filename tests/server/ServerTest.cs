using Tideward.Engine.Platform;

namespace Tideward.Tests;

/// <summary>A fresh server with a clock that the test turns, and a player who has logged in to it.</summary>
public abstract class ServerTest : IDisposable
{
    protected const int Gold = 1001;
    protected const int Diamonds = 1003;
    protected const int Mio = 12;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("server");
    private readonly TurnedClock clock = new();
    private InProcessHost host;

    /// <param name="tables">Take the place of the game's own tables of these kinds.</param>
    protected ServerTest(params Array[] tables)
    {
        Device.Clock = clock;
        TestContent.LoadTables();
        DatasManager.ReceiveFromBaseDatas(tables);
        DatasManager.BeforeLoadStaticData();
        host = new(Options);
        Client = NewClient("tester");
        Client.LogIn();
    }

    protected WireClient Client { get; }

    protected ProtoPlayer Profile => Client.Profile;

    protected virtual ServerOptions Options => new(folder.FullName, ContentFolder.Packaged.Root) { Seed = 1 };

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }

    protected WireClient NewClient(string profile) => new(new(new Relay(() => host)), () => host.Gateway, profile);

    protected void RestartServer()
    {
        host.Dispose();
        host = new(Options);
    }

    /// <summary>The client hears of the change by a ping. After a long time she says at the title that the date is right.</summary>
    protected void Pass(TimeSpan time)
    {
        Turn(time);
        if (Try(OperationCode.Ping) == ErrorCode.DoubtfulDate)
            Client.LogIn();
    }

    /// <summary>Sets the machine's clock, which nobody has noticed yet.</summary>
    protected void Turn(TimeSpan time) => clock.Now += time;

    protected int CountOf(int item) => Client.Find<ProtoItem>(item)?.Num ?? 0;

    protected ErrorCode Try(OperationCode code, int first = 0, int second = 0, string? text = null) =>
        Client.Do(new() { OpCode = code, I32_1 = first, I32_2 = second, Str_1 = text }).ErrorCode;

    protected void Do(OperationCode code, int first = 0, int second = 0, string? text = null) =>
        Assert.Equal(ErrorCode.OK, Try(code, first, second, text));

    private sealed class Relay(Func<HttpMessageHandler> target) : HttpMessageHandler
    {
        protected override HttpResponseMessage Send(HttpRequestMessage request, CancellationToken cancel) =>
            new HttpMessageInvoker(target()).Send(request, cancel);

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel) =>
            Task.FromResult(Send(request, cancel));
    }
}
