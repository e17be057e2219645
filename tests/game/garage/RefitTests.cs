/*
 * Tests automatic refits of a garage piece, on GarageAutoHeresy itself and through the garage
 * window. RollsOf runs a new machine until it stops and counts its rolls; ChooseFirstLine opens
 * the window, whose buttons are then tapped before Model.Widgets is compared with what stood there
 * earlier. PieceOfAGrownPlayer has to run before either of them, because it plays up to the level
 * that unlocks refits and hands over the piece. One theory needs no campaign: it judges GoodResult
 * on a piece built by hand.
 */
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public sealed class RefitTests : CampaignTest
{
    private const int Launcher = 30041, Sandpaper = 2033, RollCost = 2, Mission = 10111;

    [Fact]
    public void Automatic_refits_end_without_sandpaper_with_a_good_result_and_with_a_refusal()
    {
        var piece = PieceOfAGrownPlayer();
        // The attribute must be below its best, or no result of the same name could beat it later
        // in this test.
        var line = piece.DeputyAttributes.FindIndex(
            attribute => IsSecondary(attribute) && attribute.AttributeValue < attribute.Max);
        Assert.True(line >= 0);
        Give(Sandpaper, RollCost);
        Assert.Equal((1, 0), (RollsOf(piece, line), DataTools.GetItemNum(Sandpaper)));

        // This pays for 100 rolls, so stopping after 99 at the latest means that a result ended
        // the run and not the stock. The lower bound of 1 shows that results left from the roll
        // before don't stop it at once.
        Give(Sandpaper, 100 * RollCost);
        Assert.InRange(RollsOf(piece, line), 1, 99);
        var (now, results) = (Model.Widgets[piece.Id].DeputyAttributes[line], Model.Widgets[piece.Id].RefineAttributes[line]);
        Assert.Contains(results, result => result.AttributeValue >= result.Max
            || (result.AttributeName == now.AttributeName && result.AttributeValue > now.AttributeValue));

        // An attribute that isn't secondary is refused: the machine stops without having called
        // back, so the count stays 0.
        Assert.Equal(0, RollsOf(piece, piece.DeputyAttributes.FindIndex(attribute => !IsSecondary(attribute))));
    }

    /// <summary>
    /// The piece holds hull 10 of 10. Another hull at 10 is at its best too, but no gain, so it has
    /// to reach 11. Speed is another attribute and counts at its maximum of 12, not at 11.
    /// </summary>
    [Theory]
    [InlineData("hull", 9, false)]
    [InlineData("hull", 10, false)]
    [InlineData("hull", 11, true)]
    [InlineData("speed", 11, false)]
    [InlineData("speed", 12, true)]
    public void A_result_is_good_if_it_is_higher_or_another_one_at_its_best(string name, int value, bool isGood)
    {
        ProtoAttribute result = new() { AttributeName = name, AttributeValue = value, Max = name == "hull" ? 10 : 12 };
        ProtoWidget piece = new()
        {
            DeputyAttributes = [new() { AttributeName = "hull", AttributeValue = 10, Max = 10 }],
            RefineAttributes = new() { [0] = [result] },
        };
        Assert.Equal(isGood, GarageAutoHeresy.GoodResult(piece, 0) == result);
    }

    /// <summary>What it stopped for is chosen, so that the red button takes it and throws nothing away.</summary>
    [Fact]
    public void The_result_that_ended_automatic_refits_is_the_one_that_is_taken()
    {
        var piece = PieceOfAGrownPlayer();
        var line = ChooseFirstLine(piece);
        var before = piece.DeputyAttributes[line];
        // This leaves the question before automatic refits switched on, because that one hangs on
        // refineOnAndOnTip. Its text is checked next.
        UICommonData.refineAttributeTip = false;
        Tap("btn_auto");
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("會一直調，直到有更好的，或材料用完。", StringComparison.Ordinal));
        AnswerAlert("確定");
        Until(() => Caption() == "就用這條", 100);
        Tap("btn_completeRefine");
        Seconds(2);
        var after = Model.Widgets[piece.Id].DeputyAttributes[line];
        Assert.True(
            after.AttributeValue >= after.Max
            || (after.AttributeName == before.AttributeName && after.AttributeValue > before.AttributeValue));

        static string Caption() => World.Find("btn_completeRefine/Text")!.Get<Label>()!.Text;
    }

    /// <summary>What throws the results away lies where the player has just pressed for them.</summary>
    [Theory]
    [InlineData("btn_completeRefine")]
    [InlineData("btn_refineExpend2")]
    [InlineData("btn_auto")]
    public void A_good_result_is_given_up_only_after_a_question(string press)
    {
        const string Question = "有一條特別好的，真的不要嗎？";
        var piece = PieceOfAGrownPlayer();
        var line = ChooseFirstLine(piece);
        UICommonData.refineAttributeTip = UICommonData.refineOnAndOnTip = false;
        Tap("btn_auto");
        Until(() => World.Find("btn_completeRefine/Text")!.Get<Label>()!.Text == "就用這條", 100);
        // Keep takes the choice off the good result. While that is chosen, btn_completeRefine
        // would take it and have no reason to ask.
        Tap("randomRefineAttributes/Keep");
        var results = Model.Widgets[piece.Id].RefineAttributes[line];
        Tap(press);
        Assert.Contains(Question, ScreenQuery.Texts());
        AnswerAlert("取消");
        Assert.Same(results, Model.Widgets[piece.Id].RefineAttributes[line]);
        Tap(press);
        AnswerAlert("確定");
        // A yes puts another list in place of the old one, so comparing references is enough,
        // whatever was rolled.
        Until(() => Model.Widgets[piece.Id].RefineAttributes[line] != results);
    }

    [Fact]
    public void The_mark_beside_a_question_counts_with_a_yes_alone()
    {
        var piece = PieceOfAGrownPlayer();
        var line = ChooseFirstLine(piece);
        // The order matters: the check at the top of the second pass proves that the mark set
        // before a no was forgotten.
        foreach (var answer in new[] { "取消", "確定" })
        {
            Assert.True(UICommonData.refineAttributeTip);
            Tap("btn_refineExpend1");
            Tap("btn_tip");
            AnswerAlert(answer);
        }

        Assert.False(UICommonData.refineAttributeTip);
        Until(() => Model.Widgets[piece.Id].RefineAttributes[line].Count > 0);
    }

    private static bool IsSecondary(ProtoAttribute attribute) =>
        DataTools.GetVicePropetyValueByName(attribute.AttributeName)!.VicePropertyType == VicePropertyType.Secondary;

    /// <summary>
    /// Start reports each roll through the callback. A refused start leaves IsRunning false, and
    /// the result is 0.
    /// </summary>
    private int RollsOf(ProtoWidget piece, int line)
    {
        var (machine, rolls) = (new GarageAutoHeresy(), 0);
        machine.Start(piece.Id, line, () => rolls++);
        Until(() => !machine.IsRunning, 100);
        return rolls;
    }

    /// <summary>Opens the refits of a piece, with sandpaper in plenty. Returns the place of the attribute.</summary>
    private int ChooseFirstLine(ProtoWidget piece)
    {
        Give(Sandpaper, 100 * RollCost);
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        OLUIPage.GetUIPage<GaragePage>()!.ui.ShowHeresyWindow(piece);
        Settle();
        Tap("btn_showAttribu");
        // The tapped A1 and the index returned below must mean the same attribute, since callers
        // look up results by that index.
        Tap("currentRefineAttributes/A1");
        return piece.DeputyAttributes.FindIndex(IsSecondary);
    }

    private ProtoWidget PieceOfAGrownPlayer()
    {
        WinStoryUpTo(Boss);
        // Missions are repeated until the level from the system table is reached, so a changed
        // unlock level needs no change here.
        while (Model.User.Level < DataTools.GetSystemId("PropertyRefineUnlock"))
            Win(Mission);
        Give(Launcher, 1, WidgetQualityType.UR);
        return Model.Widgets.Values.First(piece => piece.WidgetConfigId == Launcher);
    }
}
