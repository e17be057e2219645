namespace Tideward.Core;

/// <summary>The first scene without logos, as after a logout: shows the login page as soon as sounds can play.</summary>
public sealed class StartGame : Component
{
    public const string LoginPageName = "LoginPage";

    public string firstPage = LoginPageName;

    /// <summary>Off for a scene that only wants the game started.</summary>
    public bool defaultEnable = true;

    public void ShowPage()
    {
        OLUIRoot.Create();
        OLUIPage.ShowPage(firstPage);
    }

    protected override void OnStart() => Run(Begin());

    private IEnumerator<Wait> Begin()
    {
        yield return Wait.Until(() => Game.instance.assetBundleManager.criItems is not null);
        yield return Wait.Frame;
        if (defaultEnable)
            ShowPage();
    }
}
