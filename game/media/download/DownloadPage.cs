namespace Tideward.Media;

/// <summary>Shows the download of a newer program, and installs it when it is here. <see cref="Down"/> starts it.</summary>
public sealed partial class DownloadPage : OLUIPage
{
    private const float TitleSeconds = 1.5f;
    private static readonly int[] Titles = [10010385, 10010725, 10010726, 10010727];

    private Button install = null!;
    private Label title = null!;
    private Image progress = null!;
    private float time;

    public DownloadPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/DownloadPage";

    protected override bool IsMessage => true;

    public override void Awake(Node view)
    {
        base.Awake(view);
        install = view.Require<Button>("Container/btn");
        title = view.Require<Label>("Container/Title");
        progress = view.Require<Image>("Container/progress");
        install.OnClick = _ => Install();
        view.Require<Button>("Container/btn_manual").OnClick = _ => DownloadAPK();
    }

    public override void Active()
    {
        base.Active();
        install.Interactable = false;
    }

    public void Down()
    {
        progress.FillAmount = 0;
        StartDownLoad(UpdateProgress, LoadComplete);
    }

    private void UpdateProgress(float share)
    {
        progress.FillAmount = share;
        time += Clock.Delta;
        if (time <= TitleSeconds)
            return;
        time = 0;
        title.TextId = Titles[(Array.IndexOf(Titles, title.TextId) + 1) % Titles.Length];
    }

    private void LoadComplete()
    {
        install.Interactable = true;
        Install();
    }
}
