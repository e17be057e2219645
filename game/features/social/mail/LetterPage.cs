/*
 * Shows one letter as a popup with its words, sender, day and goods. The cell in the mail list
 * passes an OpenLetter, which holds the letter and the callback that takes it. RefreshData fills
 * the page, and the take button closes it and runs that callback.
 */
namespace Tideward.Features.Social;

/// <summary>A letter, and what taking the things out of it does.</summary>
public sealed record OpenLetter(ProtoMail Mail, Action Take);

/// <summary>A letter out of its envelope, to be read. Its data is an <see cref="OpenLetter"/>.</summary>
public sealed class LetterPage : OLUIPage<LetterPageUI>
{
    public LetterPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(LetterPageUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btnTake.Press();
}

public sealed class LetterPageUI : BaseUI
{
    private const int SenderText = 10051104;
    private const string DayPattern = "yyyy-MM-dd";

    [Part] public Button btnTake = null!;
    [Part] private Button btnClose = null!;
    [Part] private Label title = null!, words = null!, sender = null!, day = null!;
    [Part] private ScrollView goods = null!;
    [Part("goods/Content")] private Node contents = null!;
    [Part] private BackPackCell cell = null!;

    private OpenLetter letter = null!;

    public override void RefreshData(object? data)
    {
        // Anything but an OpenLetter fails here, and null fails on the next line.
        letter = (OpenLetter)data!;
        var mail = letter.Mail;
        (title.Text, words.Text) = (mail.Title, mail.Content);
        // Without a sender the label stays blank instead of showing a phrase with a gap.
        sender.Text = mail.MailTemplateParam1 == ""
            ? ""
            : DataTools.GetLanguageString(SenderText, mail.MailTemplateParam1);
        day.Text = DataTools.FromUnixTimestamp(mail.CreateTime).ToString(DayPattern);
        BackPackCell.Fill(contents, cell, [.. Goods.In(mail)]);
        // Back to the start, as the letter before may have been scrolled.
        goods.Position = Vector2.Zero;
    }

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        btnTake.OnClick = _ =>
        {
            // Closed before Take, which sends the letter flying in the list behind and may lead to
            // an award page.
            OLUIPage.ClosePage(page);
            letter.Take();
        };
    }
}
