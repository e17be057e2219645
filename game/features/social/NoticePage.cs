namespace Tideward.Features.Social;

/// <summary>The board with the platform's notices. An action as its data runs when it closes.</summary>
public sealed class NoticePage : OLUIPage<NoticePageUI>
{
    /// <summary>The data of the board that opens by itself after a login.</summary>
    public const string Automatic = "auto";

    private const string DateKey = "PexuNoticeDate";

    public NoticePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/NoticePageUI/NoticePageUI";
        destoryOnDisable = true;
    }

    /// <summary>The player has asked that it does not open by itself again today. It holds for her alone.</summary>
    public static bool IsPutAway
    {
        get => Preferences.GetString(DateKey) == Today;
        set => Preferences.Set(DateKey, value ? Today : "");
    }

    private static string Today => $"{DataTools.ToDateString(DataCenter.Data.ServerTime)}{DataCenter.Data.User.UserId}";

    public override void Active()
    {
        base.Active();
        closeHandler += data is Automatic ? MainPage.CheckAndShowSevenAward : data as Action;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The titles of the notices, and the one that is being read.</summary>
public sealed class NoticePageUI : BaseUI
{
    [Part] private Button btn_Close = null!, bgButton = null!;
    [Part] private Toggle tishiicon = null!;
    [Part] private LoopList titles = null!;
    [Part] private ScrollView board = null!;
    [Part] private Label titleNamefu = null!;
    [Part] private HrefText noticeContent = null!;

    private WebNoticeObject? selectData;

    public override void RefreshData(object? data)
    {
        var notices = (UICommonData.notice_list ?? []).OrderBy(notice => notice.sort).ToList();
        titles.data = notices;
        SelectNotice(notices.FirstOrDefault());
    }

    protected override void OnCreate()
    {
        btn_Close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        titles.DataChangeCallback = (cell, notice) => Show(cell, (WebNoticeObject)notice);
        tishiicon.Node.Active = ServerManager.IsLoginFinished && ServerManager.noticeTimeStamp > 0;
        tishiicon.IsOn = tishiicon.Node.Active && NoticePage.IsPutAway;
        tishiicon.Changed += isOn => NoticePage.IsPutAway = isOn;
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
        board.Position = Vector2.UnitY;
        titles.Refresh();
    }
}
