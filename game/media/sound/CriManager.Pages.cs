namespace Tideward.Media;

// The music that belongs to a page, and all music that continues where it stopped.
public sealed partial class CriManager
{
    /// <summary>By cue sheet, how many milliseconds of its music had played when it stopped.</summary>
    private readonly Dictionary<string, long> stoppedAt = [];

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

    public BaseAtom? Play(OLUIPage page) =>
        GetPageBGM(page) is { } sheet ? Continue(new CriTableData { CueSheet = sheet, CueName = sheet }) : null;

    /// <summary>
    /// A player returns to a page, or to a fight, so often that she would otherwise only hear the beginning of its music.
    /// </summary>
    private BaseAtom Continue(CriTableData row)
    {
        var sheet = row.CueSheet;
        var music = CustomPlay(row, music => music.startTime = (int)stoppedAt.GetValueOrDefault(sheet));
        music.Removed += ended => stoppedAt[sheet] = ended.time % Math.Max(ended.GetLength(), 1);
        return music;
    }
}
