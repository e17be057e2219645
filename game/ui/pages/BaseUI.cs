namespace Tideward.UI;

/// <summary>The base of views, and of the panels inside them that show and hide on their own.</summary>
public class BaseUI : Component
{
    public static readonly EventName UPDATE = new("Update");

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    public string hideAnimName = ViewMotion.Hide;

    /// <summary>A hide that was requested during another animation, and follows it.</summary>
    private Action? afterAnim;

    /// <summary>Null for a panel.</summary>
    public OLUIPage? page { get; internal set; }

    public bool isAniming { get; private set; }

    /// <summary>
    /// What the player has chosen here, where no tab and no list holds it: a number, or a tuple of several things. Her visit keeps it
    /// while another page is open, and sets it when she comes back, unless it is null. By then the view may be a new one.
    /// </summary>
    public virtual object? Place
    {
        get => null;
        set { }
    }

    /// <summary>Draws the view from its page's data, at every show.</summary>
    public virtual void RefreshData(object? data) { }

    /// <summary>
    /// The same for a player who returns from a page that covered this one, or from a battle. Her tabs, her <see cref="Place"/> and
    /// what she had scrolled to are put back afterwards.
    /// </summary>
    public virtual void ComeBack() => RefreshData(page?.data);

    /// <summary>Does nothing, and never calls back, on a view that is inactive or animating already.</summary>
    public void PlayAnim(string animName, Action? action = null, bool lockClick = true)
    {
        if (Node.ActiveInTree && !isAniming)
            Game.instance.Run(Animate(animName, action, lockClick));
    }

    public void HideAndPlayAnim(string? animName = null) => Leave(animName, Disable);

    public void CloseAndPlayAnim(string? animName = null) => Leave(animName, Close);

    public virtual void Disable()
    {
        isAniming = false;
        Node.Active = false;
    }

    public virtual void Close()
    {
        isAniming = false;
        Node.Destroy();
    }

    public virtual void SetActive(bool v, string? showAnimName = null, string? hideAnimName = null)
    {
        if (!v)
        {
            HideAndPlayAnim(hideAnimName);
            return;
        }

        afterAnim = null;
        Node.Active = true;
        if (!string.IsNullOrEmpty(showAnimName))
            PlayAnim(showAnimName);
    }

    /// <summary>Only plays the animation; the view stays active.</summary>
    public void SetVisible(bool v) => PlayAnim(v ? ViewMotion.Show : ViewMotion.Hide);

    /// <summary>Waits in game time, and dies with the view.</summary>
    public Routine CallDelayEvent(float time, Action? action) => Run(Game.instance.DelayEvent(time, action));

    protected override void OnStep()
    {
        eventDispatcher.DispatchEvent(UPDATE);
        page?.Update();
    }

    private void Leave(string? animName, Action end)
    {
        if (isAniming)
            afterAnim = () => Leave(animName, end);
        else
            PlayAnim(animName ?? hideAnimName, end);
    }

    private IEnumerator<Wait> Animate(string animName, Action? action, bool lockClick)
    {
        using var inputLock = lockClick ? OLUIRoot.LockInput() : null;
        isAniming = true;
        yield return Wait.For(ViewMotion.Play(animName, Node));
        isAniming = false;
        var next = afterAnim;
        afterAnim = null;
        action?.Invoke();
        next?.Invoke();
    }
}

/// <summary>A view that knows the class of its page.</summary>
public class BaseUI<T> : BaseUI
    where T : OLUIPage
{
    public T? GetPage() => page as T;
}

/// <summary>The base of the icons that show a tip.</summary>
public class BaseTipsIcon : BaseUI;

/// <summary>A view that remembers one value for each of its nodes.</summary>
public class BaseAdvanceUI : BaseUI
{
    private readonly Dictionary<Node, object?> tboj = [];

    /// <summary>The first value given for a node stays.</summary>
    public object? GetAdvUIData(Node obj, object? o) => tboj.TryAdd(obj, o) ? o : tboj[obj];
}
