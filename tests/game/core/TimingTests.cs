/*
 * Checks how the game measures time: factors that scale the clock, delayed and repeated calls, and
 * dates converted between server and device. Most tests of delays hand out actions made by Note,
 * step time with Seconds or Frames, and compare the shared list of calls, so both the order and
 * the absence of a call are tested. Two tests look instead for places that read the machine's
 * date, one in the built assemblies and one in the source text. Tests that expect a certain local
 * hour set Calendar.Zone first.
 */
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Tideward.Tests;

public sealed class TimingTests : GameTest
{
    private readonly List<string> calls = [];

    [Fact]
    public void Time_runs_at_the_product_of_all_factors()
    {
        // Factors are held per key, which may be a string or an object. With the pause gone, 0.2 ×
        // 0.5 leaves 0.1.
        Game.SetTimeScale("slow", 0.2f);
        Game.SetTimeScale(this, 0.5f);
        Game.Pause("menu");
        Assert.Equal(0, Clock.Scale);

        // Concat builds a new string at run time, so the pause ends only if keys are compared by
        // value and not by reference.
        Game.Resume(string.Concat("me", "nu"));
        Assert.Equal(0.1f, Clock.Scale, 5);

        Restart();
        Game.RefreshTimeScale();
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>A date that is read elsewhere can't be turned by a test, and may not be the server's.</summary>
    [Fact]
    public void Only_one_clock_tells_the_date()
    {
        var files = Directory.GetFiles(AppContext.BaseDirectory, "Tideward.*.dll").Where(file => !file.EndsWith(".Tests.dll")).ToList();
        // Without this count, a pattern that matches no assembly would let the test pass with
        // nothing examined.
        Assert.True(files.Count > 4);
        Assert.Empty(files.SelectMany(DatesReadIn));

        // Goes through the assembly's metadata without loading it. A property read shows up there
        // as a reference to its getter, so DateTime.UtcNow is found as get_UtcNow on DateTime.
        static List<string> DatesReadIn(string file)
        {
            using var program = new PEReader(File.OpenRead(file));
            var code = program.GetMetadataReader();
            return
            [
                .. from handle in code.MemberReferences
                   let member = code.GetMemberReference(handle)
                   where member.Parent.Kind == HandleKind.TypeReference
                   let type = code.GetString(code.GetTypeReference((TypeReferenceHandle)member.Parent).Name)
                   let name = code.GetString(member.Name)
                   where type is nameof(DateTime) or nameof(DateTimeOffset) && name is "get_Now" or "get_UtcNow" or "get_Today"
                   select $"{Path.GetFileName(file)} calls {type}.{name}",
            ];
        }
    }

    [Fact]
    public void A_pause_holds_only_delays_in_game_time()
    {
        var (game, doomed) = (Game.instance, new Node("Doomed"));
        Game.Pause(this);
        // A delay of zero runs inside the call itself, even in a pause, as the first assertion
        // shows before any time has passed.
        game.CallDelayEvent(0, Note("at once"));
        game.CallDelayEvent(0.5f, Note("game time"));
        game.CallDelayEvent(1, game.Node, Note("real time"));
        game.CallDelayEvent(1, doomed, Note("never"));
        // The condition never holds, so only the limit of 0.7 seconds ends the wait. It counts
        // game time, and therefore comes after the 0.5 second call once the pause is over.
        game.Run(game.DelayEvent(() => false, Note("gave up"), 0, 0.7f));
        // The call tied to this node is dropped with it, though its second has not yet passed.
        doomed.Destroy();
        Assert.Equal(["at once"], calls);

        Seconds(2);
        Assert.Equal(["at once", "real time"], calls);

        Game.Resume(this);
        Seconds(1);
        Assert.Equal(["at once", "real time", "game time", "gave up"], calls);
    }

    [Fact]
    public void Arming_a_key_again_replaces_its_call_and_keeps_its_place()
    {
        Game.Pause(this);
        Delay.Run(Note("replaced"), "a", 1000);
        Seconds(0.5f);
        Delay.Run(() => throw new InvalidOperationException(), "b", 1000);
        Delay.Run(calls.Add, "c", 1000);
        // Key a is armed anew at 0.5 s and is due at 1.5 s: nothing has run at 1.4 s, both are
        // done at 1.6 s. It still runs before c, and the exception from b does not keep c from
        // running.
        Delay.Run(calls.Add, "a", 1000);
        Seconds(0.9f);
        Assert.Empty(calls);

        Seconds(0.2f);
        Assert.Equal(["a", "c"], calls);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void A_call_armed_by_a_call_waits_a_frame()
    {
        Delay.Run(() => Delay.Run(Note("inner")));
        Frames();
        Assert.Empty(calls);
        Frames();
        Assert.Single(calls);
    }

    [Fact]
    public void Durations_and_intervals_end_by_themselves()
    {
        var timer = new Node("Timer").Add<DurationManager>();
        timer.OnEnd += Note("end");
        timer.Init(1.2f);
        timer.StarTimer();
        // Ticks fall at 0.5, 1.0 and 1.5 s and the end at 1.2 s, hence its place before the last
        // tick.
        GameTools.SetInterval(timer, Note("tick"), 0.5f, 3);
        Seconds(5);

        Assert.Equal(["tick", "tick", "end", "tick"], calls);
    }

    /// <summary>Any other date would differ from the server's, and be another one in every test.</summary>
    [Fact]
    public void The_machines_date_is_asked_only_through_the_device()
    {
        string[] rooms = ["engine", "game", "server", "desktop"];
        var files = rooms.SelectMany(room =>
            Directory.GetFiles(Path.Combine(TestContent.Repository, room), "*.cs", SearchOption.AllDirectories));
        Assert.DoesNotContain(files, file => Regex.IsMatch(File.ReadAllText(file), @"DateTime(Offset)?\.(Utc)?(Now|Today)\b"));
    }

    [Fact]
    public void Local_times_follow_summer_time()
    {
        var march = Change(month: 3);
        var october = Change(month: 10);
        var rule = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            new(1980, 1, 1), new(2100, 1, 1), TimeSpan.FromHours(1), march, october);
        // Summer time adds an hour from 28 March to 28 October. The text is read as UTC+8, so
        // 08:00 is midnight UTC and 02:00 here in August, while midnight UTC in January is 01:00.
        Calendar.Zone = TimeZoneInfo.CreateCustomTimeZone("North", TimeSpan.FromHours(1), "North", "Winter", "Summer", [rule]);
        var summer = DataTools.ToDateTime("2019/08/01 08:00:00");
        var stamp = DataTools.ToUnixTimestamp(summer);
        var winter = DataTools.FromUnixTimestamp(1546300800000);

        Assert.Equal((new DateTime(2019, 8, 1, 2, 0, 0), 1564617600000), (summer, stamp));
        Assert.Equal(new DateTime(2019, 1, 1, 1, 0, 0), winter);

        static TimeZoneInfo.TransitionTime Change(int month) =>
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(DateTime.MinValue.AddHours(2), month, 28);
    }

    [Theory]
    [InlineData("2024-01-01 09:00", "2024-01-08")]
    [InlineData("2024-01-07 23:00", "2024-01-08")]
    public void The_servers_week_turns_on_its_own_monday(string now, string monday)
    {
        // 1 January 2024 is itself a Monday, yet the answer is the 8th: the coming Monday is
        // meant, not the current one.
        var stamp = DataTools.ToUnixTimestamp(DataTools.ToDateTime(now));
        DataCenter.Data.SetServerTime(new ProtoPang { ServerTime = stamp, Timezone = 8 });

        Assert.Equal(DataTools.ToDateTime(monday), DataTools.GetNextServerLocalTimeMondayStartClientLocalTime());
        Assert.Equal(TimeSpan.FromSeconds(1), GameTools.GetDurTime(stamp - 1000));
    }

    [Fact]
    public void Seconds_since_1970_become_the_devices_dates_and_back()
    {
        Calendar.Zone = TimeZoneInfo.CreateCustomTimeZone("West", TimeSpan.FromHours(-5), "", "");
        // TimeConvert counts in seconds and DataTools in milliseconds. Midnight UTC is 19:00 of
        // the day before at UTC-5, so the date reads 31 July.
        var local = TimeConvert.StampToDateTime(1564617600);
        var seconds = TimeConvert.ConvertDateTimeInt(local);
        var date = DataTools.ToDateString(1564617600000);

        Assert.Equal((new DateTime(2019, 7, 31, 19, 0, 0), 1564617600, "2019/07/31"), (local, seconds, date));
    }

    private Action Note(string call) => () => calls.Add(call);
}
