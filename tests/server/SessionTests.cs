/*
 * Tests what a player's session guarantees: repeated requests, logins, access to other players,
 * names, gift codes, dates and chat. Operations go through Client.Do or the base class's Do and
 * Try, Client.Resend sends a request again, and Client.Ask and Client.Put reach the web pages and
 * the chat. Several tests log in once more before they compare, to see what the server holds and
 * not what the client remembers. Time moves only when a test turns the clock.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Tideward.Tests;

public class SessionTests : ServerTest
{
    [Fact]
    public void A_repeat_is_answered_again_and_paid_once_even_after_a_restart()
    {
        // The price is read before the purchase, since buying may change what the next one costs.
        var (before, price) = (CountOf(Diamonds), ExtraAttempts.DungeonPrice(Profile).Count);
        var purchase = new RequestOperation { OpCode = OperationCode.BuyPersonalCopyDailyCount };
        var answer = Client.Do(purchase);

        RestartServer();
        // The same bytes must come back from a server that has been restarted, so the answer has
        // to outlive the first host.
        Assert.Equal(ProtoUtils.Encode(answer), ProtoUtils.Encode(Client.Resend(purchase)));
        Do(OperationCode.Ping);
        // Once the ping has gone through, the purchase is no longer the latest request and its
        // repeat is refused.
        Assert.Equal(ErrorCode.ParamError, Client.Resend(purchase).ErrorCode);

        Client.LogIn();
        Assert.Equal(before - price, CountOf(Diamonds));
    }

    [Fact]
    public void A_repeated_login_keeps_its_session_and_a_new_one_ends_it()
    {
        var ping = new RequestOperation();
        // Sending fills in the request's SessionId, which is how the test learns the current
        // session.
        Client.Do(ping);
        var again =
            new RequestOperation { OpCode = OperationCode.Login, MsgId = 1, UserToken = Client.Token, RetailID = "1234567" };

        Assert.Equal(ping.SessionId, Client.Resend(again).SessionId);
        // The repeated login has not been counted as a second one.
        Assert.Equal(1, Profile.Logintimes);

        NewClient("tester").LogIn();
        Assert.Equal(ErrorCode.SessionExpires, Try(OperationCode.Ping));
    }

    [Fact]
    public void Neither_an_id_nor_the_session_of_another_player_gives_access()
    {
        var other = NewClient("other");
        var session = other.LogIn().SessionId;
        var rename =
            new RequestOperation { OpCode = OperationCode.SetPlayerNickName, Str_1 = "賊", UserId = other.Profile.UserId };

        // The answer carries the sender's own id, so the UserId written into the request chose
        // nobody else.
        Assert.Equal(Profile.UserId, Client.Do(rename).UserId);
        rename.SessionId = session;
        // Resend leaves the session and number as they are set here, so the other player's session
        // arrives with this client.
        rename.MsgId = 99;
        Assert.Equal(ErrorCode.SessionExpires, Client.Resend(rename).ErrorCode);
        Assert.NotEqual(0, Client.Ask<PlayRsp>("play", ("antid", $"{other.Profile.UserId}"), ("authtoken", "guess")).code);

        other.LogIn();
        // An empty name shows that neither attempt has renamed her.
        Assert.Equal("", other.Profile.Name);
    }

    [Fact]
    public void Only_who_has_just_logged_in_can_be_deleted_and_nobody_gets_her_number_again()
    {
        var other = NewClient("other");
        other.LogIn();
        var (id, name) = (other.Profile.UserId, "other");
        var login = Client.Ask<ServerListRsp>("login", ("openid", name));
        // A wrong token must fail and leave the profile listed; only the token from the login just
        // made removes it.
        Assert.NotEqual(0, Farewell("guess"));
        Assert.Contains(name, Known());
        Assert.Equal(0, Farewell(login.authtoken));
        Assert.DoesNotContain(name, Known());

        NewClient(name).LogIn();
        Assert.NotEqual(id, Client.Ask<ServerListRsp>("login", ("openid", name)).antid);

        int Farewell(string pass) => Client.Ask<HTTPRsp>("farewell", ("antid", $"{id}"), ("authtoken", pass)).code;
        IEnumerable<string> Known() => Client.Ask<ProfilesRsp>("profiles").profiles.Select(profile => profile.id);
    }

    [Fact]
    public void Every_list_of_the_home_page_answers_a_new_player_with_its_block()
    {
        // Each public static method of ListOperations must bear the name of an operation, or
        // Enum.Parse throws. A list that is added there is tested without a change here.
        foreach (var method in typeof(ListOperations).GetMethods().Where(method => method.IsStatic))
        {
            var answer = Client.Do(new() { OpCode = Enum.Parse<OperationCode>(method.Name) });
            Assert.Equal(ErrorCode.OK, answer.ErrorCode);
            Assert.NotEmpty(answer.ReturnCache);
        }

        Assert.Equal((2030, 1), Client.All<ProtoSignInMonth>().Select(sheet => (sheet.Year, sheet.Month)).Single());
    }

    [Theory]
    [InlineData(OperationCode.Gm, ErrorCode.AuthorizeFailed)]
    [InlineData(OperationCode.GirlSkillBreakthrough, ErrorCode.OverTheLimit)]
    [InlineData(OperationCode.ClickLog, ErrorCode.OK)]
    public void What_no_page_sends_is_refused_or_does_nothing(OperationCode operation, ErrorCode verdict) =>
        Assert.Equal(verdict, Try(operation));

    [Fact]
    public void Every_refusal_has_words_of_its_own()
    {
        var sources = Directory.GetFiles(Path.Combine(TestContent.Repository, "server"), "*.cs", SearchOption.AllDirectories);
        // The server's sources are searched as text, so a code counts as soon as it is written
        // anywhere in them, even in a comment.
        var codes = sources.SelectMany(path => Regex.Matches(File.ReadAllText(path), @"\bErrorCode\.(\w+)"))
            .Select(match => Enum.Parse<ErrorCode>(match.Groups[1].Value)).ToHashSet();
        // One code that is known to occur guards against a search that finds nothing and lets the
        // next check pass.
        Assert.Contains(ErrorCode.ATAssistBossNotExist, codes);
        Assert.DoesNotContain(codes, code => code != ErrorCode.OK && !DatasManager.Has<ErrorCodeData>((int)code));
    }

    /// <summary>
    /// Ten characters are allowed and eleven are not. The row of escapes holds only characters that
    /// cannot be seen, a zero-width space and a mark that reverses the direction of text.
    /// </summary>
    [Theory]
    [InlineData("", ErrorCode.IllegalLength)]
    [InlineData("一二三四五六七八九十多", ErrorCode.IllegalLength)]
    [InlineData("<b>潮", ErrorCode.IllegalCharacter)]
    [InlineData("潮\n汐", ErrorCode.IllegalCharacter)]
    [InlineData("\uFEFF\u202E", ErrorCode.IllegalCharacter)]
    [InlineData("一二三四五六七八九十", ErrorCode.OK)]
    public void Names_are_judged(string name, ErrorCode verdict) =>
        Assert.Equal(verdict, Try(OperationCode.SetPlayerNickName, text: name));

    [Fact]
    public void The_first_name_and_one_change_are_free()
    {
        Do(OperationCode.SetPlayerNickName, text: "甲");
        Do(OperationCode.SetPlayerNickName, text: "乙");

        Assert.Equal(ErrorCode.ChangeNameItemNotEnough, Try(OperationCode.SetPlayerNickName, text: "丙"));
        // The refused third name has left the second in place.
        Assert.Equal(("乙", true), (Profile.Name, Profile.IsPlayerInfoComplete));
    }

    [Fact]
    public void A_gift_code_pays_each_player_once()
    {
        const int lunch = 3010;
        var before = CountOf(lunch);
        Assert.Equal(ErrorCode.CodeInvalid, Try(OperationCode.GetGiftByCode, text: "海回來了"));
        // The spaces around the code are ignored, and the bare code below counts as the same one.
        Do(OperationCode.GetGiftByCode, text: " 海請假了 ");
        Assert.Equal(before + 3, CountOf(lunch));
        Assert.Equal(ErrorCode.CodeAgainGet, Try(OperationCode.GetGiftByCode, text: "海請假了"));

        // As an input method writes it.
        Do(OperationCode.GetGiftByCode, text: "０５４０");
        // The code in full-width digits has brought one more lunch, so the total to expect is the
        // first count + 1 + 3.
        before++;

        Client.LogIn();
        Assert.Equal((before + 3, ErrorCode.CodeAgainGet), (CountOf(lunch), Try(OperationCode.GetGiftByCode, text: "海請假了")));
    }

    [Fact]
    public void Each_player_has_her_own_time_and_is_asked_for_the_date_before_a_long_absence_counts()
    {
        var (month, other) = (TimeSpan.FromDays(25), NewClient("other"));
        other.LogIn();
        var start = TimeOf(Client);
        Pass(month);
        // 25 days are 2,160,000,000 milliseconds, more than an int holds, hence the cast to long.
        // The other player is asked about the gap since her last visit, while Pass has already
        // logged the first one in on the new date.
        Assert.Equal((start, start + (long)month.TotalMilliseconds), Question("other"));
        Pass(-month);
        Assert.Equal((0L, 0L), Question("other"));
        other.LogIn();
        // The clock is back at the start, yet the first player keeps the later time she accepted.
        // The other one never accepted it and stays at the start.
        Assert.Equal((start + (long)month.TotalMilliseconds, start), (TimeOf(Client), TimeOf(other)));
        Assert.Equal((0L, 0L), Question("tester"));

        static long TimeOf(WireClient client)
        {
            client.Do(new() { OpCode = OperationCode.Ping });
            return client.All<ProtoPang>().Single().ServerTime;
        }

        (long, long) Question(string profile)
        {
            // Zeros in both fields mean that there is nothing to ask the player.
            var answer = Client.Ask<ServerListRsp>("login", ("openid", profile));
            return (answer.last_visit, answer.today);
        }
    }

    /// <summary>The anniversary runs from the 15th to the 29th of May.</summary>
    [Theory]
    [InlineData(27, 2, true)]
    [InlineData(25, 5, true)]
    [InlineData(20, 17, true)]
    [InlineData(18, 5, false)]
    public void A_clock_that_is_ahead_ends_no_season_before_she_was_asked(int day, int daysAhead, bool isAsked)
    {
        // The days ahead lead to 29 May, 30 May, 6 June and 23 May. Only the last stays short of
        // the season's end and is let through without a question.
        Pass(new DateTime(2030, 5, day) - new DateTime(2030, 1, 7));
        var gifts = Client.All<ProtoAccumulateLogin>().Count();
        Do(OperationCode.GetAnniversaryLoginAward, Client.All<ProtoAccumulateLogin>().Single().Id, 1);
        var ahead = TimeSpan.FromDays(daysAhead);
        Turn(ahead);
        Assert.Equal(isAsked ? ErrorCode.DoubtfulDate : ErrorCode.OK, Try(OperationCode.Ping));
        Assert.Equal(isAsked, Client.Ask<ServerListRsp>("login", ("openid", "tester")).last_visit > 0);

        Turn(-ahead);
        Client.LogIn();
        Do(OperationCode.GetAnniversaryLoginDatas);
        Assert.Equal((1, 1), (gifts, Client.All<ProtoAccumulateLogin>().Count()));
        // An accepted jump of 5 days leaves her 5 days ahead once the clock is turned back. A date
        // that was only asked about leaves 0.
        Assert.Equal(isAsked ? 0 : daysAhead, Client.Ask<ServerListRsp>("login", ("openid", "tester")).days_ahead);
    }

    [Fact]
    public void A_chat_line_comes_back_once_under_the_name_of_the_token()
    {
        Do(OperationCode.SetPlayerNickName, text: "小潮");
        // The token goes first, with its length in one byte, so it must be ASCII and no longer
        // than 255 characters.
        byte[] token = [(byte)Client.Token.Length, .. Encoding.UTF8.GetBytes(Client.Token)];
        foreach (var text in new[] { "<color>", "早安" })
        {
            // The sender's name is forged, and the check below expects the player's own instead,
            // while the time of 5 is kept. The line "<color>" must not come back at all, or Single
            // would throw.
            var forged = new ProtoChatMessage { Content = text, FromName = "系統", SendTime = 5 };
            Client.Put("chat/send", [.. token, .. ProtoUtils.Encode(forged)]);
        }

        var poll = Client.Put("chat/get", [.. token, 0, 0, 0, 0]);

        var line = Lines(poll).Single(line => line.FromId == Profile.UserId);
        Assert.Equal(("早安", "小潮", 5L), (line.Content, line.FromName, line.SendTime));
        // Bytes 8 to 15 of the first answer are handed back as the place reached, after which
        // there is nothing new.
        Assert.Empty(Lines(Client.Put("chat/get", [.. token, .. poll[8..16]])));

        static List<ProtoChatMessage> Lines(byte[] answer)
        {
            List<ProtoChatMessage> lines = [];
            var stream = new NetStream(answer, isTargetStreamLittleEndian: false);
            // Two longs come before the chat blocks, each of which has its length in front as a
            // big-endian UInt16.
            stream.ReadBytes(2 * sizeof(long));
            while (stream.Position < stream.Length)
                lines.AddRange(ProtoUtils.Decode<ChatResponse>(stream.ReadBytes(stream.ReadUInt16())).chats);
            return lines;
        }
    }
}
