using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Christmas;

/// <summary>
/// The board. The server decides every throw and what comes of it; this shows one answer after another: the die, the walk, the
/// gifts, and then what is pending.
/// </summary>
public sealed class ChristmasUI : BaseUI
{
    private const int HelpText = 12387, MapText = 12319, MapEndText = 12320;
    private const int BuyText = 12426, BuyChoiceText = 12427, TooPoorText = 12428, FullText = 12588;
    private const int WelcomeLine = 10034111, SoldLine = 10034112, TooFewLine = 10034113;
    private const int PriceText = 12424, ChoicePriceText = 12425;
    private const float RollSeconds = 1.1f, FaceSeconds = 0.09f, StillSeconds = 0.5f;
    private const float specialDiceUnfoldDuration = 0.2f;
    private const int RollSound = 309001700;

    [Part] private Button backButton = null!, helpButton = null!, recordButton = null!;
    [Part] private Button normalDiceButton = null!, specialDiceButton = null!, stallButton = null!;
    [Part] private Button[] specialDiceButtons = [];
    [Part] private Node specialDiceRectTransform = null!;
    [Part] private Label mapTitleText = null!, mapName = null!, mapText = null!, stepCountText = null!;
    [Part] private Label normalDiceCountText = null!, specialDiceCountText = null!;
    [Part] private Toggle playAnimationToggle = null!;
    [Part] private Image die = null!;
    [Part] private ChristmasBoard board = null!;
    [Part] private ChristmasEventPanel eventPanel = null!;
    [Part] private ChristmasRecords records = null!;
    [Part] private ChristmasTasks tasks = null!;
    [Part] private ChristmasSteps steps = null!;

    private Routine? work;

    /// <summary>What the token finds at the end of its way.</summary>
    private List<ProtoViewItem> won = [];

    /// <summary>The row of golden dice, one for each face.</summary>
    private bool isUnfolded;

    /// <summary>Whether nothing is under way or waits for the player.</summary>
    public bool NoWork => work is not { IsDone: false } && !eventPanel.Node.Active;

    /// <summary>The token is on its way, and brings what it finds there.</summary>
    public bool IsWalking { get; private set; }

    /// <summary>She reads what has come of a throw.</summary>
    public bool IsReading => Node.ActiveInTree && eventPanel.Node.Active;

    /// <summary>Whether the history and the golden dice are unfolded, and the panel with the gifts for steps is open.</summary>
    public override object? Place
    {
        get => (records.IsUnfolded, isUnfolded, steps.IsOpen);
        set
        {
            var (hasRecords, hasDice, hasSteps) = ((bool, bool, bool))value!;
            if (records.IsUnfolded != hasRecords)
                records.Fold();
            if (hasDice && Record.StaedNum == 0)
                Unfold(true);
            if (hasSteps)
                steps.Open();
        }
    }

    private static ProtoChristmas Record => DataCenter.Data.protoChristmas!;

    public override void RefreshData(object? data)
    {
        tasks.Refresh();

        // While the token walks, its way ends with everything as it is by then.
        if (work is { IsDone: false })
            return;

        playAnimationToggle.IsOn = LocalUserStorage.christmasPlayAnimation;
        board.LoadScene(Record);
        Refresh();
        ShowPending();
    }

    /// <summary>Everything round the bowl, as the records have it now.</summary>
    public void Refresh()
    {
        var map = DatasManager.Get<ChristmasMapData>(Record.Stage)!;
        mapTitleText.Text = $"{GetLanguageString(MapText)}{Record.TotalStage + 1}";
        (mapName.Text, mapText.Text) = (map.Name, map.Description);
        stepCountText.Text = $"{Record.Pos}/{map.CellCount - 1}";
        normalDiceCountText.Text = CountOf(SoupBoard.NormalDiceID, PriceText);
        normalDiceButton.Price = GetItemNum(SoupBoard.NormalDiceID) > 0 ? Payment.None : Payment.Salt;
        specialDiceCountText.Text = CountOf(SoupBoard.SpecialDiceID, ChoicePriceText);
        specialDiceButton.Interactable = Record.StaedNum == 0;
        if (Record.StaedNum > 0)
            Unfold(false);
        board.ShowBuff(Record);
        steps.Refresh();
        records.Refresh();
    }

    public void StepBack()
    {
        if (steps.IsOpen)
            steps.Close();
        else if (isUnfolded)
            Unfold(false);
        else
            OLUIPage.ClosePage(page);
    }

    public void StepOn()
    {
        if (eventPanel.Node.Active)
            eventPanel.StepOn();
        else if (steps.IsOpen)
            steps.StepOn();
        else
            normalDiceButton.Press();
    }

    protected override void OnCreate()
    {
        backButton.OnClick = _ => StepBack();
        helpButton.OnClick = _ => UGUITools.Tell(HelpText, refusal: PressSound.None);
        recordButton.OnSwitch = _ => records.Fold();
        stallButton.OnClick = _ => OLUIPage.ShowPage<SeasonStallPage>(
            new SeasonShelf.Stall(SoupBoard.StallID, WelcomeLine, SoldLine, TooFewLine),
            initCallBack: stall => stall.closeHandler = Refresh);
        playAnimationToggle.Changed += isOn => LocalUserStorage.christmasPlayAnimation = isOn;
        normalDiceButton.OnClick = _ => TryThrow(SoupBoard.NormalDiceID, BuyText, chosen: 0);
        specialDiceButton.OnSwitch = _ => Unfold(!isUnfolded);
        specialDiceButton.Node.Get<GreyButton>()!.Explain = () => UGUITools.ShowFloatWords(GetLanguageString(FullText));
        specialDiceRectTransform.LocalScale = Vector3.Zero;
        foreach (var (index, button) in specialDiceButtons.Index())
            button.OnClick = _ => TryThrow(SoupBoard.SpecialDiceID, BuyChoiceText, SoupBoard.DieFaces - index);
        tasks.Changed += Refresh;
        steps.Changed += Refresh;
        die.Hidden = true;
    }

    /// <summary>From a throw to the end of the way, the token stays in view.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        board.IsHeld = !NoWork;
    }

    /// <summary>The player leaves while the token still walks. What waits for her at the end of its way comes now.</summary>
    protected override void OnDisable()
    {
        IsWalking = false;
        ShowWon();
    }

    private void ShowWon()
    {
        if (won.Count > 0)
            ShowAwards();
    }

    private static string CountOf(int item, int priceText) => GetItemNum(item) is > 0 and var count
        ? $"×{count}"
        : GetLanguageString(priceText, SoupBoard.PriceOf(item));

    private static int GetItemNum(int item) => DataTools.GetItemNum(item);

    private void Unfold(bool isOpen)
    {
        isUnfolded = isOpen;
        Tweens.StopAll(specialDiceRectTransform);
        Tween.To(() => specialDiceRectTransform.LocalScale.X, isOpen ? 1 : 0, specialDiceUnfoldDuration,
            size => specialDiceRectTransform.LocalScale = new Vector3(size)).On(specialDiceRectTransform).InRealTime();
    }

    private void TryThrow(int item, int buyText, int chosen)
    {
        if (!NoWork)
            return;
        Unfold(false);
        var price = SoupBoard.PriceOf(item);
        if (GetItemNum(item) > 0)
            Throw();
        else if (DataTools.GetCrystal() >= price)
            UGUITools.Ask(GetLanguageString(buyText, price), Throw);
        else
            UGUITools.Ask(TooPoorText, () => ShopPage.OpenAt(ShopUI.SaltTab), refusal: InterfaceSound.Error);

        void Throw() => work = Run(PlayDice(chosen));
    }

    private IEnumerator<Wait> PlayDice(int chosen)
    {
        var request = ServerManager.PlayDice(chosen);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        won = DataCenter.Data.TakeAwards();
        if (LocalUserStorage.christmasPlayAnimation)
            yield return Wait.For(Roll(chosen > 0 ? "die_gold_" : "die_", Math.Abs(Record.NextPos - Record.Pos)));
        yield return Wait.For(Settle());
    }

    /// <summary>The die rolls through the soup, and lies still on the number that counts.</summary>
    private IEnumerator<Wait> Roll(string kind, int count)
    {
        var (box, face) = (die.Box, Math.Clamp(count == 0 ? Whim.Range(1, SoupBoard.DieFaces + 1) : count, 1, SoupBoard.DieFaces));
        Game.Play(RollSound);
        die.Hidden = false;
        var rolling = Tween.Over(RollSeconds, share =>
        {
            box.At = Vector2.Lerp(new(420, -250), new(30, -30), share) + new Vector2(0, MathF.Abs(MathF.Sin(share * 9)) * 70 * (1 - share));
            die.Node.LocalAngles = new Vector3(0, 0, 900 * (1 - share));
        }).Eased(Ease.OutCubic).On(die).InRealTime();
        while (rolling.IsPlaying)
        {
            die.Sprite = Game.Load<Sprite>($"{kind}{Whim.Range(1, SoupBoard.DieFaces + 1)}");
            yield return Wait.RealSeconds(FaceSeconds);
        }

        die.Sprite = Game.Load<Sprite>($"{kind}{face}");
        yield return Wait.RealSeconds(StillSeconds);
        die.Hidden = true;
    }

    /// <summary>Brings the board from where it was to what the record says.</summary>
    private IEnumerator<Wait> Settle()
    {
        IsWalking = true;
        if (board.IsOnOldMap(Record))
        {
            yield return Wait.For(board.WalkTo(board.LastCell));
            yield return Wait.For(ShowAwards($"{GetLanguageString(MapText)}{Record.TotalStage}{GetLanguageString(MapEndText)}："));
            board.LoadScene(Record);
        }
        else
        {
            yield return Wait.For(board.WalkTo(Record.Pos));
            if (won.Count > 0)
                yield return Wait.For(ShowAwards());
        }

        IsWalking = false;
        Refresh();
        ShowPending();
    }

    private Routine ShowAwards(string title = "")
    {
        var shown = won;
        won = [];
        return AwardAlertPage.ShowInTurn(shown, title);
    }

    private void ShowPending()
    {
        if ((Record.StayStatus & SoupBoard.SitsOut) != 0)
        {
            // Told once, and not again when the player comes back to the page.
            Record.StayStatus = 0;
            eventPanel.ShowStay();
        }
        else if (Record.EventId != 0)
            eventPanel.ShowEvent(Record, taps => work = Run(Agree(taps)));
    }

    private IEnumerator<Wait> Agree(int taps)
    {
        var request = ServerManager.PlayComplete(taps);
        request.successAction = _ =>
        {
            won = DataCenter.Data.TakeAwards();
            if (!Node.ActiveInTree)
                ShowWon();
        };
        yield return request;
        if (!request.IsSuccess())
        {
            if (Doors.Of(ActivityType.Christmas)!.IsInSeason(out _))
                ShowPending();
            yield break;
        }

        yield return Wait.For(Settle());
    }
}
