/*
 * Lists the rows of InformationDesData in a pop-up, heard or not. RadioShelfUI hands them all to a
 * loop list, whose callback lets a RadioShelfCell draw each row. The cell looks into
 * MCVData.HeardStories and shows either the story itself or the order that leads to it. A heard
 * story opens RadioStoryPage on top.
 */
namespace Tideward.Features.Harbour;

/// <summary>Everything that the radio can tell: what the player has heard can be read again.</summary>
public sealed class RadioShelfPage : OLUIPage<RadioShelfUI>
{
    public RadioShelfPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(RadioShelfUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class RadioShelfUI : BaseUI
{
    private const int CountText = 10051012;

    [Part] private Button btnClose = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Label count = null!;

    public override void RefreshData(object? data)
    {
        var stories = DatasManager.Gets<InformationDesData>();
        loopList.ResetPosition();
        loopList.data = stories.ToList();
        // While MCVData is null the first argument is null, not 0; the total does not depend on
        // it.
        count.Text = DataTools.GetLanguageString(CountText, DataCenter.Data.MCVData?.HeardStories.Count, stories.Length);
    }

    protected override void OnCreate()
    {
        btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        loopList.DataChangeCallback = (cell, story) => cell.Get<RadioShelfCell>()!.Show((InformationDesData)story);
    }
}

/// <summary>A story on the shelf, or the order with which it will be heard.</summary>
public sealed class RadioShelfCell : Component
{
    private const int UnheardText = 10051011;
    private const float Unheard = 0.6f;

    [Part(".")] private Button button = null!;
    [Part(".")] private Group look = null!;
    [Part] private Image icon = null!;
    [Part] private Label title = null!, teller = null!;

    public void Show(InformationDesData story)
    {
        // Comparing with true makes a missing MCVData count as unheard, since null == true is
        // false.
        var isHeard = DataCenter.Data.MCVData?.HeardStories.Contains(story.ID) == true;
        var order = DatasManager.Get<MCVOrderData>(story.OrderId)!;
        look.Alpha = isHeard ? 1 : Unheard;
        // The first item of the order's cost gives the icon in both states, so a story looks alike
        // before and after it is heard.
        icon.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(order.ItemCost[0, 0])!.Icon);
        title.Text = isHeard ? LanguageTools.GetTextByID(story.InfoName) : DataTools.GetLanguageString(UnheardText);
        teller.Text = isHeard ? story.Name : order.ItemText;
        button.Interactable = isHeard;
        // Take stays null here, so the story page shows no awards and its button only leads back.
        button.OnClick = _ => OLUIPage.ShowPage<RadioStoryPage>(new RadioStory(story.ID));
    }
}
