namespace Tideward.Features.Tutorial;

/// <summary>Shows one command above all pages: a frame or a hand on its target, and a pilot who says what to do there.</summary>
public sealed class GuideUI : Component
{
    private const float FadeInPerSecond = 5, FadeOutPerSecond = 8;
    private const float FramePadding = 6;
    private const float ScreenMargin = 12;
    private const float DragSeconds = 1.4f;

    /// <summary>At home, words beside the doors stand before the pilot who lives there, but not before her face.</summary>
    private const float BelowHerFace = -72;

    /// <summary>The room of a target in a scene, which has no size on the screen, and no frame that would cover it.</summary>
    private static readonly Vector2 PointSize = new(64);

    /// <summary>By <see cref="Direction"/>.</summary>
    private static readonly Vector2[] Sides = [Vector2.UnitY, -Vector2.UnitX, -Vector2.UnitY, Vector2.UnitX];

    /// <summary>From the side that a command wishes for: the opposite one is tried before the two between them.</summary>
    private static readonly int[] Turns = [0, 2, 1, 3];

    [Part] public Box mark = null!;

    private readonly Babble babble = new();

    [Part(".")] private Box area = null!;
    [Part(".")] private Group canvasGroup = null!;
    [Part] private Node rectMark = null!;
    [Part] private Box panel = null!, rectArrow = null!, dragMark = null!;
    [Part("panel")] private TextAnimation desc = null!;
    [Part] private DialogFigure figure = null!;

    private EventTriggerListener? button;
    private GuideCommand? spoken;
    private float shownSeconds;
    private int currentAudio;
    private string said = "";

    public enum Direction
    {
        Top,
        Left,
        Buttom,
        Right,
    }

    public enum SkinType
    {
        Drag,
        Rect,
    }

    public static GuideUI? instance => GuideManager.instance?.Node.GetBelow<GuideUI>();

    /// <summary>Null while the overlay is hidden.</summary>
    public GuideCommand? cmd { get; private set; }

    public Node? target { get; private set; }

    /// <summary>Whether the words lie there. A tap on them is meant for nothing behind them that fills the screen.</summary>
    public bool SpeaksAt(Vector2 point) => cmd is not null && panel.Node.Active && panel.ScreenRect.Contains(point);

    /// <summary>Whether it has faded in, and its text is complete.</summary>
    public bool IsSettled => canvasGroup.Alpha == 1 && !(panel.Node.Active && desc.IsTyping);

    /// <summary>Shows the command, or with none fades out.</summary>
    public void SetDataByGuideCommand(GuideCommand? next)
    {
        if (next != cmd)
        {
            var left = cmd;
            cmd = next;
            FunnelStep.Shown = next is { group: { } group } ? (group.id, next.step) : null;
            shownSeconds = 0;
            ChangeCurrentButton(null);
            left?.leave?.Invoke();
            if (next is not null)
                Introduce(next);
        }

        if (cmd?.target?.Invoke() is { } node && node != target)
            ChangeCurrentButton(node);
        Refresh();
    }

    protected override void OnCreate()
    {
        figure.Speech = desc;
        PadRoads.Words = panel;
        desc.LetterTyped += babble.Say;
    }

    protected override void OnDestroy() => FunnelStep.Shown = null;

    protected override void OnLateStep()
    {
        shownSeconds += Clock.RealDelta;
        var change = (cmd is null ? -FadeOutPerSecond : FadeInPerSecond) * Clock.RealDelta;
        canvasGroup.Alpha = Math.Clamp(canvasGroup.Alpha + change, 0, 1);
        if (cmd is null && canvasGroup.Alpha == 0)
            panel.Node.Active = mark.Node.Active = false;

        // The player may lay the gamepad down, or take it up, while she reads.
        if (cmd is { text.Length: > 0 } && WordsOf(cmd) != said)
            Say(WordsOf(cmd));
        Refresh();
    }

    private void Introduce(GuideCommand command)
    {
        canvasGroup.Alpha = 0;
        mark.Node.Active = true;
        panel.Node.Active = command.text.Length > 0;
        dragMark.Node.Active = command.skinType == SkinType.Drag;
        rectArrow.Node.Active = command.skinType == SkinType.Rect;
        if (command.audio != 0 && command.audio != currentAudio)
        {
            currentAudio = command.audio;
            Game.Play(currentAudio);
        }

        if (command.text.Length == 0)
            return;

        var role = DatasManager.Gets<DialogRoleInfoData>().First(role => role.latinName == command.icon);
        figure.Become(role);
        figure.SetFace(command.face);

        // A line that was only hidden for a moment is not spoken again.
        babble.SpeakAs(role, silent: command.audio != 0 || command == spoken);
        spoken = command;
        desc.SetDialogName(role.dialogRoleName);
        Say(WordsOf(command));
    }

    private static string WordsOf(GuideCommand command) =>
        Input.IsOnGamepad && command.padText.Length > 0 ? command.padText : command.text;

    private void Say(string words)
    {
        said = words;
        desc.PlayText(words);
    }

    private void ChangeCurrentButton(Node? node)
    {
        if (button.IsAlive())
        {
            button.onClick -= TargetClicked;
            button.onDown -= TargetPressed;
        }

        target = PadLesson.Goal = node;
        button = node is not null && (cmd?.click ?? cmd?.mouseDown) is not null ? EventTriggerListener.Get(node) : null;
        button?.onClick += TargetClicked;
        button?.onDown += TargetPressed;
    }

    private void TargetClicked(Node node) => cmd?.click?.Invoke();

    private void TargetPressed(Node node) => cmd?.mouseDown?.Invoke();

    /// <summary>Follows the target, which may be sliding in with its page.</summary>
    private void Refresh()
    {
        if (cmd is null || !target.IsAlive())
            return;
        if (target.Get<Box>() is { ScreenRect: var rect })
        {
            // The word of a door may stand below it.
            var word = target.Find("Caption")?.Get<Box>()?.ScreenRect ?? rect;
            var min = area.ScreenToLocal(rect.Min with { Y = MathF.Min(rect.Min.Y, word.Min.Y) });
            var max = area.ScreenToLocal(rect.Max with { Y = MathF.Max(rect.Max.Y, word.Max.Y) });
            rectMark.Active = true;
            mark.At = (min + max) / 2 + cmd.offest;
            mark.Size = (max - min) * cmd.scale + new Vector2(2 * FramePadding);
        }
        else if ((cmd.targetCamera?.Invoke() ?? Game.mainCamera) is { } camera)
        {
            mark.At = area.ScreenToLocal(camera.WorldToScreen(target.Position).XY()) + cmd.offest;
            mark.Size = PointSize;
            rectMark.Active = false;
            PadLesson.PlaceInScene = mark.ScreenRect.Center;
        }

        PlaceWords(cmd);

        if (cmd.dragGoal?.Invoke() is { } goal)
            cmd.dragOffest = area.ScreenToLocal(goal) - mark.At;

        // The hand rests for a quarter of its round, travels for a half, and rests again.
        var travelled = Math.Clamp((shownSeconds / DragSeconds % 1 - 0.25f) * 2, 0, 1);
        dragMark.At = cmd.dragOffest * (cmd.dragToTarget ? 1 - travelled : travelled);
    }

    /// <summary>At the edge of the screen the wished side may have no room, and the words would cover what they speak of.</summary>
    private void PlaceWords(GuideCommand command)
    {
        var room = (area.Rect.Size - panel.Size) / 2 - new Vector2(ScreenMargin);
        var isHome = OLUIPage.GetUIPage<MainPage>() is { gameObject.ActiveInTree: true };
        var leastCovered = float.PositiveInfinity;
        foreach (var turn in Turns)
        {
            var side = ((int)command.direction + turn) % Sides.Length;
            var beside = mark.At + Sides[side] * ((mark.Size + panel.Size) / 2 + new Vector2(command.distance));
            var at = Vector2.Clamp(beside + command.panelOffest, -room, room);
            if (isHome && Sides[side].X < 0)
                at.Y = MathF.Min(at.Y, BelowHerFace);
            var shared = Vector2.Max(Vector2.Zero, (mark.Size + panel.Size) / 2 - Vector2.Abs(mark.At - at));
            if (shared.X * shared.Y >= leastCovered)
                continue;
            leastCovered = shared.X * shared.Y;
            panel.At = at;
            rectArrow.At = Sides[side] * mark.Size / 2;
            rectArrow.Node.LocalAngles = new Vector3(0, 0, side * 90);
            if (leastCovered == 0 || !panel.Node.Active)
                return;
        }
    }
}
