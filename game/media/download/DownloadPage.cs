namespace Tideward.Media;

/// <summary>Shows the download of a newer program, and installs it when it is here. <see cref="Down"/> starts it.</summary>
public sealed partial class DownloadPage : OLUIPage
{
    private const float TitleSeconds = 1.5f;
    private static readonly int[] Titles = [10010385, 10010725, 10010726, 10010727];

    private Button _install = null!;
    private Label _title = null!;
    private Image _progress = null!;
    private float _time;

    public DownloadPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/DownloadPage";

    public override void Awake(Node view)
    {
        base.Awake(view);
        _install = view.Find("Container/btn")!.Get<Button>()!;
        _title = view.Find("Container/Title")!.Get<Label>()!;
        _progress = view.Find("Container/progress")!.Get<Image>()!;
        _install.OnClick = _ => Install();
        view.Find("Container/btn_manual")!.Get<Button>()!.OnClick = _ => DownloadAPK();
    }

    public override void Active()
    {
        base.Active();
        _install.Interactable = false;
    }

    public void Down()
    {
        _progress.FillAmount = 0;
        StartDownLoad(UpdateProgress, LoadComplete);
    }

    private void UpdateProgress(float share)
    {
        _progress.FillAmount = share;
        _time += Clock.Delta;
        if (_time <= TitleSeconds)
            return;
        _time = 0;
        _title.TextId = Titles[(Array.IndexOf(Titles, _title.TextId) + 1) % Titles.Length];
    }

    private void LoadComplete()
    {
        _install.Interactable = true;
        Install();
    }
}
