/*
 * Covers three waits with one view: an idle title screen, a content download and a login queue.
 * RefreshData takes the mode from the page's data, shows the controls that belong to it and
 * restarts the Slideshow routine, which runs in each mode. Progress comes from outside through
 * UpdateLoading or UpdateQueue, and both end in ShowWait, which offers either OK or cancel. Those
 * buttons, the tap on the screen and the end of a slideshow lead to NextPage or CancelPage, where
 * the mode decides what follows.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>What the player is waiting for on the loading page.</summary>
public enum LoadingMode
{
    Slideshow,
    Download,
    Queue,
}

/// <summary>
/// Pictures of the world for an idle title screen, a download or a queue; shown with its <see cref="LoadingMode"/>.
/// </summary>
public sealed class LoadingPage : OLUIPage<LoadingUI>
{
    public LoadingPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None)
    {
        uiPath = "Prefabs/UI/LoginUI/LoadingUI";
        isTemp = true;
        destoryOnDisable = true;
    }

    /// <summary>Shows the page and fetches the content that a version answer asks for.</summary>
    public static void Download(VersionRsp rsp) => ShowPage<LoadingPage>(LoadingMode.Download, () =>
    {
        ZEVavaDor.SendFunnel("04_Additional_Download_Start", save: false);
        // The load reports to methods of the view, so it is started in this callback, where the
        // page can be asked for its view, and not before ShowPage.
        var view = GetUIPage<LoadingPage>()!.ui;
        Game.instance.assetBundleManager.StartLoad(rsp.ContentServers(), rsp.ResourceVer, view.NextPage, view.UpdateLoading);
    });

    public override void StepBack() => ui.Leave();

    public override void StepOn() => ui.GoOn();
}

/// <summary>Pictures that change while the player waits, and how far the wait has come.</summary>
public sealed class LoadingUI : BaseUI
{
    private const int PicturesPerGroup = 3;
    private const float PictureSeconds = 9;
    private const float ChangeSeconds = 0.5f;
    private const float FadeSeconds = 1;

    /// <summary>The pictures of a place are stretches of its scenery, this far apart.</summary>
    private const float PictureDistance = 900;

    private const float EstimateAfterSeconds = 3;
    /// <summary>
    /// A float, so that the division keeps its fraction: 1572864 bytes give 1.50.
    /// </summary>
    private const float Megabyte = 1 << 20;

    /// <summary>
    /// Shown in this order. The position of a slide also picks its marker in worldViewSelect, so
    /// the two must be kept in step.
    /// </summary>
    [Stored] private Slide[] slides = [];
    [Part] private Vista background = null!;
    [Part] private GrabRawImage oldPicture = null!;
    [Part] private StateMachine secAnimator = null!;
    [Part] private UITextEffect mainTitle = null!;
    [Part] private HandoverNote note = null!;
    [Part] private Label topTitle = null!, topDesc = null!, mainDesc = null!, bottomTitle = null!, bottomDesc = null!;
    [Part] private Image[] worldViewSelect = [];
    [Part] private Node bottom = null!, waitText = null!, bottomIconRotate = null!;
    [Part] private Meter bottomProgress = null!;
    [Part] private Button settingBtn = null!, btn_notice = null!, btn_ok = null!, btn_cancel = null!, btn_screen = null!;

    private LoadingMode mode;

    public override void RefreshData(object? data)
    {
        // Shown without data, as the idle title screen does it, the page falls back to the
        // slideshow.
        mode = data as LoadingMode? ?? LoadingMode.Slideshow;
        waitText.Active = btn_screen.Node.Active = mode == LoadingMode.Slideshow;
        bottom.Active = settingBtn.Node.Active = btn_notice.Node.Active = mode != LoadingMode.Slideshow;
        bottomProgress.Node.Active = mode == LoadingMode.Download;
        if (mode == LoadingMode.Queue)
        {
            // Assigned and not added, so the handler of an earlier view is replaced. The call that
            // follows fills in the texts before the first report arrives.
            ServerManager.updateQueueHandler = UpdateQueue;
            UpdateQueue(0, 0);
        }
        else
        {
            ShowWait(AccountTexts.Downloading, "", isOver: false);
        }

        // Without this, a second refresh would leave two slideshows changing the same pictures.
        StopRoutines();
        Run(Slideshow());
    }

    /// <summary>
    /// Projects the time left from the average speed so far: 100MB of 400MB after 30 seconds leaves
    /// 30 * 300 / 100 = 90 seconds, shown as 2 minutes. In the first three seconds a fixed text
    /// takes the place of an estimate.
    /// </summary>
    public void UpdateLoading(ulong loaded, ulong total, float time)
    {
        // A total of 0 counts as complete, here and in the next test, which keeps it out of the
        // division.
        bottomProgress.Value = loaded >= total ? 1 : (float)loaded / total;
        if (loaded >= total)
        {
            ShowWait(AccountTexts.Downloaded, GetLanguageString(AccountTexts.DownloadedDetail), isOver: true);
            return;
        }

        // Here loaded is below total, so the unsigned subtraction cannot wrap. If nothing has
        // arrived after three seconds, the float division gives infinity, which Duration words as
        // over an hour.
        var wait = time < EstimateAfterSeconds
            ? GetLanguageString(AccountTexts.Estimating)
            : Duration(time * (total - loaded) / loaded);
        var sizes = $"{loaded / Megabyte:F2}MB/{total / Megabyte:F2}";
        ShowWait(AccountTexts.Downloading, sizes + GetLanguageString(AccountTexts.TimeLeft) + wait, isOver: false);
    }

    public void UpdateQueue(int n, float leftTime)
    {
        var place = GetLanguageString(AccountTexts.QueuePlace) + n
            + GetLanguageString(AccountTexts.QueueTime) + Duration(leftTime);
        // The flag, and not the place or the time, decides whether the wait is over.
        if (ServerManager.queueing)
            ShowWait(AccountTexts.Queueing, place, isOver: false);
        else
            ShowWait(AccountTexts.QueueOver, GetLanguageString(AccountTexts.QueueOverDetail), isOver: true);
    }

    /// <summary>
    /// Runs at OK, at a tap on the screen and at the end of a slideshow, and is also handed to
    /// StartLoad, so it must not assume that a button was pressed.
    /// </summary>
    public void NextPage()
    {
        if (mode == LoadingMode.Download)
            ServerManager.Logout();
        else if (mode == LoadingMode.Queue)
            ServerManager.LoadMainPage();
        else
            OLUIPage.ShowPage<LoginPage>();
    }

    /// <summary>
    /// Stops the work behind the wait before leaving, so that it does not go on behind the title
    /// screen.
    /// </summary>
    public void CancelPage()
    {
        if (mode == LoadingMode.Queue)
            ServerManager.StopLoginCoroutine();
        else
            Game.instance.assetBundleManager.StopLoad();
        OLUIPage.ShowPage<LoginPage>();
    }

    /// <summary>The key that continues never cancels a download or a queue.</summary>
    internal void GoOn()
    {
        var way = mode == LoadingMode.Slideshow ? btn_screen : btn_ok;
        way.Press();
    }

    internal void Leave()
    {
        var wayOut = mode == LoadingMode.Slideshow ? btn_screen : btn_cancel;
        wayOut.Press();
    }

    protected override void OnCreate()
    {
        btn_ok.OnClick = btn_screen.OnClick = _ => NextPage();
        btn_cancel.OnClick = _ => CancelPage();
        settingBtn.OnClick = _ => OLUIPage.ShowPage<SettingPage>();
        btn_notice.OnClick = _ => ServerManager.OpenNoticeBoard();
    }

    /// <summary>
    /// Takes away only this view's method, so a handler that another view has assigned in the
    /// meantime stays in place.
    /// </summary>
    protected override void OnDestroy() => ServerManager.updateQueueHandler -= UpdateQueue;

    /// <summary>
    /// Rounds up, so that the wait is not promised shorter than reckoned: 59.2 gives 60 seconds, 60
    /// gives 1 minute, 61 gives 2 minutes, and 3600 still gives 60 minutes.
    /// </summary>
    private static string Duration(float seconds) => seconds switch
    {
        < 60 => MathF.Ceiling(seconds) + GetLanguageString(AccountTexts.Seconds),
        <= 3600 => MathF.Ceiling(seconds / 60) + GetLanguageString(AccountTexts.Minutes),
        _ => GetLanguageString(AccountTexts.OverAnHour),
    };

    private void ShowWait(int title, string detail, bool isOver)
    {
        bottomTitle.TextId = title;
        bottomDesc.Text = detail;
        btn_ok.Node.Active = isOver;
        btn_cancel.Node.Active = bottomIconRotate.Active = !isOver;
    }

    /// <summary>
    /// A slide takes three pictures of 9 seconds and half a second to hide, 27.5 seconds in all.
    /// The idle title screen gets one round and then the login page; a download or a queue begins
    /// again at the first slide until the routine is stopped.
    /// </summary>
    private IEnumerator<Wait> Slideshow()
    {
        do
        {
            foreach (var (group, slide) in slides.Index())
            {
                ShowGroup(group, slide);
                for (var picture = 1; picture <= PicturesPerGroup; picture++)
                {
                    topTitle.Text = $"{GetLanguageString(slide.Title)}[{picture}/{PicturesPerGroup}]";
                    // The first picture of a group needs no fade if the background already shows
                    // its biome. The later ones do, since FadeTo also moves on to the next stretch
                    // of scenery.
                    if (picture > 1 || background.Biome != slide.Biome)
                        FadeTo(slide.Biome);
                    note.TurnOver();
                    yield return Wait.Seconds(PictureSeconds);
                }

                secAnimator.Play(ViewMotion.Hide);
                yield return Wait.Seconds(ChangeSeconds);
            }
        }
        while (mode != LoadingMode.Slideshow);

        NextPage();
    }

    /// <summary>
    /// The scenery changes inside startAction and not beforehand, or the grabbed picture would
    /// already show the new place.
    /// </summary>
    private void FadeTo(string biome) => oldPicture.StartGrabPhoto(blur: false, FadeSeconds, startAction: () =>
    {
        background.Biome = biome;
        background.Advance(PictureDistance);
    });

    private void ShowGroup(int group, Slide slide)
    {
        mainTitle.text = GetLanguageString(slide.Title);
        topDesc.TextId = slide.Ornament;
        mainDesc.TextId = slide.Line;
        foreach (var (index, marker) in worldViewSelect.Index())
            marker.Alpha = index == group ? 1 : 0.35f;
        secAnimator.Play(ViewMotion.Show);
    }

    /// <summary>A place: its scenery and the ids of its three texts.</summary>
    public sealed record Slide(string Biome, int Title, int Ornament, int Line);
}
