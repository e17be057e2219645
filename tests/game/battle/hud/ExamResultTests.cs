/*
 * Follows the result page of an exam from its figures to the player's way out. FightAbilityTest
 * prepares the outcome, the boss data and the model, and has to run before Show. wayBack is null
 * until the page is left; here a win can make it true and a loss makes it false. HelpDesk answers
 * in place of the server, so a call for help can be refused and then accepted.
 */
using Tideward.Features.AbilityTest;

namespace Tideward.Tests.Battles;

/// <summary>The result of an exam, and the call for help after it.</summary>
public sealed class ExamResultTests : ResultPageTest
{
    [Fact]
    public void A_lost_ability_test_counts_its_damage_and_then_offers_to_call_for_help()
    {
        FightAbilityTest();
        Show(isWin: false);
        Seconds(2);
        // Assert.Subset takes the larger set first, so other texts may be on the page. Damage of
        // 1000 + 500 against 5000 + 7000 HP gives 1,500 and 12.5%.
        Assert.Subset(ScreenQuery.Texts().ToHashSet(), new HashSet<string> { "收卷！", "未能擊破", "1,500", "12.5%" });

        Until(() => ScreenQuery.Find("SOSPanel").Any(), seconds: 60);
        Tap("btn_codeCopy");
        Assert.Equal("305", Clipboard.Text);
        var digits = ScreenQuery.Find("digits").Single().Node.GetAllBelow<Label>();
        // The copied code is plain, while the shown one is filled up with zeros to nine digits.
        Assert.Equal("000000305", string.Concat(digits.Select(digit => digit.Text)));
        Tap("btn_giveup");
        Assert.False(wayBack);
    }

    /// <summary>The button below presses itself after a minute.</summary>
    [Fact]
    public void The_rewards_of_an_exam_wait_while_she_reads_what_one_is()
    {
        FightAbilityTest();
        Model.protoView = [new() { Id = Salvage, Num = 1 }];
        Show(isWin: true);
        Tap("btn_next");
        Until(() => ScreenQuery.Find("itemListPanel/frame").Any());
        Seconds(2);
        Tap("itemListPanel/frame");
        Until(IsShown<ItemTipsPage>);
        // 90 seconds is longer than the button's minute, so the open tips page must hold the
        // button back. Once it is closed, 62 seconds are enough for a whole minute.
        Seconds(90);
        Assert.Null(wayBack);
        Assert.True(IsShown<ItemTipsPage>());
        OLUIPage.ClosePage<ItemTipsPage>();
        Until(() => wayBack is true || IsShown<DialogPage>(), seconds: 62);
    }

    [Fact]
    public void The_call_for_help_goes_out_by_itself_and_a_refused_one_leaves_the_panel_open()
    {
        Model.protoFriends[1] = new() { Id = 1, FriendType = FriendTypes.Friend };
        FightAbilityTest();
        Show(isWin: false);
        Tap("btn_next");
        Tap("friends");
        var desk = new HelpDesk { Answer = ErrorCode.ParamError };
        // The transport is in place before the wait, as the call goes out without a press.
        HttpCall.UseTransport(desk);
        Until(() => desk.Calls.Count > 0, seconds: 180);
        Assert.Equal([(OperationCode.ATInitiateAssistBattle, Prologue, 1)], desk.Calls);
        Seconds(1);
        TakeErrors();
        Assert.Null(wayBack);

        desk.Answer = ErrorCode.OK;
        ScreenQuery.Find("btn_help").Single().Node.Get<Button>()!.Press();
        Until(() => wayBack is false);
    }

    [Fact]
    public void A_helper_of_another_players_boss_is_not_asked_to_call_for_help()
    {
        Assert.Equal((true, false), (
            new AbilityTestSortie(Stage(Prologue), Squads.Of(1), 1, 0).MayCallForHelp,
            new AssistanceSortie(Stage(Prologue), Squads.Of(1), new()).MayCallForHelp));
        // Without Help in the exit, btn_next leads straight out instead of to the panel.
        outcome = Fought(new Exit(this) { Race = true });
        Show(isWin: false);
        Tap("btn_next");
        Assert.False(wayBack);
    }

    private void FightAbilityTest()
    {
        // BossHP holds pairs of monster ID and HP, and its IDs match those of the damage below.
        Define(new AptitudeTestDescData { ID = Prologue, BossHP = [11, 5000, 12, 7000] });
        outcome = Fought(new Exit(this) { Race = true, Help = true }) with
        {
            Statistic = new() { TotalDamageDicToBossByMonsterID = { [11] = 1000, [12] = 500 } },
        };
        Model.protoATPlayer.PreBossUuid = 305;
    }

    private sealed class HelpDesk : HttpMessageHandler
    {
        public ErrorCode Answer { get; set; }

        public List<(OperationCode Code, int Boss, int Mode)> Calls { get; } = [];

        /// <summary>
        /// Records the call, then answers with the code set at that moment, so a test can change
        /// Answer between calls. The answer is packed twice, a ResponseOperation inside a
        /// ResponsePack, and its HTTP status is 200 by default.
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage message, CancellationToken token)
        {
            var request = ProtoBufUtils.Deserialize<RequestOperation>(await message.Content!.ReadAsByteArrayAsync(token));
            Calls.Add((request.OpCode, request.I32_1, request.I32_2));
            var answer = ProtoUtils.Encode(new ResponseOperation { Operation = request.OpCode, ErrorCode = Answer });
            return new() { Content = new ByteArrayContent(ProtoUtils.Encode(new ResponsePack { Data = answer })) };
        }
    }
}
