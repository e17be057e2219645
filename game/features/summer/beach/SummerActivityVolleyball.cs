using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>
/// One serve against the opponent of the day: a press to leap, and while the player hangs in the air another to strike. Both must
/// fall into the gold part of the ring.
/// </summary>
public sealed class SummerActivityVolleyball : BaseUI
{
    private const int HerTitleText = 10010603, HerLineText = 10010606;
    private const int AllBeatenText = 10011133, NotYetText = 10014071, LostText = 10011804;

    /// <summary>What the button asks for, and what is said of a press: with the first one, and with the second.</summary>
    private const int LeapText = 10060001, StrikeText = 10060002;
    private static readonly (int Good, int Bad) LeapVerdicts = (10060003, 10060004), StrikeVerdicts = (10060005, 10060006);

    /// <summary>The pilot who plays for us.</summary>
    private const int Player = 24;

    /// <summary>The strength runs on for this long after a press, which forgives a hand that is a little early.</summary>
    public const float delayTime = 0.05f;

    /// <summary>A good strike stops the world for a moment, so that it has weight.</summary>
    private const float StopSeconds = 0.08f;

    private const float dialogTextLiveTime = 5;
    private const float EndPause = 0.5f;

    /// <summary>The opponent's last word is read before anything else comes up.</summary>
    private const float LineSeconds = 1.8f;

    private const int TossSound = 301001300, LeapSound = 305000500, RightSound = 304001300, MissSound = 302000600;
    private const int StrikeSound = 302000500, WeakSound = 302000400, FallSound = 305000600;

    /// <summary>The sound was made to be heard over a fight, and here is none.</summary>
    private const float RightVolume = 0.4f;

    [Part] public Button btn_back = null!;
    [Part] private Button btn_start = null!, btn_press = null!;
    [Part] private Label pressText = null!, verdict = null!;
    [Part] private Label text_name1 = null!, text_name2 = null!, text_title1 = null!, text_title2 = null!;
    [Part] private Node verdictSign = null!, before = null!, iconList = null!;
    [Part] private BackPackCell backPack = null!;
    [Part] private DialogTextBoxManager textBox1 = null!, textBox2 = null!;
    [Part] private PowerRing powerBar1 = null!, powerBar2 = null!;
    [Part] private VolleyPlayer player = null!;
    [Part] private VolleyOpponent opponent = null!;
    [Part] private VolleyBall ball = null!;

    private BeachVolleyballData row = null!;
    private float dialogTextRunTime;
    private bool isPressed;

    /// <summary>The win that the server hears of while the opponent still speaks. Null once its award was shown.</summary>
    private HttpManager.Operation? report;

    private Routine? serve;

    public enum gameState
    {
        None,
        TossWait,
        TossDelay,
        TossEnd,
        HitWait,
        HitDelay,
        HitEnd,
    }

    public gameState state { get; private set; }

    /// <summary>Presses of this serve that fell into the gold.</summary>
    public int point { get; private set; }

    /// <summary>The ring that is running, or ran last.</summary>
    public PowerRing Ring => state >= gameState.HitWait ? powerBar2 : powerBar1;

    private static ProtoBeachVolleyball Match => DataCenter.Data.protoBeachVolleyball!;

    /// <summary>Also at the turn of the day, which calls off a serve that is under way.</summary>
    public void Show()
    {
        serve?.Stop();
        if (report is { finish: true })
            ShowAward();
        state = gameState.None;
        RefreshData();
        RefreshEnemy();
    }

    /// <summary>What the red button does now.</summary>
    public void Press()
    {
        if (state == gameState.None && before.Active)
            btn_start.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_start.OnClick = _ => StartPlay();
        btn_press.OnClickDown = _ => NextState();
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (state is gameState.TossWait or gameState.HitWait && (Game.GoesOn() || Input.WentDown(Key.J)))
            NextState();
        if (dialogTextRunTime <= 0 || (dialogTextRunTime -= Clock.RealDelta) > 0)
            return;
        textBox1.Fade();
        textBox2.Fade();
    }

    /// <summary>The player has left before her opponent was done talking. The award comes all the same.</summary>
    protected override void OnDisable()
    {
        if (report is not { finish: false } pending)
            ShowAward();
        else
            pending.successAction = _ => OLUIPage.ShowPage<AwardAlertPage>();
        report = null;
    }

    private void NextState() => isPressed = true;

    private void RefreshData()
    {
        row = DatasManager.Get<BeachVolleyballData>(Match.CurActiveID)!;
        text_name1.Text = DatasManager.Get<GirlData>(Player)!.Name;
        text_title1.Text = GetLanguageString(HerTitleText);
        text_name2.Text = DatasManager.Get<GirlData>(row.EnemyID)!.Name;
        text_title2.Text = row.EnemyName;
        backPack.ShowDropItem(row.Award[0], row.Award[1]);
        Say(textBox1, GetLanguageString(HerLineText));
        Say(textBox2, row.Talk);
    }

    /// <summary>Opponents who were beaten are grey, and those who come later a question mark.</summary>
    private void RefreshEnemy()
    {
        var current = Match.CurActiveID - 1;
        foreach (var (index, opponentOfTheDay) in DatasManager.Gets<BeachVolleyballData>().Index())
        {
            var isBeaten = index < current || (index == current && Match.IsSuccess);
            iconList.Children[index].Get<VolleyFace>()!.Show(index > current ? 0 : opponentOfTheDay.EnemyID, isBeaten);
        }

        opponent.Show(row.EnemyID);
        player.Stand();
        ball.Rest();
        before.Active = true;
        powerBar1.Node.Active = powerBar2.Node.Active = btn_press.Node.Active = verdictSign.Active = false;
    }

    private void Say(DialogTextBoxManager bubble, string words)
    {
        bubble.Node.Active = true;
        bubble.Dialog(words, first: true, completeAction: null);
        bubble.SetArrow(down: true, onRight: bubble == textBox2);
        dialogTextRunTime = dialogTextLiveTime;
    }

    private void StartPlay()
    {
        var opens = SummerLine.OpeningOf(row, DataCenter.Data.UTCServerTime);
        if (Match.IsSuccess)
            UGUITools.Tell(AllBeatenText);
        else if (DataCenter.Data.UTCServerTime < opens)
            UGUITools.Tell($"{SeasonDates.DayOf(opens)}{GetLanguageString(NotYetText)}");
        else
            serve = Run(Serve());
    }

    private IEnumerator<Wait> Serve()
    {
        point = 0;
        before.Active = false;
        textBox1.Fade();
        textBox2.Fade();
        Game.Play(TossSound);
        yield return Wait.For(ball.Toss());

        state = gameState.TossWait;
        yield return Wait.For(Aim(powerBar1, LeapText));
        Judge(gameState.TossEnd, LeapVerdicts);
        Game.Play(LeapSound);
        powerBar1.Node.Active = false;
        yield return Wait.For(player.Leap());

        state = gameState.HitWait;
        player.Hang();
        yield return Wait.For(Aim(powerBar2, StrikeText));
        Judge(gameState.HitEnd, StrikeVerdicts);
        var isWon = point == 2;
        if (isWon)
            report = ServerManager.PassBeachVolleyballAction(Match.CurActiveID);
        powerBar2.Node.Active = false;
        if (isWon)
            yield return Wait.RealSeconds(StopSeconds);
        Game.Play(isWon ? StrikeSound : WeakSound);
        player.Strike();
        yield return Wait.For(isWon ? ball.Smash(opponent) : ball.Fail());
        if (isWon)
            opponent.WakeUp();
        Game.Play(FallSound);
        yield return Wait.For(player.Land());
        state = gameState.None;
        Say(textBox2, isWon ? row.Lost : row.Won);
        yield return Wait.Seconds(LineSeconds);
        yield return Wait.For(isWon ? Award() : Console());
        yield return Wait.For(EndPlay());
    }

    /// <summary>The strength runs until the player presses, and a little longer.</summary>
    private IEnumerator<Wait> Aim(PowerRing ring, int caption)
    {
        ring.Begin(row.Speed);
        pressText.Text = GetLanguageString(caption);
        btn_press.Node.Active = true;
        isPressed = false;
        yield return Wait.Until(() => isPressed);
        state++;
        btn_press.Node.Active = false;
        yield return Wait.Seconds(delayTime);
        ring.Speed = 0;
    }

    private void Judge(gameState end, (int Good, int Bad) verdicts)
    {
        state = end;
        var isGood = Ring.IsInWindow;
        point += isGood ? 1 : 0;
        if (isGood)
            Game.instance.criManager.CustomPlay(RightSound, static sound => sound.Volume *= RightVolume);
        else
            Game.Play(MissSound);
        verdictSign.Active = true;
        verdictSign.Get<EnableSwitch>()!.SetActive(isGood ? 0 : 1);
        verdict.Text = GetLanguageString(isGood ? verdicts.Good : verdicts.Bad);
    }

    private IEnumerator<Wait> Award()
    {
        yield return report!;
        var isClosed = false;
        AwardAlertPage.closeBack = () => isClosed = true;
        if (ShowAward())
            yield return Wait.Until(() => isClosed);
        else
            AwardAlertPage.closeBack = null;
    }

    /// <summary>Once for each win. False while there is none.</summary>
    private bool ShowAward()
    {
        var isWon = report?.IsSuccess() == true;
        report = null;
        if (isWon)
            OLUIPage.ShowPage<AwardAlertPage>();
        return isWon;
    }

    private IEnumerator<Wait> Console()
    {
        var isClosed = false;
        UGUITools.Tell(LostText, () => isClosed = true);
        yield return Wait.Until(() => isClosed);
    }

    private IEnumerator<Wait> EndPlay()
    {
        using var inputLock = OLUIRoot.LockInput();
        yield return Wait.Seconds(EndPause);
        RefreshData();
        RefreshEnemy();
    }
}
