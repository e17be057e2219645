namespace Tideward.UI;

/// <summary>A page that asks for what it shows whenever it opens, and leads back to the page before it.</summary>
public abstract class FreshPage<T> : OLUIPage<T>
    where T : BaseUI
{
    private HttpManager.Operation[] asked = [];

    protected FreshPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = typeof(T).Name;

    /// <summary>A refused request counts as answered: the page opens, and shows what it knew before.</summary>
    public override bool IsLoading() => Array.Exists(asked, each => !each.finish);

    public override void StepBack() => ClosePage(this);

    protected override void StartLoad() => asked = [.. Ask()];

    protected abstract IEnumerable<HttpManager.Operation> Ask();
}
