/*
 * Opens a pop-up sheet with a pilot's personal details, filled from her data row. The page names
 * the view through uiPath and owns closing; the view fills its labels when RefreshData receives
 * the row. Both of the view's buttons go back through the page's StepBack, so every way out ends
 * in ClosePage.
 */
namespace Tideward.Features.Pilots;

/// <summary>All that is known of a pilot. Its data is her row.</summary>
public sealed class CharacterInfoAlertPage : OLUIPage<CharacterInfoAlertUI>
{
    public CharacterInfoAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "CharacterInfoAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The pilot's life on one sheet.</summary>
public sealed class CharacterInfoAlertUI : BaseUI
{
    private const int FemaleWord = 10011068, FemaleText = 10011567, MaleText = 10011568;
    private const int HeightText = 10023102;

    [Part] private Button closeBtn = null!, bgButton = null!;
    [Part] private Label lbl_likeTxt = null!, lbl_xingquTxt = null!, lbl_taoyanTxt = null!, lbl_jingliTxt = null!;
    [Part] private Label lbl_shengaoTxt = null!, lbl_xingbieTxt = null!, lbl_NameTXT = null!, lbl_jobTxt = null!;
    [Part] private Label lbl_homeTxt = null!;
    [Part] private Image girlIcon = null!;

    /// <summary>
    /// Null or data of another type is ignored, and the sheet keeps what it showed.
    /// </summary>
    public override void RefreshData(object? data)
    {
        if (data is GirlData pilot)
            RefreshWindow(pilot);
    }

    public void RefreshWindow(GirlData pilot)
    {
        lbl_NameTXT.Text = pilot.Name;
        lbl_jobTxt.Text = pilot.GirlJob;
        lbl_homeTxt.Text = pilot.BirthLocal;
        (lbl_likeTxt.Text, lbl_xingquTxt.Text, lbl_taoyanTxt.Text) = (pilot.LikeThing, pilot.Hobby, pilot.GirlHate);
        lbl_jingliTxt.Text = pilot.Autobiography;
        lbl_shengaoTxt.Text = DataTools.GetLanguageString(HeightText, pilot.GirlHeight);
        // The row holds gender as a word, compared with the language table's own; anything but an
        // exact match gets the male text.
        lbl_xingbieTxt.TextId = pilot.Gender == DataTools.GetLanguageString(FemaleWord) ? FemaleText : MaleText;
        girlIcon.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(pilot.ID)?.HeadIcon_square ?? "");
    }

    /// <summary>
    /// The page is looked up at the click, not when the handler is made.
    /// </summary>
    protected override void OnCreate() => closeBtn.OnClick = bgButton.OnClick = _ => page!.StepBack();
}
