/*
 * Shows the couplet in one of three states: blank paper with the brush waiting, both lines
 * written, or the lines being brushed in. Show compares the new flag with the one kept from its
 * last call, and starts Write only for a change from false to true.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>The second line of the couplet. It stays blank until the last boss has gone home; then a brush writes it, once.</summary>
public sealed class Couplet : Component
{
    private const float SecondsACharacter = 1.1f, Rise = 112;
    private const int WriteSound = 100100000;

    [Part] private Node paper = null!;
    [Part] private Label first = null!, second = null!;
    [Part] private Box brush = null!;

    private bool? wasWritten;

    public void Show(bool isWritten)
    {
        // Null before the first call, so a couplet that is already written when first shown
        // appears at once, without the brush.
        var isNews = wasWritten == false && isWritten;
        wasWritten = isWritten;
        paper.Active = !isWritten;
        first.Alpha = second.Alpha = isWritten && !isNews ? 1 : 0;
        brush.Node.Active = !isWritten || isNews;
        if (isNews)
            Run(Write());
    }

    private IEnumerator<Wait> Write()
    {
        var rest = brush.At;
        foreach (var (index, character) in new[] { first, second }.Index())
        {
            Game.Play(WriteSound);
            // Index 0 starts 112 above the brush's resting height, index 1 level with it.
            var top = rest + new Vector2(-40, Rise * (1 - index));
            var stroke = Tween.Over(SecondsACharacter, share =>
            {
                character.Alpha = share;
                brush.At = top + new Vector2(MathF.Sin(share * 14) * 22, -share * 60);
            }).Eased(Ease.Linear).On(this).InRealTime();
            yield return Wait.Until(() => !stroke.IsPlaying);
        }

        brush.Node.Active = false;
        brush.At = rest;
    }
}
