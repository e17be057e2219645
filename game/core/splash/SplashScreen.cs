namespace Tideward.Core;

/// <summary>The first scene: a pilot's greeting and two logos, while the login page loads behind them.</summary>
public sealed class SplashScreen : Component
{
    private const float HoldSeconds = 1.5f;
    private const float FadeSeconds = 0.5f;

    /// <summary>The second logo appears a moment before the first has quite gone.</summary>
    private const float HandOverSeconds = 0.4f;

    public string firstPage = StartGame.LoginPageName;

    [Part] private Group canvas = null!;
    [Part] private Group img1 = null!;
    [Part] private Group img2 = null!;
    [Part] private Button skip = null!;

    private Routine? sequence;
    private bool letsPagesShow;

    public void Click(Button btn)
    {
        if (sequence is not { IsDone: false })
            return;
        skip.Interactable = false;
        sequence.Stop();
        canvas.FadeTo(0, FadeSeconds).OnComplete(LetPagesShow);
    }

    protected override void OnCreate()
    {
        img1.Node.Active = img2.Node.Active = false;
        sequence = Run(Sequence());
    }

    protected override void OnDisable()
    {
        if (letsPagesShow)
            Rendering.Covers--;
    }

    /// <summary>The first page comes behind this, where no frame needs to wait for its pictures.</summary>
    private void LetPagesShow()
    {
        letsPagesShow = true;
        Rendering.Covers++;
        OLUIRoot.ForceActiveEventSystem(false);
        OLUIPage.waitForAnim--;
    }

    private static IEnumerator<Wait> Show(Group logo, float secondsOfFade)
    {
        logo.Node.Active = true;
        yield return Wait.Seconds(HoldSeconds);
        logo.FadeTo(0, FadeSeconds);
        yield return Wait.Seconds(secondsOfFade);
        logo.Node.Active = false;
    }

    private static IEnumerator<Wait> Greet()
    {
        var bundles = Game.instance.assetBundleManager;
        bool HasNoContent() => AssetBundleManager.assetMode == PackageAssetMode.AllOnServer && bundles.version == 0;

        yield return Wait.Until(() => bundles.criItems is not null || HasNoContent());
        if (!HasNoContent())
            Game.instance.criManager.PlayRandomVoice(VoiceInner._productionteam);
    }

    private IEnumerator<Wait> Uncover()
    {
        yield return Wait.For(Rendering.Settle());
        Node.Destroy();
    }

    private IEnumerator<Wait> Sequence()
    {
        yield return Wait.Frame;
        yield return Wait.For(Greet());

        OLUIPage.waitForAnim++;
        OLUIRoot.Create();
        OLUIPage.ShowPage(firstPage, callback: () => Run(Uncover()), animType: UIPageAnimType.None);

        // The waiting page has locked the input, which the skip button needs.
        OLUIRoot.ForceActiveEventSystem(true);
        skip.OnClick = Click;
        yield return Wait.Frame;

        yield return Wait.For(Show(img1, HandOverSeconds));
        yield return Wait.For(Show(img2, FadeSeconds));
        LetPagesShow();
    }
}
