namespace Tideward.Features.Collaboration;

/// <summary>The guest harbour at large. Each of its rooms is a door, and its wheels lead to the stages.</summary>
public sealed class VestaActivityPage : OLUIPage<VestaActivityPageUI>
{
    public VestaActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(VestaActivityPageUI);

    /// <summary>Where the next press of the back button leads, in place of the home page.</summary>
    public Action? BackAction { get; set; }

    /// <summary>Shows the hub to a player who comes from elsewhere, and takes her back there.</summary>
    public static void ShowFrom<TPage>()
        where TPage : OLUIPage, new() =>
        ShowPage<VestaActivityPage>(callback: () => GetUIPage<VestaActivityPage>()!.BackAction = () => ShowPage<TPage>());

    public override void Active()
    {
        base.Active();
        ui.Bump();
    }

    public override void Refresh() => ui.RefreshWindow();

    public override void StepBack()
    {
        var back = BackAction ?? (() => ShowPage<MainPage>());
        BackAction = null;
        back();
    }

    public override void StepOn() => ui.Battle.Press();
}
