using Tideward.Features.Building;
using Tideward.Features.Social;

namespace Tideward.Tests.Social;

public sealed class MailTests : OnlineTest
{
    private const int Letters = 6;
    private const int Harpoon = 30011, AllStars = 7;

    /// <summary>
    /// One of them holds a piece, and the stores are full: she is led to where she can make room, and it lies there again.
    /// </summary>
    [Fact]
    public void After_each_letter_the_box_shows_as_many_as_it_counts_whichever_is_taken()
    {
        GoToHomePage();
        Give(Harpoon, DataTools.GetBackPackAvailableVolume() + 1);
        WinUntil(Letters);
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        var list = World.Find("mailPageUI")!.GetBelow<LoopList>()!;
        var inView = list.cells.Count;
        var refused = 0;
        for (var turn = 1; turn <= Letters; turn++)
        {
            var before = Model.protoMail.Count;
            Hand.Tap(list.cells[turn % list.cells.Count].FindNearest("btn_lingqu")!);
            Seconds(1);
            refused += Model.protoMail.Count == before && IsShown<WidgetResolveTipAlertPage>() ? 1 : 0;
            InputFeed.Tap(Key.Escape);
            Seconds(1);
            Assert.Contains($"{Model.protoMail.Count} 封", ScreenQuery.Texts());
            Assert.Equal(Math.Min(inView, Model.protoMail.Count), list.cells.Count(cell => cell.ActiveInTree));
            Assert.Equal(list.cells.Count, list.cells.Select(cell => cell.Get<MailItemCell>()!.mailId).Distinct().Count());
        }

        Assert.Equal((1, 1), (refused, Model.protoMail.Count));
    }

    /// <summary>If the hand pointed at nothing, the next A would go to the red button, and take all.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void By_gamepad_whoever_has_taken_a_letter_or_could_not_is_at_the_one_that_lies_there(bool isFull)
    {
        GoToHomePage();
        if (isFull)
            Give(Harpoon, DataTools.GetBackPackAvailableVolume() + 1);
        WinUntil(4);
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        Seconds(1);
        var letter = World.Find("mailPageUI")!.GetAllBelow<MailItemCell>().First(
            cell => Goods.In(Model.protoMail[cell.mailId]).Any(goods => !goods.IsItem) == isFull);
        InputFeed.MovePointer(Vector2.Zero, Key.PadA);
        Frames(2);
        PadHand.PointAt(letter.Node.FindNearest("btn_lingqu")!.Get<Box>()!);
        Seconds(1);
        InputFeed.Tap(Key.PadA);
        Until(() => isFull ? IsShown<WidgetResolveTipAlertPage>() : IsShown<AwardAlertPage>());
        Seconds(1);
        InputFeed.Tap(Key.PadB);
        Seconds(1);
        Assert.Equal("btn_lingqu", PadHand.Target?.Node.Name);
        Assert.Equal(isFull ? 4 : 3, Model.protoMail.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_piece_that_stays_in_its_letter_says_why_though_all_else_has_come_out(bool takesAll)
    {
        GoToHomePage();
        Give(Harpoon, DataTools.GetBackPackAvailableVolume() + 2);
        Do(ServerManager.WidgetResolve([DataTools.GetStoredPieces(0, descending: false)[0].Id]));
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        var crate = Model.protoMail.Values.Single(letter => Goods.In(letter).Any(goods => !goods.IsItem)).Id;
        var cell = World.Find("mailPageUI")!.GetAllBelow<MailItemCell>().Single(letter => letter.mailId == crate);
        Hand.Tap(takesAll ? World.Find("btn_lingquall")! : cell.Node.FindNearest("btn_lingqu")!);
        Until(IsShown<AwardAlertPage>);
        Seconds(1);
        InputFeed.Tap(Key.Enter);
        Seconds(1);
        Assert.True(IsShown<WidgetResolveTipAlertPage>());
        Assert.Contains(crate, Model.protoMail.Keys);
    }

    /// <summary>It may have grown too old while she read.</summary>
    [Fact]
    public void Whose_letter_cannot_be_taken_is_not_told_to_make_room_unless_it_keeps_a_piece()
    {
        const string Gone = "gone";
        GoToHomePage();
        Give(Harpoon, DataTools.GetBackPackAvailableVolume());
        Model.protoMail[Gone] = new() { Id = Gone, Attachment = $"{ItemIds.Gold},5" };
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        Assert.True(DataTools.AreStoresFull);
        Hand.Tap(World.Find("mailPageUI")!.GetAllBelow<MailItemCell>()
            .Single(cell => cell.mailId == Gone).Node.FindNearest("btn_lingqu")!);
        Until(IsShown<GeneralAlertPage>);
        Seconds(1);
        Assert.False(IsShown<WidgetResolveTipAlertPage>());
    }

    [Fact]
    public void However_much_lies_in_a_letter_none_of_it_lies_under_the_button()
    {
        GoToHomePage();
        var goods = string.Join(';', Enumerable.Repeat($"{ItemIds.Gold},1", 12));
        OLUIPage.ShowPage<LetterPage>(new OpenLetter(new() { Attachment = goods }, () => { }));
        Until(IsShown<LetterPage>);
        var list = OLUIPage.GetUIPage<LetterPage>()!.ui.Node.FindDeep("goods")!.Get<ScrollView>()!;
        Assert.True(list.Range.X > 0);
        Assert.True(list.Box.ScreenRect.Max.X < World.Find("btnTake")!.Get<Box>()!.ScreenRect.Min.X);
    }

    [Fact]
    public void A_letter_that_comes_while_the_box_is_open_lies_in_it()
    {
        GoToHomePage();
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        WinUntil(Model.protoMail.Count + 1);
        Frames(2);
        Assert.Contains($"{Model.protoMail.Count} 封", ScreenQuery.Texts());
    }

    /// <summary>The day turns while she reads, and brings another.</summary>
    [Fact]
    public void The_letter_that_she_reads_is_the_one_she_takes_whatever_comes_meanwhile()
    {
        GoToHomePage();
        WinUntil(2);
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        var read = World.Find("mailPageUI")!.GetBelow<MailItemCell>()!;
        var letter = read.mailId;
        Hand.Tap(read.Node.FindNearest("Paper")!);
        Until(IsShown<LetterPage>);
        WinUntil(Model.protoMail.Count + 1);
        OLUIPage.ReadAgain();
        Seconds(1);
        Hand.Tap(World.Find("btnTake")!);
        Seconds(1);
        Assert.DoesNotContain(letter, Model.protoMail.Keys);
    }

    [Fact]
    public void The_box_tells_how_much_else_lies_in_a_letter()
    {
        GoToHomePage();
        WinUntil(1);
        OLUIPage.ShowPage<MailPage>();
        Until(IsShown<MailPage>);
        var cell = World.Find("mailPageUI")!.GetBelow<MailItemCell>()!;
        cell.Refresh(new() { Id = "1", Attachment = $"{ItemIds.Gold},5;{Harpoon},1,1,2;{ItemIds.TechPoint},3" }, _ => { });
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith("x5，還有 2 樣"));
    }

    private void WinUntil(int letters)
    {
        while (Model.protoMail.Count < letters)
        {
            var stage = DataTools.GetMaxStage(isComplete: false)!;
            Do(ServerManager.BattleStart(stage.ID, stage.BattleID[0], 1));
            Do(ServerManager.BattleEnd(win: true, AllStars, []));
        }
    }
}
