namespace Tideward.Features.Collaboration;

/// <summary>A window that lies over a room, and is rebuilt each time.</summary>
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
