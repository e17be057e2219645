using Tideward.Features.Tasks;

namespace Tideward.Features.Social;

/// <summary>The board with the platform's notices. An action as its data runs when it closes.</summary>
public sealed class NoticePage : OLUIPage<NoticePageUI>
{
    /// <summary>The data of the board that opens by itself.</summary>
    public const string Automatic = "auto";

    private const string DateKey = "PexuNoticeDate";

    public NoticePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/NoticePageUI/NoticePageUI";
        destoryOnDisable = true;
    }

    protected override bool IsMessage => true;

    /// <summary>Whether this player has asked that the board does not open by itself again today.</summary>
    public static bool IsPutAway
    {
        get => Preferences.GetString(DateKey) == Today;
        set => Preferences.Set(DateKey, value ? Today : "");
    }

    private static string Today => $"{DataTools.ToDateString(DataCenter.Data.ServerTime)}{DataCenter.Data.User.UserId}";

    public override void Active()
    {
        base.Active();
        closeHandler += data is Automatic ? ShowPresents : data as Action;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);

    /// <summary>After the board that opened by itself, the player is shown today's presents.</summary>
    private static void ShowPresents()
    {
        if (UICommonData.isShowNotice)
            return;
        if (DataTools.CheckShowSevenAward() || !DataTools.CheckSignInMonth())
        {
            MainPage.CheckAndShowSevenAward();
            return;
        }

        var isNewcomer = DataCenter.Data.protoSevenLogins.Values.Any(day => day.SevenSigninStatus != RewardGetState.Received);
        RechargeActivePage.ShowUnasked(isNewcomer ? RechargeActivePageName.SevenDayLogin : RechargeActivePageName.SignInAward);
    }
}

/// <summary>The titles of the notices, and the one that is being read.</summary>
public sealed class NoticePageUI : BaseUI
{
    private const int NoLinkText = 10011712;

    [Part] private Button btn_Close = null!, bgButton = null!;
    [Part] private Toggle tishiicon = null!;
    [Part] private LoopList titles = null!;
    [Part] private ScrollView board = null!;
    [Part] private Label titleNamefu = null!;
    [Part] private HrefText noticeContent = null!;
    [Part] private Node titleImage = null!;
    [Part("titleImage/Picture")] private Image banner = null!;
    [Part] private Button btn_wangzhan = null!, btn_huodong = null!, btn_zhoubian = null!;

    private readonly Dictionary<WebNoticeObject, Sprite> pictures = [];
    private WebNoticeObject? selectData;

    /// <summary>The first bytes of every PNG file.</summary>
    private static ReadOnlySpan<byte> PictureStart => [0x89, 0x50, 0x4E, 0x47];

    public override void RefreshData(object? data)
    {
        var notices = (UICommonData.notice_list ?? []).OrderBy(notice => notice.sort).ToList();
        titles.data = notices;
        SelectNotice(notices.FirstOrDefault());
        foreach (var notice in notices.Where(notice => notice.bar is [_, ..]))
            Run(DownLoadTexture(notice));
    }

    protected override void OnCreate()
    {
        btn_Close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        titles.DataChangeCallback = (cell, notice) => Show(cell, (WebNoticeObject)notice);
        tishiicon.Node.Active = ServerManager.IsLoginFinished && ServerManager.noticeTimeStamp > 0;
        tishiicon.IsOn = tishiicon.Node.Active && NoticePage.IsPutAway;
        tishiicon.Changed += isOn => NoticePage.IsPutAway = isOn;
        btn_wangzhan.OnClick = btn_huodong.OnClick = btn_zhoubian.OnClick =
            _ => UGUITools.Tell(NoLinkText);
    }

    /// <summary>A platform names an address. The local server names one of the game's own pictures.</summary>
    private IEnumerator<Wait> DownLoadTexture(WebNoticeObject notice)
    {
        if (!notice.bar.Contains("://"))
        {
            Show(notice, Game.Load<Sprite>(notice.bar));
            yield break;
        }

        var call = HttpCall.Get(notice.bar);
        yield return Wait.Until(() => call.IsDone);
        if (!call.Failed && call.Body.AsSpan().StartsWith(PictureStart))
            Show(notice, new Sprite((Texture)AssetSource.In($"{notice.sort}.png", _ => call.Body)[0].Load()));
    }

    private void Show(WebNoticeObject notice, Sprite? picture)
    {
        if (picture is not null)
            pictures[notice] = picture;
        if (notice == selectData)
            ShowBanner();
    }

    /// <summary>As wide as the board; what is too high is cut off above and below.</summary>
    private void ShowBanner()
    {
        var picture = selectData is null ? null : pictures.GetValueOrDefault(selectData);
        titleImage.Active = picture is not null;
        if (picture is null)
            return;
        banner.Sprite = picture;
        banner.Box.Size = banner.Box.Size with { Y = banner.Box.Size.X * picture.Size.Y / picture.Size.X };
    }

    private void Show(Node cell, WebNoticeObject notice)
    {
        cell.Name = $"Notice{notice.sort}";
        cell.Require<Label>("Title").Text = notice.title;
        var button = cell.Get<Button>()!;
        button.Selected = notice == selectData;
        button.OnClick = _ => SelectNotice(notice);
    }

    private void SelectNotice(WebNoticeObject? notice)
    {
        selectData = notice;
        titleNamefu.Text = notice?.title ?? "";
        noticeContent.text = notice?.text ?? "";
        ShowBanner();
        board.Position = Vector2.UnitY;
        titles.Refresh();
    }
}
