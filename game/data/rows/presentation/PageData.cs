namespace Tideward.Data;

/// <summary>A page that other rows can lead to by name.</summary>
public sealed class PageData : BaseData
{
    public string PageName = "";

    /// <summary>The name of the page's class.</summary>
    public string PageType = "";

    public static PageData? Find(string name) =>
        Array.Find(DatasManager.Gets<PageData>(), row => row.PageName == name || row.PageType == name);
}
