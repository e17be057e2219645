namespace Tideward.Features.Story;

/// <summary>The card at the end of a chapter.</summary>
public sealed class DialogChapterEnd : Component
{
    private const int FanfareSound = 100220000;

    [Part(".")] private StateMachine animator = null!;
    [Part] private Label chapter = null!;

    /// <summary>Ends when the card has been up long enough to read.</summary>
    public IEnumerator<Wait> Show(string chapterName)
    {
        Node.Active = true;
        chapter.Text = chapterName;
        Game.Play(FanfareSound);
        return AnimatorUtils.Play(animator, ViewMotion.Show);
    }
}
