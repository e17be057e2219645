namespace Tideward.Account;

/// <summary>The title screen.</summary>
public sealed class LoginPage : OLUIPage<LoginUI>
{
    private const string Music = "BGM_UI_Login";

    public LoginPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None)
    {
        uiPath = "Prefabs/UI/LoginUI/LoginUI";
        isTemp = true;
        destoryOnDisable = true;
    }

    /// <summary>Before it there were only logos.</summary>
    protected override bool IsCalled => true;

    protected override bool OnlyTells => true;

    public override void StepBack() => Game.SDKExit();

    public override void StepOn() => ui.Proceed();

    /// <summary>Not by the page table, which is not loaded yet.</summary>
    public override void PlayBGM()
    {
        if (!Game.instance.criManager.IsPlayBGM(Music))
            Game.Play(Music, Music);
    }

    protected override void PreLoadChildren() => PreLoadPage<MainPage>();
}
