/*
 * Lets a scroll view rest only on whole pages: the end of a drag, the wheel and both buttons go
 * through TurnTo, which sets curPage and starts a routine that slides Progress to that page. A new
 * drag or turn stops the running slide first. Enabling the view returns it to the first page.
 */
namespace Tideward.UI;

/// <summary>A scroll view that rests on whole pages, one for each child of its content, with buttons and a counter.</summary>
public sealed class ScrollRectPage : ScrollView
{
    private const float Arrived = 0.01f;

    public Button? previous, next;
    public Label? pageText;

    /// <summary>Speed of the snapping, in lengths of the whole content a second.</summary>
    public float speed = 1;

    private float prePostion;
    private Routine? snapping;

    public int curPage { get; private set; }

    private int maxPage => Math.Max(Content.Node.Children.Count - 1, 0);

    /// <summary>0 on the first page, 1 on the last.</summary>
    private float Progress
    {
        get => Horizontal ? Position.X : 1 - Position.Y;
        set => Position = new Vector2(value, 1 - value);
    }

    public void TurnTo(int page)
    {
        curPage = Math.Clamp(page, 0, maxPage);
        previous?.Interactable = curPage > 0;
        next?.Interactable = curPage < maxPage;
        snapping?.Stop();
        snapping = Run(StartScroll());
    }

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        snapping?.Stop();
        prePostion = Progress;
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        // The floor gives the page at or before the present place, and a forward drag adds one, so
        // a short drag is enough. With five pages, maxPage is 4: forward from 0.25 to 0.3 gives 1
        // + 1 = 2, back from 0.5 to 0.45 gives 1.
        TurnTo((int)MathF.Floor(Progress * maxPage) + (Progress > prePostion ? 1 : 0));
    }

    public override void OnWheel(PointerEvent pointer)
    {
        if (pointer.Notches != 0)
            TurnTo(curPage - Math.Sign(pointer.Notches));
    }

    protected override void OnEnable()
    {
        previous?.OnClick = _ => TurnTo(curPage - 1);
        next?.OnClick = _ => TurnTo(curPage + 1);
        Progress = 0;
        TurnTo(0);
    }

    private IEnumerator<Wait> StartScroll()
    {
        // With a single page or nothing to scroll, the target is the present place, so the loop is
        // skipped and only the counter is written.
        var target = Range == Vector2.Zero || maxPage == 0 ? Progress : (float)curPage / maxPage;
        while (MathF.Abs(Progress - target) > Arrived)
        {
            Progress = Maths.MoveTowards(Progress, target, Clock.RealDelta * speed);
            yield return Wait.Frame;
        }

        Progress = target;
        pageText?.Text = $"{curPage + 1}/{maxPage + 1}";
    }
}
