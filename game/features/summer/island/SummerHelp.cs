/*
 * Slides a strip of help pages sideways inside its parent box and keeps the arrows and the page
 * number in step with it. Every change of page goes through Turn, whether it comes from Open,
 * Next, an arrow or a restored Place. Open and Hide also report to Changed, so a listener knows
 * whether the help is showing.
 */
namespace Tideward.Features.Summer;

/// <summary>What there is to do on the beach, in a few pages that slide by.</summary>
public sealed class SummerHelp : BaseUI
{
    private const float SlideSeconds = 0.25f;

    [Part] private Button helpCloseButton = null!, helpPreviousButton = null!, helpNextButton = null!;
    [Part] private Box helpContent = null!;
    [Part] private Label helpPageNumberText = null!;

    private int currentPageNumber;

    public Action<bool>? Changed;

    public bool IsOpen => Node.Active;

    /// <summary>The page that lies open, from 0.</summary>
    public override object? Place
    {
        get => currentPageNumber;
        set => Turn((int)value!);
    }

    /// <summary>
    /// With no children this is -1, and Math.Clamp in Turn throws when its upper bound is below 0,
    /// so helpContent needs at least one page.
    /// </summary>
    private int LastPage => helpContent.Node.Children.Count - 1;

    public void Open()
    {
        SetActive(true, ViewMotion.Show);
        Changed?.Invoke(true);
        Turn(0);
    }

    public void Hide()
    {
        SetActive(false);
        Changed?.Invoke(false);
    }

    /// <summary>Turns the page, or closes the last one.</summary>
    public void Next()
    {
        if (currentPageNumber < LastPage)
            Turn(currentPageNumber + 1);
        else
            Hide();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        helpCloseButton.OnClick = _ => Hide();
        helpPreviousButton.OnClick = _ => Turn(currentPageNumber - 1);
        helpNextButton.OnClick = _ => Turn(currentPageNumber + 1);
    }

    private void Turn(int page)
    {
        currentPageNumber = Math.Clamp(page, 0, LastPage);
        helpPreviousButton.Interactable = currentPageNumber > 0;
        helpNextButton.Interactable = currentPageNumber < LastPage;
        helpPageNumberText.Text = $"{currentPageNumber + 1}/{LastPage + 1}";
        // The strip moves left by one parent width a page: page 2 in a parent 600 wide puts it at
        // x = -1200.
        helpContent.MoveTo(new(-currentPageNumber * helpContent.Node.Parent!.Get<Box>()!.Width, 0), SlideSeconds).InRealTime();
    }
}
