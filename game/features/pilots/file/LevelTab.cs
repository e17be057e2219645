/*
 * Runs the held-button meal that raises a pilot's level. Show stores the record, picks a lunch and
 * draws the present state; it must come first, since the other methods read that record. Pressing
 * the button goes through Begin, which refuses or starts the Eat routine. Eat counts on its own
 * copies of stock, level and experience, and Report sends one total at the end. File.isEatFooting
 * is shared with the surrounding file and blocks other steps during the meal.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>
/// Lunch. The pilot eats for as long as the button is held, faster and faster, and the server is told when it is released. Until
/// then the page only shows what will happen: her record changes with the answer alone.
/// </summary>
public sealed class LevelTab : PilotTab
{
    private const int AwayText = 10010923;
    private const int NoLunchText = 10010924;
    private const int EatenUpText = 10010928;
    private const int TrainedText = 10010929;
    private const int LunchesToGoText = 10023104;
    private const int WaitsForPlayerText = 10023105;
    private const int FullText = 10056008;

    private const int BiteSound = 100260000, LevelSound = 100270000;
    private const float FirstBite = 0.5f, FastestBite = 0.03f, Haste = 1.25f;

    /// <summary>At her fastest the pilot eats this many small lunches at once.</summary>
    private const int SmallLunches = 2;

    private static readonly FunnelStep[] LunchSteps =
        [new("47_Tutorial_LevelUp_Zodadizo", From: 46, To: 46), new("26_Tutorial_Character_Lvup", From: 23, To: 26)];

    [Part] private Label qianghualevelUpTxt = null!, nextLevelTxt = null!, exppoolTxt = null!, hintTxt = null!;
    [Part] private Image expslider = null!, expNext = null!;
    [Part] private Node growth = null!;
    [Part] private LunchCard[] foots = [];
    [Part] private PropertyRows qianghuaPropertys = null!;
    [Part] private Image flying = null!;

    private ProtoGirl pilot = null!;
    /// <summary>
    /// The chosen card's index, or -1 when every card is out of stock.
    /// </summary>
    private int footIndex = -1;
    private Routine? eating;

    [Part] public Button btn_levelUp { get; private set; } = null!;

    public override Mood Mood => Mood.Smile;

    public override PilotNews News => PilotNews.Level;

    private static int PlayerLevel => DataCenter.Data.User.Level;

    private static int LastLevel => DataTools.GetSystemData<int>("当前最大等级");

    private static string Full => GetLanguageString(FullText, DataTools.GetChinaeseNummber(LastLevel));

    private ExpTools Curve => DatasManager.DataUtils.girlLevelExpTool[pilot.Id];

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        this.pilot = pilot;
        foreach (var lunch in foots)
            lunch.Refresh();
        // The choice comes before ShowExp, which previews a bite of the chosen lunch.
        ChooseStocked();
        ShowExp(pilot.Level, pilot.Exp);
        qianghuaPropertys.Show(pilot, Next(pilot));
    }

    public override void StepOn() => btn_levelUp.Press();

    protected override void OnCreate()
    {
        // Cards and item ids are paired by position, and pairing stops at the shorter list.
        foreach (var (index, (lunch, id)) in foots.Zip(DataTools.GetSystemDatas<int>("机师升级道具ID")).Index())
        {
            lunch.ItemId = id;
            lunch.button.OnClick = _ =>
            {
                footIndex = index;
                // The refresh comes back to this tab's Show, which marks the new choice and
                // redraws the preview.
                File.SwitchRefresh();
            };
        }

        btn_levelUp.Price = Payment.Goods;
        btn_levelUp.OnClickDown = _ => Begin();
        flying.Hidden = true;
    }

    protected override void OnDisable()
    {
        // Lunches are counted as eaten before their animation, so a bite cut short here is still
        // reported.
        eating?.Stop();
        flying.Hidden = true;
    }

    /// <summary>
    /// Null at the last level, where there is no next level to compare with.
    /// </summary>
    private static ProtoGirl? Next(ProtoGirl girl) => girl.Level < LastLevel
        ? girl.Grown(girl.Level + 1, girl.StarLevel)
        : null;

    /// <summary>
    /// The choice stays if there is any of that lunch left. Otherwise it falls back on the nearest one before it, or on the
    /// first.
    /// </summary>
    private void ChooseStocked()
    {
        if (footIndex < 0 || foots[footIndex].Count == 0)
        {
            // The search runs backwards from the old choice. With counts 5, 0, 0, 8 and the third
            // card chosen, it finds the first card, not the fourth; only if nothing lies before
            // does the search run forwards.
            var before = Array.FindLastIndex(foots, Math.Max(footIndex, 0), lunch => lunch.Count > 0);
            footIndex = before >= 0 ? before : Array.FindIndex(foots, lunch => lunch.Count > 0);
        }

        foreach (var (index, lunch) in foots.Index())
            lunch.button.Selected = index == footIndex;
        ShowReady(btn_levelUp, footIndex >= 0 && pilot.Level < PlayerLevel);
    }

    private void ShowExp(int level, int exp)
    {
        var need = Curve.GetExp(level);
        var isLast = level >= LastLevel;
        qianghualevelUpTxt.SetNumber(level);
        growth.Active = !isLast;
        nextLevelTxt.SetNumber(level + 1);
        exppoolTxt.Text = $"EXP {exp} / {need}";
        expslider.FillAmount = (float)exp / need;

        var bite = footIndex < 0 ? 0 : foots[footIndex].Experience;
        // The second bar shows where one more lunch would bring her.
        expNext.FillAmount = (float)(exp + bite) / need;
        // The division rounds up: with 100 needed, 30 gained and 40 a lunch, (70 + 39) / 40 gives
        // 2. Testing for a positive bite first keeps zero out of the divisor.
        hintTxt.Text = isLast ? Full
            : level >= PlayerLevel ? GetLanguageString(WaitsForPlayerText)
            : bite > 0 ? GetLanguageString(LunchesToGoText, (need - exp + bite - 1) / bite)
            : "";
    }

    /// <summary>
    /// The player's level is not checked here: Eat meets that limit on its first pass, says so and
    /// ends with nothing to report.
    /// </summary>
    private void Begin()
    {
        if (File.isEatFooting)
            return;
        if (WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: true })
        {
            Tell(AwayText);
        }
        else if (pilot.Level >= LastLevel)
        {
            Tell(Full);
        }
        else if (footIndex < 0)
        {
            Tell(NoLunchText);
        }
        else
        {
            Array.ForEach(LunchSteps, step => step.Report());
            eating = Run(Eat(foots[footIndex]));
        }
    }

    private IEnumerator<Wait> Eat(LunchCard lunch)
    {
        var eaten = 0;
        File.isEatFooting = true;
        File.figure.Mood = Mood.Joy;
        try
        {
            var (left, level, exp) = (lunch.Count, pilot.Level, pilot.Exp);
            var (seconds, bite) = (FirstBite, 1);
            // The button is tested after the bite, so a short tap still eats once.
            do
            {
                if (left == 0 || level >= PlayerLevel)
                {
                    // Reached with lunches left, the stop is due to the player's level; otherwise
                    // the message depends on whether another card has stock.
                    var hasMore = Array.Exists(foots, other => other != lunch && other.Count > 0);
                    Tell(left > 0 ? TrainedText : hasMore ? EatenUpText : NoLunchText);
                    break;
                }

                // The last portion shrinks to what is left: 3 when the bite is 5 and 3 remain.
                bite = Math.Min(bite, left);
                left -= bite;
                eaten += bite;
                lunch.ShowCount(left);
                Game.Play(BiteSound);
                Throw(lunch, seconds);
                var from = Curve.ToAccumulateExp(level, exp);
                // The total stops one point short of the level above the player's, so she can
                // nearly fill the bar at his level but not pass it.
                var to = Math.Min(Curve.ToAccumulateExp(PlayerLevel + 1, 0) - 1, from + bite * lunch.Experience);
                var chewing = Tween.Count(from, to, seconds, total =>
                {
                    // The tween writes level and exp back as it runs, so the next bite starts from
                    // what is on show.
                    Curve.FromAccumulateExp(total, out var now, out exp);
                    ShowExp(now, exp);
                    if (now > level)
                        Rise(now);
                    level = now;
                }).Eased(Ease.InOutCirc).On(this);
                yield return Wait.Until(() => !chewing.IsPlaying);

                // Bites shorten from 0.5 to 0.4 to 0.32 seconds and so on. After thirteen the time
                // is about 0.027, below FastestBite, and from then on only the first two cards
                // gain one lunch per bite.
                if (seconds >= FastestBite)
                    seconds /= Haste;
                else if (Array.IndexOf(foots, lunch) < SmallLunches)
                    bite++;
            }
            while (btn_levelUp.IsDown);
        }
        finally
        {
            // Also when the player leaves the tab before the last bite is down.
            File.isEatFooting = false;
            File.figure.Mood = Mood;
            if (eaten > 0)
                Report(lunch, eaten);
        }
    }

    private void Report(LunchCard lunch, int eaten)
    {
        // Taken now because the answer may arrive after the file has closed, which the callback
        // checks before touching it.
        var file = File;
        ServerManager.GirlLevelUp(pilot.Id, lunch.ItemId, eaten).completeAction = training =>
        {
            if (file.IsGone || !file.Node.ActiveInTree)
                return;
            if (training.IsSuccess())
                file.figure.Speak(VoiceInner._levelUp);
            // This runs after a failure too, bringing the display back from the preview to the
            // record.
            file.SwitchRefresh();
        };
    }

    private void Rise(int level)
    {
        Game.Play(LevelSound);
        var grown = pilot.Grown(level, pilot.StarLevel);
        qianghuaPropertys.Show(grown, Next(grown));
        File.figure.Shine();
    }

    private void Throw(LunchCard lunch, float seconds)
    {
        var (from, to) = (lunch.Picture.Node.Position, File.figure.Mouth.Position);
        flying.Sprite = lunch.Picture.Sprite;
        flying.Hidden = false;
        Tweens.StopAll(flying);
        Tween.To(0, 1, seconds, progress =>
        {
            // The sine lifts the path into an arc, highest halfway at a quarter of the distance: 2
            // units up over a flight of 8.
            flying.Node.Position = Vector3.Lerp(from, to, progress)
                + Vector3.UnitY * MathF.Sin(progress * MathF.PI) * (to - from).Length() / 4;
            // The picture shrinks to 0.3 of its size by the time it reaches her mouth.
            flying.Node.LocalScale = Vector3.One * (1 - progress * 0.7f);
        }).On(flying).Eased(Ease.InQuad).OnEnd(() => flying.Hidden = true);
    }
}
