namespace Tideward.Media;

/// <summary>The title that follows a movie. The index is shown as it stands; the title is the key of a story text.</summary>
public sealed record ChapterCard(string chapterIndex, string title);

/// <summary>
/// Plays a movie of the story, with a skip that asks first, and then a chapter's title card if there is one. It waits for a player who
/// is away.
/// </summary>
public sealed class VideoManage : Component
{
    private const string CardTemplate = "baomu";
    private const string HideAnim = "HideAnim";
    private const float FadeSeconds = 0.5f;

    /// <summary>The share of its entrance after which the card may be closed.</summary>
    private const float CardReadable = 2 / 3f;

    /// <summary>How long the card then stands before a reader who need not close it.</summary>
    private const float CardSeconds = 2;

    private const int SkipQuestion = 10011140;

    [Part] private MoviePlayer movieCtr = null!;
    [Part] private Button skip = null!;
    [Part] private Image black = null!;

    private Node? cardView;
    private bool moviePlayEnd, isAsked;

    /// <summary>A reader who lets the story run by itself need not close the card.</summary>
    public Func<bool> ClosesCard { get; set; } = () => false;

    /// <param name="endAction">
    /// Called once: when the view has faded and hidden itself, or, with a card, when that is closed.
    /// </param>
    public void SetVideo(string videoName, ChapterCard? card, Action? endAction)
    {
        StopRoutines();
        Tweens.StopAll(black);
        cardView?.Destroy();
        moviePlayEnd = isAsked = false;
        black.Alpha = 1;
        skip.Enabled = true;
        skip.OnClick = _ => Skip();
        movieCtr.Volume = LocalStorage.musicVolume;
        movieCtr.Node.Active = false;
        movieCtr.Path = videoName;
        Node.Active = true;
        movieCtr.Node.Active = true;
        Run(Story(card, endAction));
    }

    public void MovieEnd() => moviePlayEnd = true;

    /// <summary>Uncovers what has been laid beneath it, and is gone.</summary>
    public void Leave()
    {
        if (Node.Active)
            Tween.To(1f, 0f, FadeSeconds, alpha => black.Alpha = alpha).On(black).InRealTime().OnComplete(Node.Destroy);
        else
            Node.Destroy();
    }

    /// <summary>The back key asks whether to skip the movie, and closes the card after it.</summary>
    public void StepBack()
    {
        if (skip.Enabled && !isAsked)
            skip.ClickEvent();
    }

    /// <summary>
    /// The keys that continue a story close the card. A movie goes on in spite of them: one stroke too many would ask about it before a
    /// picture was seen.
    /// </summary>
    protected override void OnStep()
    {
        movieCtr.Paused = isAsked || !App.IsPlayerHere;
        if ((Game.GoesOn() || Input.WentDown(Key.J)) && cardView.IsAlive() && OLUIRoot.IsEventSventSystemEnabled())
            StepBack();
    }

    /// <summary>The film stays in sight behind the question, which lets presses through to this button.</summary>
    private void Skip()
    {
        if (isAsked)
            return;
        isAsked = true;
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(SkipQuestion), cancel: "",
            okEvent: _ => MovieEnd(), cancelEvent: _ => isAsked = false, isBlur: false, isHarmless: true);
    }

    private IEnumerator<Wait> Story(ChapterCard? card, Action? endAction)
    {
        var cardLoad = card is null ? null : Game.Load<Template>(CardTemplate, callBackWithResult: null);
        yield return Wait.Until(() => moviePlayEnd || movieCtr.Status != MovieStatus.Playing);
        skip.Enabled = isAsked = false;
        movieCtr.Node.Active = false;
        if (cardLoad is not null)
            yield return cardLoad.Finished;

        if (cardLoad?.data is Template template)
        {
            yield return Wait.For(ShowCard(template, card!));
            endAction?.Invoke();
            yield break;
        }

        Tween.To(1f, 0f, FadeSeconds, alpha => black.Alpha = alpha).On(black).OnComplete(() =>
        {
            // Hidden first, since the end action may begin the next movie.
            Node.Active = false;
            endAction?.Invoke();
        });
    }

    private IEnumerator<Wait> ShowCard(Template template, ChapterCard card)
    {
        cardView = template.Spawn(Node);
        cardView.SiblingIndex = skip.Node.SiblingIndex;
        cardView.Find("area/chapterIndex")?.Get<Label>()?.Text = card.chapterIndex;
        cardView.Find("area/chapterTitle")?.Get<Label>()?.Text = LanguageTools.GetStroyData(card.title) ?? card.title;
        var motion = cardView.Get<StateMachine>()!;
        yield return Wait.Until(() => motion.Current().NormalizedTime >= CardReadable);

        skip.Enabled = true;
        skip.OnClick = _ => Close();
        cardView.Find("close")?.Get<Button>()?.OnClick = _ => Close();
        for (var seconds = 0f; skip.Enabled && !(ClosesCard() && seconds > CardSeconds); seconds += App.SeenDelta)
            yield return Wait.Frame;
        Close();
        yield return Wait.Until(() => motion.Current() is { Name: HideAnim, NormalizedTime: >= 1 });

        void Close()
        {
            if (skip.Enabled)
                motion.Play(HideAnim);
            skip.Enabled = false;
        }
    }
}
