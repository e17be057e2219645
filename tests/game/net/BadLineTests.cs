/*
 * Exercises the request queue behind ServerManager, the platform Loader and the small download
 * helpers by swapping the transport under HttpCall for a Peer. A test sets Peer.Answer or
 * Peer.Refusal, issues requests, lets time pass with Seconds or Until, then inspects Peer.Asked,
 * the labels on screen or the request objects. Transport, addresses and queue are reached through
 * static members, so the constructor prepares them before a test sends anything and Dispose
 * withdraws the peer.
 */
using System.Net;

namespace Tideward.Tests;

/// <summary>The request queue and the platform loader against a peer that fails in the ways a test tells it to.</summary>
public sealed class BadLineTests : GameTest
{
    private readonly Peer peer = new();

    public BadLineTests()
    {
        TestContent.LoadTables();
        HttpCall.UseTransport(peer);
        URLConfig.Gateway = "http://gate/";
        // Both game routes already carry a query, which is why the expected addresses below
        // continue with "&op=".
        URLConfig.GetURL().SetGameServerURL(["http://a/?r=0", "http://b/?r=0"], ["http://chat/"]);
        ServerManager.requestManager.ServerURL = URLConfig.GetURL().GetGameServerURL();
    }

    /// <summary>
    /// Labels are joined by line breaks, so a searched text without one must lie within a single
    /// label.
    /// </summary>
    private static string Screen => string.Join('\n', ScreenQuery.Graphics().OfType<Label>().Select(label => label.PlainText));

    public override void Dispose()
    {
        // HttpCall holds the transport statically; withdrawing it here keeps this peer out of
        // whatever runs next.
        HttpCall.UseTransport(null);
        base.Dispose();
    }

    /// <summary>
    /// The second argument of Range is a count, so the codes run from -1 to 131.
    /// </summary>
    [Fact]
    public void Every_refusal_of_the_platform_can_be_read() =>
        Assert.All(Enumerable.Range(-1, 133), code => Assert.DoesNotContain("文本", WebCodeHandle.ReceviceDec(code)));

    [Fact]
    public void A_request_is_repeated_unchanged_then_moves_to_the_next_route_and_those_behind_it_wait()
    {
        // Host a refuses with the default 503 and host b answers, so success can only come by
        // changing route.
        peer.Answer = url => url.Host == "a" ? null : Answer(ErrorCode.OK);
        var first = ServerManager.ExitStage();
        var second = ServerManager.FreeSign();

        Seconds(4.9f);
        // Distinct folds equal pairs of address and body into one. A single entry therefore proves
        // that the repeats were identical, and also that FreeSign has not been sent yet.
        Assert.Equal([("http://a/?r=0&op=ExitStage", peer.Asked[0].Body)], peer.Asked.Distinct());
        Until(() => second.finish, seconds: 1);

        Assert.True(first.IsSuccess());
        // Counted from the end, because the number of repeats on host a is left open. The body
        // that reached b must equal the very first one sent to a.
        Assert.Equal(("http://b/?r=0&op=ExitStage", peer.Asked[0].Body), peer.Asked[^2]);
        Assert.Equal(("http://b/?r=0&op=FreeSign", 2), (peer.Asked[^1].Url, second.request.MsgId));
    }

    /// <summary>
    /// Both bodies arrive with status 200, since the peer refuses only on null; an empty array
    /// still counts as an answer.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0xFF }, "10005")]
    [InlineData(new byte[] { }, "10005")]
    public void An_answer_that_cannot_be_read_drops_the_queue_and_the_player_is_told(byte[] body, string title)
    {
        peer.Answer = _ => body;
        var first = ServerManager.ExitStage();
        var second = ServerManager.FreeSign();

        Seconds(11);

        // The second request was never answered on its own account, yet it must not finish either.
        Assert.False(first.finish || second.finish);
        Assert.Contains(title, Screen);
    }

    /// <summary>
    /// A refusal without text brings up the game's general message, while one with text has that
    /// text shown.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.ServiceUnavailable, "", "連不上伺服器")]
    [InlineData(HttpStatusCode.InsufficientStorage, "磁碟滿了", "磁碟滿了")]
    public void What_is_not_answered_waits_until_the_player_tries_again(HttpStatusCode status, string reason, string told)
    {
        peer.Refusal = (status, reason);
        ServerManager.ExitStage();
        var win = ServerManager.BattleEnd(true, 7, []);

        Seconds(11);
        Assert.Contains(told, Screen);
        // The upper bound catches a loop that would flood the peer during the eleven seconds.
        Assert.InRange(peer.Asked.Count, 1, 20);
        // Stepping back must not get rid of the message: it has to be on screen eleven seconds
        // later too.
        OLUIPage.GetLastPage()!.StepBack();
        Seconds(11);
        Assert.Contains(told, Screen);
        peer.Answer = _ => Answer(ErrorCode.OK);
        AnswerAlert("再試一次");
        // The win was queued behind ExitStage, so its finishing shows that the whole queue moves
        // again.
        Until(() => win.finish, seconds: 1);

        Assert.True(win.IsSuccess());
    }

    [Fact]
    public void A_keep_alive_without_an_answer_says_nothing_and_is_tried_again()
    {
        ServerManager.IsPlaying = true;
        ServerManager.tokenTimeOut = -1;
        ServerManager.Ping();
        Seconds(11);
        // Ping is not called again, so the clock can only be set if the unanswered ping is
        // repeated by itself.
        peer.Answer = _ => Answer(ErrorCode.OK, new ProtoPang { ServerTime = 5000 });
        Until(() => DataCenter.Data.IsServerTimeInit(), seconds: 5);

        Assert.False(OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)));
    }

    [Fact]
    public void Refusals_are_shown_one_after_the_other_but_for_the_order_that_is_not_there_yet()
    {
        // One code is taken per answer, in sending order. A repeated request would find the queue
        // empty and Dequeue would throw.
        Queue<ErrorCode> codes = new([(ErrorCode)9001, ErrorCode.OrderNotFound, (ErrorCode)9002]);
        peer.Answer = _ => Answer(codes.Dequeue());
        var failures = 0;
        for (var i = 0; i < 3; i++)
            ServerManager.FreeSign().failAction = _ => failures++;

        Seconds(1);
        Assert.Contains("9001", Screen);
        AnswerAlert("確定");
        Seconds(1);
        Assert.Contains("9002", Screen);
        AnswerAlert("確定");

        // All three requests run their failAction, though only 9001 and 9002 had an alert to
        // confirm.
        Assert.Equal((3, 0), (failures, DataCenter.errorQueue.Count));
    }

    [Fact]
    public void A_refusal_is_explained_in_words()
    {
        // The answer carries a code and no text, so the words on screen have to come from the
        // game's own tables.
        peer.Answer = _ => Answer(ErrorCode.DiamondNotEnough);
        ServerManager.BuyPersonalCopyDailyCount();

        Seconds(1);

        Assert.Contains("鹽晶不夠", Screen);
    }

    [Fact]
    public void A_token_refresh_that_fails_is_tried_again_with_the_next_ping()
    {
        var refreshes = 0;
        URLConfig.GetURL().SetWebServerURL(["http://web/"]);
        // The first refresh gets something that is not JSON, the second a valid token with an
        // additional field that must do no harm.
        peer.Answer = url => url.Host != "web" ? Answer(ErrorCode.OK, new ProtoPang())
            : ++refreshes == 1 ? [.. "<html>"u8]
            : [.. """{"token":"new","timeout":100,"more":1}"""u8];
        ServerManager.IsPlaying = true;
        ServerManager.tokenTimeOut = 0;

        ServerManager.Ping();
        Seconds(7);

        Assert.Contains("token更新失败", TakeErrors());
        // Exactly two refreshes: one failed, one succeeded, and none followed within the seven
        // seconds.
        Assert.Equal((2, "new"), (refreshes, ServerManager.userToken));
    }

    /// <summary>
    /// Both loads use the same route. The older one must stay silent altogether, so its answer and
    /// timeout callbacks both write "old", which would spoil the final comparison.
    /// </summary>
    [Fact]
    public void A_new_platform_request_drops_the_older_one_and_gives_up_after_the_last_gateway()
    {
        List<string> heard = [];
        Loader.Load<PlatRsp>(WebRoute.Gateway, false, null, _ => heard.Add("old"), onTimeout: () => heard.Add("old"));
        Loader.Load<PlatRsp>(WebRoute.Gateway, false, null, _ => heard.Add("answer"), onTimeout: () => heard.Add("late"));

        Seconds(14.5f);
        // Nothing may be reported after 14.5 seconds; by 16 the newer load must have given up,
        // once.
        Assert.Empty(heard);
        Seconds(1.5f);

        Assert.Equal(["late"], heard);
        Assert.Equal("http://gate/?q=gateway&v=1140000", peer.Asked[^1].Url);
        Assert.Contains("連不上伺服器", Screen);
    }

    [Fact]
    public void A_full_disk_at_the_login_is_not_put_down_to_the_line()
    {
        peer.Refusal = (HttpStatusCode.InsufficientStorage, "磁碟滿了");
        Loader.Load<PlatRsp>(WebRoute.Gateway, false, null, null);
        Seconds(1);

        Assert.Contains("磁碟滿了", Screen);
        Assert.DoesNotContain("線路", Screen);
    }

    [Fact]
    public void The_simple_helpers_give_what_came_and_say_when_nothing_did()
    {
        // The text starts with a byte order mark, which must be gone from the loaded string.
        peer.Answer = url => url.Host == "up" ? [.. "\uFEFF潮"u8] : null;
        Result<bool, string> text = new();
        Result<bool, byte[]> bytes = new();
        var downloads = new HttpHelper(Folders.Writable);

        // These loaders are coroutines that the game has to run; they report through the Result,
        // value1 for success and value2 for the content.
        Game.instance.Run(SDKUtils.LoadString("http://up/a", timestamp: true, text));
        Game.instance.Run(SDKUtils.LoadBytes("http://down/a", timestamp: false, bytes));
        HttpCall[] files = [downloads.AsyDownLoad("http://up/x/one.bin"), downloads.AsyDownLoad("http://down/x/two.bin")];
        Until(() => files.All(file => file.IsDone));

        Assert.Equal((true, "潮", false), (text.value1, text.value2, bytes.value1));
        // Fourteen digits are appended only where timestamp is true; this was the first request
        // issued.
        Assert.Matches(@"/a\?\d{14}$", peer.Asked[0].Url);
        // The failed download must leave no .bin file behind.
        Assert.Equal(["one.bin"], Directory.GetFiles(Folders.Writable, "*.bin").Select(Path.GetFileName));
        Assert.Null(Common.HttpUtil.Get("http://down/"));
        Assert.Single(TakeErrors());
    }

    /// <summary>
    /// Builds an answer the way the game reads it: the operation is encoded, compressed, wrapped in
    /// a pack marked IsGZip and encoded again. Without pangs the ProtoPang entry is an empty list.
    /// </summary>
    private static byte[] Answer(ErrorCode code, params List<ProtoBase> pangs)
    {
        var answer = new ResponseOperation { ErrorCode = code, ReturnCache = { [DataTypes.ProtoPang] = pangs } };
        return ProtoUtils.Encode(new ResponsePack(ProtoBufUtils.Compress(ProtoUtils.Encode(answer))) { IsGZip = true });
    }

    private sealed class Peer : HttpMessageHandler
    {
        /// <summary>Null fails the transfer.</summary>
        public Func<Uri, byte[]?> Answer { get; set; } = _ => null;

        public (HttpStatusCode Status, string Reason) Refusal { get; set; } = (HttpStatusCode.ServiceUnavailable, "");

        public List<(string Url, string Body)> Asked { get; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            var sent = request.Content is { } content ? await content.ReadAsByteArrayAsync(cancel) : [];
            // Hex text lets bodies be compared by value; byte arrays inside a tuple would compare
            // by reference.
            Asked.Add(($"{request.RequestUri}", Convert.ToHexString(sent)));
            // Any array, even an empty one, goes out with the default status 200. Null selects the
            // refusal, whose reason travels as the body and not as the HTTP reason phrase.
            return Answer(request.RequestUri!) is { } body
                ? new() { Content = new ByteArrayContent(body) }
                : new(Refusal.Status) { Content = new StringContent(Refusal.Reason) };
        }
    }
}
