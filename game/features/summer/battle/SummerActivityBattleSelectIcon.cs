namespace Tideward.Features.Summer;

/// <summary>A sign that stays over a place of the beach while the camera moves.</summary>
public sealed class SummerActivityBattleSelectIcon : Component
{
    private const float FadeSeconds = 0.16f;

    [Part(".")] private Box box = null!;
    [Part(".")] private Group group = null!;
    [Part(".")] public Button button = null!;
    [Part(Optional = true)] private Image? rawImage = null;
    [Part(Optional = true)] private Label? text = null;
    [Part(Optional = true)] private LitStars? stars = null;
    [Part(Optional = true)] private Node? padlock = null;

    private Node? targetTransform;

    public void Set(Action action) => button.OnClick = _ => action();

    /// <param name="gray">It is closed; the click says why.</param>
    public void Set(Node target, bool gray, Action action, string texture, string caption, int star)
    {
        targetTransform = target;
        Set(action);
        rawImage?.Sprite = Game.Load<Sprite>(texture) ?? rawImage.Sprite;
        text?.Text = caption;
        stars?.Show(int.PopCount(star & SummerLine.AllStars));
        padlock?.Active = gray;
        Locate();
    }

    /// <summary>As a tap on it.</summary>
    public void Choose() => button.OnClick!(button);

    public void Show()
    {
        Node.Active = true;
        button.Interactable = true;
        Fade(1);
    }

    public void Hide()
    {
        button.Interactable = false;
        Fade(0).OnComplete(() => Node.Active = false);
    }

    // Late, so that it does not trail a beach that moves in this frame.
    protected override void OnLateStep() => Locate();

    private Tween Fade(float alpha)
    {
        Tweens.StopAll(group);
        return group.FadeTo(alpha, FadeSeconds).InRealTime();
    }

    private void Locate()
    {
        if (targetTransform.IsAlive())
            box.At = Node.Parent!.Get<Box>()!.ScreenToLocal(targetTransform.Get<Box>()!.ScreenRect.Center);
    }
}
