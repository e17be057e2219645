namespace Tideward.Features.Story;

/// <summary>
/// One of the four places on the stage. Its character walks in from her side, and steps back while others speak.
/// </summary>
public sealed class DialogRoleManage : Component
{
    public const float EntrySeconds = 0.3f;

    private const float HighlightSeconds = 0.2f;
    private const float EntryDistance = 70;
    private const float ListenerSwell = 0.97f;
    private const float CallerSwell = 0.74f;
    private const float HopHeight = 12;

    /// <summary>How far from the middle the inner places are: alone, and beside somebody at the edge.</summary>
    private const float AloneAt = 240, BesideAt = 170;

    /// <summary>0 to 3, from the left.</summary>
    public int pos;

    public Color listenerTint;

    [Part] public DialogFigure figure = null!;
    [Part] public Node textboxtarget = null!;

    [Part(".")] private Box place = null!;
    [Part] private Mask wireLess = null!;
    [Part] private Node screen = null!, border = null!, soundonly = null!;
    [Part] private Box roleObject = null!;
    [Part("roleObject")] private Group fade = null!;

    public DialogRoleInfoData? role { get; private set; }
    public bool isEnable => role is not null;
    public bool IsOnRight => pos >= 2;

    private bool IsAtEdge => pos is 0 or 3;

    private float Outside => IsOnRight ? EntryDistance : -EntryDistance;

    /// <summary>Once a position is given, it stays with the slot, even for later characters.</summary>
    public void CreateRole(DialogCreateDialogRole.roleStyle roleStyle, DialogRoleInfoData data, Float2 position, int roleSkin)
    {
        role = data;
        place.At = Toward(position);
        place.Swell = 1;
        screen.Active = border.Active = wireLess.Enabled = roleStyle == DialogCreateDialogRole.roleStyle.Radio;
        wireLess.Box.Swell = wireLess.Enabled ? CallerSwell : 1;
        figure.Node.Active = data.roleImgPath.Length > 0;
        soundonly.Active = !figure.Node.Active;
        Tweens.StopAll(this);
        roleObject.Node.Active = true;
        roleObject.At = Vector2.Zero;
        fade.Alpha = 1;
        figure.Become(data, roleSkin);
        figure.Tint = Color.White;
    }

    public void PlayDefaultAnimation() => Walk(0, 1).Eased(Ease.OutCubic);

    public void PlayDefaultHideAnimation()
    {
        role = null;
        Walk(1, 0).Eased(Ease.InQuad).OnComplete(HideRoleObject);
    }

    public void HideRoleObject()
    {
        role = null;
        roleObject.Node.Active = false;
    }

    public void MoveTo(Float2 position, float scale, float seconds)
    {
        var from = place.At;
        var to = Toward(position);
        var swell = place.Swell;
        Tween.Over(seconds, share => (place.At, place.Swell) = (Vector2.Lerp(from, to, share), float.Lerp(swell, scale, share)))
            .On(place).InRealTime();
    }

    /// <summary>Brings the character forward into the light, or lets her listen in the shade.</summary>
    public void SetActive(bool bl)
    {
        figure.Speech = null;
        if (bl)
            Node.MoveToFront();
        else if (IsAtEdge)
            Node.SiblingIndex = 0; // so that what the character holds or wears never hides her neighbour's face
        Tweens.StopAll(figure);
        Tween.To(figure.Tint, bl ? Color.White : listenerTint, HighlightSeconds, tint => figure.Tint = tint)
            .On(figure).InRealTime();
        Tween.To(roleObject.Swell, bl ? 1 : ListenerSwell, HighlightSeconds, swell => roleObject.Swell = swell)
            .On(figure).InRealTime();
    }

    public void SetFace(int faceIndex)
    {
        figure.SetFace((Mood)faceIndex);
        if ((Mood)faceIndex == Mood.Joy)
            Tween.Over(EntrySeconds, Hop).On(this).Eased(Ease.Linear).InRealTime();

        void Hop(float time) => roleObject.At = roleObject.At with { Y = MathF.Sin(time * MathF.PI) * HopHeight };
    }

    /// <summary>Of an inner place: steps towards the middle for a neighbour at the edge, unless a script has placed her.</summary>
    public void MakeRoom(bool hasNeighbour)
    {
        if (IsAtEdge || MathF.Abs(place.At.X) is not (AloneAt or BesideAt))
            return;
        var goal = (hasNeighbour ? BesideAt : AloneAt) * MathF.Sign(place.At.X);
        if (goal != place.At.X && isEnable)
            Tween.To(place.At.X, goal, EntrySeconds, x => place.At = place.At with { X = x }).On(place).InRealTime();
        else
            place.At = place.At with { X = goal };
    }

    private Vector2 Toward(Float2 position) =>
        new(position.x == 0 ? place.At.X : position.x, position.y == 0 ? place.At.Y : position.y);

    private Tween Walk(float from, float to)
    {
        Place(from);
        return Tween.To(from, to, EntrySeconds, Place).On(this).InRealTime();

        void Place(float share)
        {
            fade.Alpha = share;
            roleObject.At = roleObject.At with { X = Outside * (1 - share) };
        }
    }
}
