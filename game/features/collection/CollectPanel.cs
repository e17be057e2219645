namespace Tideward.Features.Collection;

/// <summary>An open album.</summary>
public abstract class CollectPanel : BaseUI
{
    private const int CompleteText = 10070301, MissingText = 10070303;

    [Part] protected Label campName = null!, campEnglish = null!, percent = null!, count = null!, campCount = null!;
    [Part] private Image emblem = null!;

    /// <summary>The place of the camp whose sheet is shown.</summary>
    public int showIndex { get; set; }

    /// <summary>An info lies over the sheet, which then stays as it is.</summary>
    public virtual bool IsCovered { get; set; }

    protected CollectPageUI collectPageUI { get; private set; } = null!;

    /// <summary>Called once, when the album opens.</summary>
    public virtual void RefreshPanel(CollectPageUI page)
    {
        collectPageUI = page;
        var (got, total) = CollectPageUI.ProgressOf(page.pagetype);
        percent.Text = $"{(total > 0 ? 100f * got / total : 0):0.0}%";
        count.Text = $"{got} / {total}";
    }

    /// <summary>Shows the sheet of a camp.</summary>
    public virtual void SwitchBtnClick(CampCnNameData camp)
    {
        var (got, total) = CampTab.ProgressOf(camp, collectPageUI.pagetype);
        campName.Text = camp.WidgetCampCn;
        campEnglish.Text = CampTab.EnglishNameOf(camp);
        campCount.Text = total == 0 ? ""
            : got == total ? DataTools.GetLanguageString(CompleteText)
            : DataTools.GetLanguageString(MissingText, total - got);
        emblem.Sprite = Game.Load<Sprite>(CampTab.EmblemOf(camp));
    }
}
