namespace Tideward.Features.Collaboration;

/// <summary>
/// A room of the guest harbour. It asks for what it shows whenever it opens, and leads back to where she came from.
/// </summary>
public abstract class GuestRoomPage<T> : OLUIPage<T>
    where T : BaseUI
{
    private HttpManager.Operation[] asked = [];

    protected GuestRoomPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = typeof(T).Name;

    /// <summary>What is refused leaves its part of the room as it was.</summary>
    public override bool IsLoading() => Array.Exists(asked, each => !each.finish);

    public override void StepBack() => ClosePage(this);

    protected override void StartLoad() => asked = [.. Ask()];

    protected abstract IEnumerable<HttpManager.Operation> Ask();
}

/// <summary>A window that lies over a room, and is built anew each time.</summary>
public abstract class GuestPopUpPage<T> : OLUIPage<T>
    where T : BaseUI
{
    protected GuestPopUpPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = typeof(T).Name;
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);
}
