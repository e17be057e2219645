namespace Tideward.Features.Summer;

/// <summary>
/// The beach of the summer line. Shown with "play" it opens the corner with the games, with "battle" the stages, and with an
/// action whatever that does with the view.
/// </summary>
public sealed class SummerActivityPage : OLUIPage
{
    public const string Play = "play", Battle = "battle";

    public SummerActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/Chapter/SummerActivityPage";
        destoryOnDisable = true;
    }

    public SummerActivityUI ui { get; private set; } = null!;

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<SummerActivityUI>()!;
        ui.page = this;
    }

    public override void Active()
    {
        base.Active();
        ui.Init();
        ui.Show();
        if (Equals(data, Play))
            ui.ShowPlay();
        else if (Equals(data, Battle))
            ui.ShowBattle(returnToStage: false);
        else if (data is Action<SummerActivityUI> action)
            action(ui);
    }

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();
}
