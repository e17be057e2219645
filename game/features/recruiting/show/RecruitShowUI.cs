namespace Tideward.Features.Recruiting;

/// <summary>Reveals who has come: a letter that is turned, and then the pilot herself before the rising sun.</summary>
public sealed partial class RecruitShowUI : BaseUI
{
    private const int CardSound = 100290000, SoundsApart = 100, TurnSound = 100300000, SkipSound = 100300100;
    private const float SkipSpeed = 4, FlashSeconds = 1.5f;

    /// <summary>The steps of a new player's road that are taken by letting a pilot in, and the level that some want.</summary>
    private static readonly (FunnelStep Step, int Level)[] Road =
    [
        (new("24_Tutorial_HeroGet_Rizozuda", From: 23, To: 23), 0),
        (new("55_Tutorial_HeroGet_Vovozedu", From: 53, To: 56), 0),
        (new("36_Tutorial_HeroGet_Zodadizo", From: 35, To: 37), 0),
        (new("60_Tutorial_HeroGet_Call_First", From: 59, To: 60), 0),
        (new("70_Tutorial_HeroGet_Zedo", From: 69, To: 70), 6),
        (new("73_Tutorial_HeroGet_Vodurud", From: 72, To: 72), 6),
        (new("76_Tutorial_HeroGet_Roro&Dorod", From: 75, To: 75), 6),
    ];

    [Part] private Node Cardpanel = null!, onceRecruit = null!;
    [Part("Cardpanel")] private Button tap = null!;
    [Part] private CallLetter letter = null!;
    [Part] private RecruitGirlPanel characterPanel = null!;
    [Part] private Button skipBtn = null!;

    private Routine? showing;
    private bool isTapped;
    private Action? closeAction;

    public void Show(GirlData girldata, bool isShowCard, bool isHaveGirl, Action? closeAction)
    {
        this.closeAction = closeAction;
        showing?.Stop();
        showing = Run(ShowOne(girldata, isShowCard, isHaveGirl || DataTools.JudgetIsHaveGirl(girldata.ID)));
    }

    /// <summary>Does what a tap would do now.</summary>
    public void StepOn()
    {
        if (Cardpanel.Active)
            tap.Press();
        else
            characterPanel.StepOn();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tap.OnClick = _ => isTapped = true;
        skipBtn.OnClick = _ => Skip();
    }

    private IEnumerator<Wait> ShowOne(GirlData pilot, bool withCard, bool isKnown)
    {
        if (withCard)
        {
            // The pilot's picture loads during the moment of suspense.
            Game.Load<Sprite>(DatasManager.Get<GirlSkinData>(pilot.BasicSkin)!.Cartoon);
            SetCardPanelShow(true);
            SetCardShowPanel(isOnceCard: true);
            Game.Play(CardSound + SoundsApart * (int)pilot.GirlQualityType);
            letter.Arrive(pilot.GirlQualityType);
            yield return WaitForTap();
            Game.Play(TurnSound);
            letter.Turn();

            // A second tap turns it at once.
            isTapped = false;
            yield return Wait.Until(() => letter.IsTurned || isTapped);
        }

        Introduce(pilot, isKnown);
        yield return Wait.Until(() => characterPanel.IsLeft);
        foreach (var (step, _) in Road.Where(each => each.Level == 0 || each.Level == DataCenter.Data.User.Level))
            step.Report();
        if (closeAction is not null)
            closeAction();
        else
            Leave();
    }

    private void Introduce(GirlData pilot, bool isKnown, bool isAmongOthers = false)
    {
        if (LocalUserStorage.unseenRecruit == pilot.ID)
        {
            LocalUserStorage.unseenRecruit = 0;
            LocalUserStorage.Flush();
        }

        SetCardPanelShow(false);
        PostProcessTweens.FlashOut(FlashSeconds, Node, "FlashEffect");
        characterPanel.Refresh(pilot, isKnown);
        if (isKnown)
            Run(OfferToSkip());

        // The pilot's own page would open under a pop-up, or leave letters on the table that nobody has turned.
        characterPanel.infoBtn.Node.Active = page!.type == UIType.Normal && !isAmongOthers;
    }

    /// <summary>The fanfare for a pilot who was already aboard can be skipped until she has appeared.</summary>
    private IEnumerator<Wait> OfferToSkip()
    {
        skipBtn.Node.Active = true;
        yield return Wait.Until(() => AnimatorUtils.IsAnimComplete(characterPanel.Appearance, AnimatorUtils.AnyState));
        skipBtn.Node.Active = false;
    }

    private void SetCardPanelShow(bool shown)
    {
        Cardpanel.Active = shown;
        characterPanel.Node.Active = !shown;
        skipBtn.Node.Active = false;
    }

    private void SetCardShowPanel(bool isOnceCard) => (onceRecruit.Active, marryRecruit.Active) = (isOnceCard, !isOnceCard);

    private Wait WaitForTap()
    {
        isTapped = false;
        return Wait.Until(() => isTapped);
    }

    private void Skip()
    {
        Game.Play(SkipSound);
        Game.instance.Run(AnimatorUtils.SpeedToEnd(characterPanel.Appearance, SkipSpeed, 1));
    }

    private void Leave() => OLUIPage.ClosePage(page!);
}
