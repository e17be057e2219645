namespace Tideward.Features.SpringFestival;

/// <summary>A window that one of the buttons at the tower's right opens.</summary>
public abstract class SpringFestivalChildWindow : BaseUI
{
    public virtual void Show() => SetActive(true);

    public virtual void Hide() => SetActive(false);
}

/// <summary>Such a window as a page of its own, for others than the tower's.</summary>
public abstract class SpringFestivalWindowPage<T> : OLUIPage<T>
    where T : SpringFestivalChildWindow
{
    protected SpringFestivalWindowPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = $"Prefabs/UI/SpringFestival/{typeof(T).Name}";

    public override void Awake(Node view)
    {
        base.Awake(view);
        view.Require<Button>("bgButton").OnClick = view.Require<Button>("closeButton").OnClick = _ => ClosePage(this);
    }

    public override void Refresh() => ui.Show();

    public override void StepBack() => ClosePage(this);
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
