namespace Tideward.Media;

// The music that belongs to a page.
public sealed partial class CriManager
{
    /// <summary>From the name of a page's class to its cue sheet; empty until the tables are loaded.</summary>
    public Dictionary<string, string> PageMusic
    {
        get
        {
            if (field.Count > 0 || !DatasManager.isInit)
                return field;
            foreach (var row in DatasManager.Gets<CriPageData>())
            {
                if (PageData.Find(row.PageName) is { } page)
                    field[page.PageType] = row.CueSheet;
            }

            return field;
        }
    } = [];

    public string? GetPageBGM(OLUIPage page) => PageMusic.GetValueOrDefault(page.GetType().Name);

    public bool IsPlayBGM(OLUIPage page) => GetPageBGM(page) is { } sheet && IsPlayBGM(sheet);

    public BaseAtom? Play(OLUIPage page) => GetPageBGM(page) is { } sheet ? Play(sheet, sheet) : null;
}
