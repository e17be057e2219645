namespace Tideward.Features.Recruiting;

/// <summary>
/// A recruit of ten that is on offer for a limited time: whom it features, what it costs, and what the present round adds.
/// </summary>
public abstract class OfferPanel : BaseUI
{
    private const int DrawSound = 100300200;
    private const int NotOpenText = 10011124, RoundText = 10011735, ExtraText = 10011125;
    private const int SourcesText = 10070941;

    /// <summary>An offer that lasts longer has no end worth showing.</summary>
    private const int LongestYears = 20;

    [Part] private Button btn_recruit = null!, btn_recruit_ten = null!, btn_gailvxiangxi = null!, btn_limitInfo = null!;
    [Part("price/Paid")] private Image paid = null!;
    [Part("price_ten/Paid")] private Image paidForTen = null!;
    [Part("Sheet/title")] private Label title = null!;
    [Part] private Label price = null!, price_ten = null!, limitRecruitTime = null!;
    [Part] private Label lbl_currentTimesTXT = null!, lbl_currentAwardTxt = null!;
    [Part] private Node picture = null!, always = null!, film = null!;
    [Part] private PilotPicture girl = null!;
    [Part] private GirlCampImage girlCampImg = null!;
    [Part] private MoviePlayer limitRecruitMovie = null!;

    private readonly AwardLights lights = new();
    private ProtoTenRecruitConfig? shown;
    private int lettersForTen;

    /// <summary>What the player has of that item. It stays in sight while she is asked.</summary>
    public Box? Counter { private get; set; }

    /// <summary>The item that a draw is paid with; 0 before the panel was shown.</summary>
    public int tenRecruitItemID { get; private set; }

    protected abstract RecruitActivityType Kind { get; }

    protected virtual bool IsFree => false;

    /// <summary>Asks before it takes so many of an item.</summary>
    protected virtual int AskText(bool isTen) => isTen ? 10011736 : 10056023;

    /// <summary>The offers of this kind; the first is shown.</summary>
    protected IEnumerable<ProtoTenRecruitConfig> Offers => DataTools.OffersOf(Kind);

    /// <summary>The button that sends for one pilot.</summary>
    public Node WayToWrite => btn_recruit.Node;

    /// <summary>The button that sends for ten, of whom the last is promised; null while the player has fewer letters.</summary>
    public Node? WayToWriteTen =>
        lettersForTen > 0 && DataTools.GetItemNum(tenRecruitItemID) >= lettersForTen ? btn_recruit_ten.Node : null;

    /// <summary>An offer that has run out gives way to the next.</summary>
    public void Show() => Show(shown is not null && Offers.FirstOrDefault(offer => offer.ID == shown.ID) is { } same
        ? same
        : Offers.FirstOrDefault());

    /// <summary>Shows the rewards that the pilots' page has not shown.</summary>
    public static void ShowExtraAward()
    {
        if (RecruitCharapterUI.extraTenRecruitAward is not { } extra)
            return;
        RecruitCharapterUI.extraTenRecruitAward = null;
        DataCenter.Data.protoView = [extra];
        if (DataTools.PilotOf(extra.Id) is { } pilot)
            OLUIPage.ShowPage<RecruitShowPage>(pilot);
        else
            OLUIPage.ShowPage<AwardAlertPage>(DataTools.GetLanguageString(ExtraText));
    }

    /// <summary>Presses the red button.</summary>
    public void Press() => btn_recruit_ten.Press();

    /// <summary>The film runs only while the panel is open.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        if (limitRecruitMovie.Status == MovieStatus.PlayEnd)
            limitRecruitMovie.Play();
    }

    protected abstract HttpManager.Operation Request(int configId, bool isTen);

    protected virtual void Show(ProtoTenRecruitConfig? offer)
    {
        if (offer is null || DataCenter.Data.protoTenRecruits.GetValueOrDefault(offer.ID) is not { } rounds
            || DataTools.GetTenRecruitData(offer, rounds.Num) is not { } round)
        {
            Log.Warn("十连招募数据为空！！");
            return;
        }

        shown = offer;
        (tenRecruitItemID, lettersForTen) = (round.OnceCost[0], round.TenRecruitNeed[1]);
        paid.Sprite = paidForTen.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(tenRecruitItemID) ?? "");
        ShowPicture(offer, round);
        title.Text = offer.Name;
        var (start, end) = Timestamps.WindowNow(offer.AndOpenTime, offer.AndCloseTime);
        limitRecruitTime.Text = SeasonDates.Written(offer.AndOpenTime, offer.AndCloseTime);
        always.Active = end.Year - start.Year > LongestYears;
        limitRecruitTime.Node.Active = !always.Active;
        lbl_currentAwardTxt.Text = round.Desc;
        lbl_currentTimesTXT.Text = DataTools.GetLanguageString(RoundText, DataTools.GetLimitRecruitTimesChinaStr(rounds.Num));
        price.Text = $"×{round.OnceCost[1]}";
        price_ten.Text = $"×{round.TenRecruitNeed[1]}";
        btn_recruit.Price = btn_recruit_ten.Price = IsFree ? Payment.None : Payment.Goods;
        btn_recruit.OnClick = _ => Ask(offer, round, isTen: false);
        btn_recruit_ten.OnClick = _ => Ask(offer, round, isTen: true);
        btn_gailvxiangxi.OnClick = _ => OLUIPage.ShowPage<ChancePage>(round);
        btn_limitInfo.OnClick = _ => OLUIPage.ShowPage<LimitRecruitInfoPage>(offer.LibraryID);
    }

    /// <summary>
    /// The pilot, the background, the movie and the icon of an offer are named in one text. While that pilot can't come, the rarest
    /// who can takes her place.
    /// </summary>
    private void ShowPicture(ProtoTenRecruitConfig offer, TenRecruitData round)
    {
        if (offer.ResourceName.Split(',') is not [var pilotId, var background, ..]
            || DatasManager.Get<GirlData>(int.Parse(pilotId)) is not { } named)
            return;
        var coming = new[] { round.RandomLibraryID, round.TenRandomLibraryID }
            .SelectMany(Newcomers.Hers.ChancesOf).Select(each => each.Pilot).ToList();
        var pilot = coming.Contains(named) ? named : coming.FirstOrDefault(named);
        girl.Show(DatasManager.Get<GirlSkinData>(pilot.BasicSkin), Mood.Smile);
        girlCampImg.Refresh(pilot);
        var movie = offer.ResourceName.Split(',').ElementAtOrDefault(2) ?? "";
        film.Active = movie.Length > 0;
        if (film.Active && limitRecruitMovie.Path != movie)
            limitRecruitMovie.Path = movie;
        if (picture.Find(background) is null)
        {
            UGUITools.ClearChild(picture);
            UGUITools.CreateGameObject(background, background, picture);
        }
    }

    private void Ask(ProtoTenRecruitConfig offer, TenRecruitData round, bool isTen)
    {
        if (!DataTools.JudgeProtoTenRecruitConfigIsOpen(offer))
        {
            UGUITools.Tell(NotOpenText);
            return;
        }

        if (IsFree)
        {
            Draw(offer, round, isTen);
            return;
        }

        var count = isTen ? round.TenRecruitNeed[1] : round.OnceCost[1];
        if (Shortfall.Of(new Goods(tenRecruitItemID, count)).NotForSale is { } letter)
        {
            UGUITools.Tell(SourcesText, letter.Name);
            return;
        }

        var question = DataTools.GetLanguageString(AskText(isTen), count, DatasManager.Get<ItemData>(tenRecruitItemID)?.Name);
        UGUITools.ShowGeneralAlter(question, cancel: "", hole: Counter, okEvent: _ => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            "tenRecruit", new Dictionary<int, int> { [tenRecruitItemID] = count }, () => Draw(offer, round, isTen)));
    }

    private void Draw(ProtoTenRecruitConfig offer, TenRecruitData round, bool isTen)
    {
        Request(offer.ID, isTen).successAction = _ =>
        {
            Game.Play(DrawSound);
            RecruitCharapterUI.extraTenRecruitAward = isTen ? TakeExtraAward(round) : null;

            // What is free has no counter.
            Run(lights.Play(Counter is { Node.ActiveInTree: true } counter ? counter.Node : btn_recruit_ten.Node, Reveal));
        };
    }

    /// <summary>It is shown last, not among the letters.</summary>
    private static ProtoViewItem? TakeExtraAward(TenRecruitData round)
    {
        if (round.Award.Split(',') is not [var id, var count])
            return null;
        var awards = DataCenter.Data.protoView;
        var extra = awards.Find(award => award.Id == int.Parse(id) && (award.Num == 0 || award.Num == int.Parse(count)));
        if (extra is not null)
            awards.Remove(extra);
        return extra;
    }

    private void Reveal()
    {
        var pilots = DataCenter.Data.protoView.FindAll(award => DataTools.PilotOf(award.Id) is not null);
        if (pilots.Count == 0)
            OLUIPage.ShowPage<AwardAlertPage>(callback: lights.Clear);
        else
            OLUIPage.ShowPage<RecruitShowPage>(pilots is [var only] ? DataTools.PilotOf(only.Id) : pilots, lights.Clear);
    }
}
