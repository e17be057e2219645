namespace Tideward.Features.Pilots;

/// <summary>The player's birthday: a pilot gives her good wishes, beside the table with the present.</summary>
public sealed class BirthdayPage : OLUIPage<BirthdayUI>
{
    public BirthdayPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(BirthdayPage);
        destoryOnDisable = true;
    }

    protected override bool IsPassing => true;

    public override void StepBack() => ui.thanksBtn.Press();

    public override void StepOn() => ui.thanksBtn.Press();

    public sealed record Present(GirlData Pilot, IReadOnlyList<ProtoViewItem> Goods);
}

/// <summary>The pilot and the table.</summary>
public sealed class BirthdayUI : BaseUI
{
    private const int WordsBefore = 10013260, WordsAfter = 10013261;

    [Part] public Button thanksBtn = null!;

    [Part] private CampSunset bg = null!;
    [Part] private PilotFigure figure = null!;
    [Part] private Label words = null!;
    [Part("goods")] private BackPackCell[] cells = [];

    public override void RefreshData(object? data)
    {
        var (pilot, goods) = (BirthdayPage.Present)data!;
        bg.Show(pilot, atOnce: true);
        figure.Show(DataTools.GetGirlSkinDataByGrilId(pilot.ID)!, 0);
        figure.Mood = Mood.Smile;
        figure.Speak(VoiceInner._birthday);
        words.Text = DataTools.GetLanguageString(WordsBefore) + pilot.Name + DataTools.GetLanguageString(WordsAfter);
        foreach (var (index, cell) in cells.Index())
        {
            cell.Node.Active = index < goods.Count;
            if (index < goods.Count)
                cell.ShowDropItem(goods[index]);
        }
    }

    protected override void OnCreate() => thanksBtn.OnClick = _ => OLUIPage.ClosePage(page);
}
