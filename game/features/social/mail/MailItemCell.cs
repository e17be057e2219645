namespace Tideward.Features.Social;

/// <summary>A letter in the list: its title, its days, and what is in it.</summary>
public sealed class MailItemCell : Component
{
    private const int MoreText = 10050292;
    private const string DayPattern = "yyyy-MM-dd  HH:mm";

    /// <summary>How far letters stick out of the pile, to the right.</summary>
    private static readonly float[] Askew = [0, 6, -4, 4, 2];

    [Part] private Box sheet = null!, Stamp = null!;
    [Part] private Node words = null!;
    [Part] private Button btn_lingqu = null!, Paper = null!;
    [Part] private Label awordnameTxt = null!, mailnameTxt = null!, getdayTxt = null!, guoqidayTxt = null!;
    [Part] private BackPackCell awordItemcell = null!;

    public string mailId { get; private set; } = "";

    public void Refresh(ProtoMail mail, Action<string> take)
    {
        // The letter before may have been taken off the pile.
        Node.Active = true;
        mailId = mail.Id;
        mailnameTxt.Text = mail.Title;
        getdayTxt.Text = DataTools.FromUnixTimestamp(mail.CreateTime).ToString(DayPattern);
        guoqidayTxt.Text = DataTools.FromUnixTimestamp(mail.ExpirationTime).ToString(DayPattern);
        var askew = Askew[mail.Id[^1] % Askew.Length];
        sheet.At = sheet.At with { X = askew };
        Stamp.Node.LocalAngles = Vector3.UnitZ * askew / 2;
        btn_lingqu.OnClick = _ => take(mail.Id);
        Paper.OnClick = _ => OLUIPage.ShowPage<LetterPage>(new OpenLetter(mail, () => take(mail.Id)));
        ShowFirst(mail);
    }

    /// <summary>The first thing in it, and how many others there are. Some letters bring nothing but words.</summary>
    private void ShowFirst(ProtoMail mail)
    {
        var goods = Goods.In(mail).ToList();
        var first = goods.FirstOrDefault();
        awordItemcell.Node.Active = first.Id > 0;
        words.Active = first.Id == 0;
        awordnameTxt.Text = "";
        if (first.Id == 0)
            return;
        var name = first.IsItem ? DatasManager.Get<ItemData>(first.Id)!.Name : DatasManager.Get<WidgetData>(first.Id)?.Name;
        var shown = $"{name}  x{first.Count}";
        awordnameTxt.Text = goods.Count > 1 ? DataTools.GetLanguageString(MoreText, shown, goods.Count - 1) : shown;
        awordItemcell.ShowDropItem(first.Id, quality: first.Quality);
    }
}
