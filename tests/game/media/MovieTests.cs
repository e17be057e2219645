/*
 * Runs the movie view through playing, skipping, losing focus and its closing card, with small
 * movies written into the test assets. SetVideo starts each run and its callback counts into ends,
 * which tells when the view is through. A question raised by skipping halts the film until
 * AnswerAlert or a key answers it.
 */
namespace Tideward.Tests.Media;

public sealed class MovieTests : GameTest
{
    private readonly VideoManage view;
    private int ends;

    public MovieTests()
    {
        // Four frames at two a second last 2 seconds, so 1.1 seconds in, the frame with index 2 is
        // shown.
        Assets.Add(
            "test.movie",
            "Blast fps=2 frames=[fx_explosion_0 fx_explosion_1 fx_explosion_2 fx_explosion_3] sheet=UI cue=UI_Award");
        view = Game.Load<Template>("MovieView")!.Spawn<VideoManage>();
    }

    /// <summary>
    /// The view is inactive after a run, hence the search among inactive nodes.
    /// </summary>
    private MoviePlayer Player => view.Node.GetBelow<MoviePlayer>(includeInactive: true)!;
    private Button Skip => view.Node.Find("skip")!.Get<Button>()!;

    [Fact]
    public void A_movie_plays_to_its_end_and_fades_and_the_view_serves_again()
    {
        for (var round = 1; round <= 2; round++)
        {
            view.SetVideo("Blast", null, () => ends++);
            Seconds(1.1f);
            Assert.Equal("fx_explosion_2", Player.Node.Get<Image>()!.Sprite?.Name);
            Assert.Equal(LocalStorage.musicVolume, Player.Node.Get<SoundSource>()!.Volume);
            Seconds(1.2f);
            // At 2.3 seconds the pictures are over but the fade is not; the callback comes only
            // after it.
            Assert.Equal(round - 1, ends);
            Seconds(0.4f);
            Assert.Equal((round, false), (ends, view.Node.Active));
        }
    }

    [Fact]
    public void A_film_of_a_moved_view_holds_while_it_is_asked_about_or_unseen_and_its_card_closes_for_a_reader_who_lets_it_run()
    {
        Assets.Add("test.graph", "Rise realTime=true\n  state Play length=2\n    set sun position.Y 0=0 2=20 ease=Linear");
        Assets.Add("test.view", "RiseStage\n  +StateMachine graph=Rise\n  sun");
        Assets.Add("rise.movie", "Rise stage=RiseStage length=2");
        view.ClosesCard = () => true;
        view.SetVideo("Rise", new ChapterCard("CHAPTER 1", "海請假了"), () => ends++);
        Seconds(1);
        var sun = view.Node.FindDeep("sun")!;
        var height = sun.LocalPosition.Y;
        // The sun climbs 20 in 2 seconds, so about 10 after one.
        Assert.InRange(height, 8, 12);

        Skip.ClickEvent();
        Seconds(1);
        Skip.ClickEvent();
        // The second click must not queue a second question.
        Assert.Empty(Game.instance.alertQueue);
        Assert.Equal(height, sun.LocalPosition.Y, 0.5f);
        AnswerAlert("取消");

        height = sun.LocalPosition.Y;
        App.HasFocus = false;
        Seconds(3);
        Assert.Equal(height, sun.LocalPosition.Y, 0.5f);
        App.HasFocus = true;

        Until(() => view.Node.FindDeep("chapterTitle") is not null);
        App.HasFocus = false;
        Seconds(10);
        // The stage is already gone while its card waits for the focus to return.
        Assert.Equal((0, true), (ends, sun.IsGone));
        App.HasFocus = true;
        Until(() => ends == 1);
    }

    [Fact]
    public void A_missing_movie_does_not_hold_the_story_up()
    {
        view.SetVideo("Nothing", null, () => ends++);
        Until(() => ends == 1);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Skipping_asks_first_and_leads_to_the_card_which_the_player_closes()
    {
        view.SetVideo("Blast", new ChapterCard("CHAPTER 1", "海請假了"), () => ends++);
        InputFeed.Tap(Key.J);
        Frames(2);
        Assert.False(Player.Paused);

        view.StepBack();
        Seconds(3);
        Assert.InRange(Player.Time, 0, 0.1f);
        AnswerAlert("取消");
        Assert.True(Player.Time > 0);

        view.StepBack();
        Seconds(0.6f);
        InputFeed.Tap(Key.Enter);
        Seconds(0.4f);
        Assert.Equal("海請假了", view.Node.FindDeep("chapterTitle")!.Get<Label>()!.Text);
        // The card cannot be closed until Skip is enabled again; the J below then closes it,
        // though the same key did nothing to the running film.
        Assert.False(Skip.Enabled);
        Until(() => Skip.Enabled);
        Assert.Equal(0, ends);

        InputFeed.Tap(Key.J);
        Seconds(2);
        Assert.Equal(1, ends);
    }
}
