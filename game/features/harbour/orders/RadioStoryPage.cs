namespace Tideward.Features.Harbour;

/// <summary>Something that the radio has told.</summary>
/// <param name="Id">A row of <see cref="InformationDesData"/>.</param>
/// <param name="Take">Takes what has come of listening; null when the player already has.</param>
/// <param name="Bonus">How much more that is than its order promises to everybody, in percent.</param>
public sealed record RadioStory(int Id, Action? Take = null, int Bonus = 0);

/// <summary>Shows a <see cref="RadioStory"/> to read.</summary>
public sealed class RadioStoryPage : OLUIPage<RadioStoryUI>
{
    public RadioStoryPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(RadioStoryUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btnTake.Press();
}

public sealed class RadioStoryUI : BaseUI
{
    private const int TellerText = 10051018, TakeText = 10051020, BackText = 10051021;

    [Part] public Button btnTake = null!;
    [Part] private Button btnClose = null!;
    [Part] private Label title = null!, words = null!, teller = null!;
    [Part("btnTake/Text")] private Label caption = null!;
    [Part] private Node awards = null!;
    [Part] private BackPackCell cell = null!;

    private RadioStory story = null!;

    public override void RefreshData(object? data)
    {
        story = (RadioStory)data!;
        var row = DatasManager.Get<InformationDesData>(story.Id)!;
        title.Text = LanguageTools.GetTextByID(row.InfoName);
        words.Text = LanguageTools.GetTextByID(row.Des);
        teller.Text = DataTools.GetLanguageString(TellerText, row.Name);
        caption.TextId = story.Take is null ? BackText : TakeText;
        var award = DatasManager.Get<MCVAwardData>(DatasManager.Get<MCVOrderData>(row.OrderId)!.AwardId)!;
        BackPackCell.Fill(awards, cell, story.Take is null ? [] : [.. BaseCarManager.SureAwardsOf(award, story.Bonus)]);
    }

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        btnTake.OnClick = _ =>
        {
            OLUIPage.ClosePage(page);
            story.Take?.Invoke();
        };
    }
}
