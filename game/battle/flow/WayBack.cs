namespace Tideward.Battles.Flow;

/// <summary>
/// Where the player goes after a battle: the page that the stage belongs to, unless whoever launched it says otherwise.
/// </summary>
public class WayBack
{
    static WayBack() => World.Resetting += () => Current = new WayBack();

    public static WayBack Current { get; set; } = new();

    /// <summary>Starts to load the page while the result is still on the screen.</summary>
    public virtual void PreLoad() => OLUIPage.PreLoadPage<ChapterPage>();

    public virtual IEnumerator<Wait> Show(bool win)
    {
        var isShown = false;
        switch (DatasManager.TryGet1<StageData>(UICommonData.stageId))
        {
            case { MapID: not 0 }:
                throw new NotImplementedException("the way back to a stage map");
            case { SceneType: SceneType.WeekdayDungeon }:
                OLUIPage.ShowPage<WeekActivityPage>(callback: () => isShown = true);
                break;
            default:
                OLUIPage.ShowPage<ChapterPage>(callback: () => isShown = true);
                break;
        }

        yield return Wait.Until(() => isShown);
    }
}
