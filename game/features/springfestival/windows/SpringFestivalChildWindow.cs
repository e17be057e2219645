namespace Tideward.Features.SpringFestival;

/// <summary>A window that one of the buttons at the tower's right opens.</summary>
public abstract class SpringFestivalChildWindow : BaseUI
{
    public virtual void Show() => SetActive(true);

    public virtual void Hide() => SetActive(false);
}

/// <summary>How the tower is climbed.</summary>
public sealed class SpringFestivalExplainUI : SpringFestivalChildWindow
{
    private const int TimeText = 12812, InfoText = 12813;

    [Part] private Label activityTime = null!, activityInfo = null!;

    public override void Show()
    {
        base.Show();
        activityTime.Text = DataTools.GetLanguageString(TimeText);
        activityInfo.Text = DataTools.GetLanguageString(InfoText);
    }
}
