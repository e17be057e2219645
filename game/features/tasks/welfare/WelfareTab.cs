namespace Tideward.Features.Tasks;

/// <summary>
/// A bookmark of the welfare page, and the view behind it. A feature brings its own bookmark: a class that derives from this is
/// found automatically.
/// </summary>
/// <param name="name">Its place among the others, and its caption.</param>
/// <param name="view">The template with its <see cref="RAUI"/>.</param>
public abstract class WelfareTab(RechargeActivePageName name, string view)
{
    private static readonly WelfareTab[] All =
    [
        .. TypeCatalog.All(typeof(WelfareTab))
            .Select(type => (WelfareTab)Activator.CreateInstance(type)!)
            .OrderBy(tab => tab.Order),
    ];

    public static IEnumerable<WelfareTab> Open => All.Where(tab => tab.IsOpen);

    public RechargeActivePageName Name => name;
    public string View => view;
    public virtual string Caption => DatasManager.DataUtils.GetEnumString(name) ?? "";

    public virtual int Order => (int)name;
    public virtual bool IsOpen => true;

    /// <summary>Whether something is waiting there, which a red dot shows.</summary>
    public virtual bool IsLit => false;

    /// <summary>Sends for the next reward that waits there; null when there is none that can be taken along with others.</summary>
    public virtual Func<HttpManager.Operation>? NextClaim => null;
}
