/*
 * Presents one pilot after a draw. Refresh is the way in: it stores the pilot, fills the figure,
 * texts and quality, adds the exchange if she was already aboard, then starts the motion and the
 * Speak routine, which brings her voice and the confetti in later. The close button does not close
 * the panel but only sets IsLeft, which the caller can read to go on.
 */
namespace Tideward.Features.Recruiting;

/// <summary>
/// A pilot who comes aboard, before the rising sun: her figure, her name, her first words. If she was already aboard, what she
/// brings instead.
/// </summary>
public sealed class RecruitGirlPanel : BaseUI
{
    private const int OldFriendText = 10011744, CommaText = 10011205;
    private const float VoiceShare = 0.5f;

    /// <summary>By quality: N, R, SR, SSR, UR.</summary>
    public Color[] skies = [], letters = [], rims = [];

    /// <summary>What each quality says about the pilot.</summary>
    public string[] colorinfoTxtStrs = [];

    [Part] public Node UIPanel = null!;
    [Part] public Button closeBtn = null!, infoBtn = null!, lookedBtn = null!, shareBtn = null!;
    [Part(".")] private StateMachine motion = null!;
    [Part] private PilotPicture pilot = null!;
    [Part] private Image sky = null!, zhenyingIcon = null!;
    [Part] private Node New = null!, Geted = null!, exchange = null!, stars = null!;
    [Part] private Confetti confetti = null!;
    [Part] private IconSwitcher zhiyeicon = null!;
    [Part] private Label quality = null!, colorinfoTxt = null!, NameTxt = null!, englishNameTxt = null!, watermark = null!;
    [Part] private Label zhiyeTxt = null!, zhenyingTxt = null!, kaichangbai = null!, Desc = null!;
    [Part] private BackPackCell awardItem = null!, awardItem2 = null!;
    [Part] private Button unveil = null!;

    /// <summary>
    /// Set first in Refresh, since Rank, Skin and Line are all worked out from it at each use.
    /// </summary>
    private GirlData girl = null!;
    /// <summary>
    /// The voice line started last, kept so that Speak can stop it when the next pilot comes.
    /// </summary>
    private BaseAtom? baseAtom;

    /// <summary>The player has welcomed her.</summary>
    public bool IsLeft { get; private set; }

    public StateMachine Appearance => motion;

    /// <summary>
    /// Index into skies, letters, rims and colorinfoTxtStrs, so the other three need at least as
    /// many entries as skies. A quality beyond the end takes the last entry: with five skies, 4 and
    /// above give 4.
    /// </summary>
    private int Rank => Math.Min((int)girl.GirlQualityType, skies.Length - 1);

    /// <summary>The skin in which the pilot arrives. Others that she owns can be worn later.</summary>
    private GirlSkinData Skin => DatasManager.Get<GirlSkinData>(girl.BasicSkin)!;

    /// <summary>
    /// Null when the skin has no such voice data; the text of her first words is then empty.
    /// </summary>
    private VoiceData? Line => DatasManager.TryGet1<VoiceData>(Skin.GetVoiceIdFrom((int)VoiceInner._acquire));

    public void Refresh(GirlData girldata, bool isHaveGirl)
    {
        girl = girldata;
        IsLeft = false;
        // The last pilot may have been left with the panels hidden.
        Unveil(true);
        pilot.Show(Skin, Mood.Smile);
        ShowTexts();
        ShowQuality();
        New.Active = !isHaveGirl;
        Geted.Active = exchange.Active = isHaveGirl;
        // Off for everybody at first. Speak turns it on for a newcomer, and being enabled again
        // sets the confetti's clock to 0, so the rain starts from the top.
        confetti.Node.Active = false;
        if (isHaveGirl)
            ShowExchange();

        motion.Play("人物出现");
        Game.Play("UI", $"UI_Motif_{Skin.GirlVoice}");
        Run(Speak(celebrates: !isHaveGirl));
    }

    /// <summary>Panels that were hidden to look at the pilot come back first.</summary>
    public void StepOn() => (UIPanel.Active ? closeBtn : unveil).Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBtn.OnClick = _ => IsLeft = true;
        lookedBtn.OnClick = _ => Unveil(false);
        unveil.OnClick = _ => Unveil(true);
        // Plays her voice line again.
        shareBtn.OnClick = _ => Say();
        infoBtn.OnClick = _ => Doors.Open(ButtonOpenType.Pilot);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        pilot.Show(null);
    }

    /// <summary>Hides everything but the pilot, or shows it again.</summary>
    private void Unveil(bool shown)
    {
        // Exactly one of the two is active, and StepOn relies on that to choose the button it
        // presses.
        UIPanel.Active = shown;
        unveil.Node.Active = !shown;
    }

    private void ShowTexts()
    {
        NameTxt.Text = girl.Name;
        englishNameTxt.Text = watermark.Text = girl.EnglishName;
        zhiyeicon.SelectIndex = (int)girl.ProfessionType;
        zhiyeTxt.Text = DatasManager.DataUtils.GetEnumString(girl.ProfessionType) ?? "";
        zhenyingIcon.Sprite = Game.Load<Sprite>($"{girl.GirlCampIcon}_big");
        zhenyingTxt.Text = DatasManager.DataUtils.GetEnumString(girl.GirlCamp) ?? "";
        kaichangbai.Text = Line?.GetText() ?? "";
    }

    private void ShowQuality()
    {
        quality.Text = girl.GirlQualityType.ToString();
        (quality.Color, quality.OutlineColor, sky.Color) = (letters[Rank], rims[Rank], skies[Rank]);
        colorinfoTxt.Text = colorinfoTxtStrs[Rank];
        colorinfoTxt.OutlineColor = rims[Rank];
        // An owned pilot shows the stars she has reached, another the stars she starts with. With
        // 3 earned, places 0 to 2 are lit and the rest are dark.
        var earned = DataCenter.Data.Girls.GetValueOrDefault(girl.ID)?.StarLevel ?? girl.BasicStarLevel;
        foreach (var (index, star) in stars.GetAllBelow<IconSwitcher>().Index())
            star.SelectIndex = index < earned ? 1 : 0;
    }

    private void ShowExchange()
    {
        var goods = Stubs.BroughtBy(girl).ToList();
        Show(awardItem, goods.ElementAtOrDefault(0));
        // The second cell takes the last of the goods. If there is only one, it gets the default,
        // whose count of 0 hides the cell, so the same thing is not shown twice.
        Show(awardItem2, goods.Count > 1 ? goods[^1] : default);
        // Names all the goods in one sentence, joined by the comma of the player's language.
        Desc.Text = DataTools.GetLanguageString(OldFriendText) + string.Join(
            DataTools.GetLanguageString(CommaText),
            goods.Select(each => $"<color=buoy>{DatasManager.Get<ItemData>(each.Id)?.Name}</color>"));

        // What she turns into is shown here, and needs no window.
        DataCenter.Data.protoView = [];

        static void Show(BackPackCell cell, Goods goods)
        {
            cell.Node.Active = goods.Count > 0;
            cell.ShowDropItem(goods.Id, goods.Count);
        }
    }

    private IEnumerator<Wait> Speak(bool celebrates)
    {
        // Runs before the first wait, so the former pilot falls silent at once and not when the
        // new one speaks.
        baseAtom?.Stop();
        // Waits until half of the motion has played, so that voice and confetti come when she is
        // partly in view.
        yield return Wait.Until(() => motion.Current().NormalizedTime >= VoiceShare);
        Say();
        confetti.Node.Active = celebrates;
    }

    /// <summary>
    /// Keeps what PlayVoice returns, as Speak needs it to stop the voice.
    /// </summary>
    private void Say() => baseAtom = Game.PlayVoice(Line);
}
