namespace Tideward.Features.Social;

/// <summary>The board with the platform's notices. An action as its data runs when it closes.</summary>
public sealed class NoticePage : OLUIPage<NoticeView>
{
    /// <summary>The data of the board that opens by itself after a login.</summary>
    public const string Automatic = "auto";

    public NoticePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(NoticeView);

    public override void Active()
    {
        base.Active();
        closeHandler += data as Action;
    }

    public override void StepBack() => ClosePage(this);
}

/// <summary>The board with the scrolling notices.</summary>
public sealed class NoticeView : BaseUI
{
    [Part] private Button close = null!, bgButton = null!;
    [Part] private ScrollView board = null!;
    [Part] private HrefText articles = null!;

    public override void RefreshData(object? data)
    {
        var notices = (UICommonData.notice_list ?? []).OrderBy(notice => notice.sort);
        articles.text = string.Join(
            "\n\n", notices.Select(notice => $"<size=22><color=#2E7189>{notice.title}</color></size>\n{notice.text}"));
        board.Position = Vector2.UnitY;
    }

    protected override void OnCreate() => close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
