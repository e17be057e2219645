/*
 * Checks tweens by letting them run for a known time and comparing the value they wrote with one
 * worked out by hand. Tweens move on as Seconds or Frames pass, and are ended early through the
 * tween itself or through everything tied to one target.
 */
namespace Tideward.Engine.Tests.Animation;

public class TweenTests : WorldTest
{
    [Fact]
    public void Every_ease_runs_from_zero_to_one_without_a_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // The margin has to let steep curves through: OutCirc at 0.0001 is already about
            // 0.014.
            Assert.InRange(ease.At(0.0001f), -0.02f, 0.02f);
            Assert.InRange(ease.At(0.9999f), 0.98f, 1.02f);
        }

        Assert.Equal(MathF.Sqrt(0.75f), Ease.OutCirc.At(0.5f), 4);
    }

    [Fact]
    public void Reads_its_start_after_the_delay_and_completes_once()
    {
        var value = 0f;
        List<string> heard = [];
        var tween = Tween.To(() => value, 20, 1, next => value = next).Eased(Ease.Linear).After(0.5f)
            .OnComplete(() => heard.Add("complete")).OnEnd(() => heard.Add("end"));
        // Changed during the delay, so the tween must start from 10. Of the next second half is
        // delay, and half of the way from 10 to 20 is 15. A start read at creation would give 10.
        value = 10;
        Seconds(1);
        Assert.Equal(15, value, 0.2f);

        Seconds(1);
        // The tween has already ended by itself, so this must not call either listener again.
        tween.Complete();
        Assert.Equal(20, value);
        Assert.Equal(["complete", "end"], heard);
    }

    [Fact]
    public void Ends_with_its_target_and_stands_still_in_a_pause_unless_in_real_time()
    {
        var node = new Node("target");
        // This tween runs on game time and is still waiting when its node is destroyed. It must
        // then stop without being counted as complete.
        var move = node.MoveTo(Vector3.One, 0.1f).OnComplete(() => Assert.Fail("Completed without a target."));
        var real = Tween.Over(0.1f, _ => { }).InRealTime();
        Clock.Scale = 0;
        Seconds(0.5f);
        Assert.True(real.IsComplete);
        Assert.True(Tweens.IsTweening(node));

        node.Destroy();
        Frames();
        Assert.False(move.IsPlaying);
    }

    [Fact]
    public void A_punch_swells_and_ends_where_it_began()
    {
        var node = new Node("target");
        node.PunchScale(new Vector3(0.9f), 0.3f);
        Seconds(0.1f);
        // A third of the way through, the punch is at its full 0.9 on top of the scale of 1.
        Assert.Equal(1.9f, node.LocalScale.X, 0.05f);
        Tweens.CompleteAll(node);
        Assert.Equal(Vector3.One, node.LocalScale);
    }

    [Fact]
    public void An_endless_tween_goes_back_and_forth_and_only_stops_when_completed()
    {
        var value = 0f;
        var tween = Tween.To(0, 1, 1, next => value = next).Eased(Ease.Linear).Repeat(backAndForth: true).On(this);
        Seconds(1.75f);
        Tweens.CompleteAll(this);
        Seconds(1);
        // One second up and 0.75 s back leave 0.25. Completing an endless tween leaves the value
        // there, since it has no last end to jump to.
        Assert.Equal(0.25f, value, 0.01f);
        Assert.False(tween.IsComplete);
    }
}
