/*
 * Runs the gift side of a pilot's file: it lists what can be given, hands it over, and plays the
 * rise in goodwill as a bar and a glass of tea. Show fills the panel and calls RefreshBar, which
 * either settles at once or starts Climb. Climb sounds each new level and presents the awards of
 * those the player hasn't been told of. After a gift has been taken, Thank notes the level in told
 * and asks the file for a refresh. Together, told and previousExperienceBar decide where the next
 * climb begins.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>
/// How fond the pilot is of the player: tea that rises with each gift. At every level it stops until the player has seen what the
/// pilot gives in return.
/// </summary>
public sealed class CharacterGoodWill : PilotTab
{
    private const int DressText = 10012472, PlainText = 10013271;
    private const int GiftsText = 10023120, PromisesText = 10023121, NameText = 10056009;
    private const int LevelTitle = 10013275;
    private const int LevelSound = 100260000;
    private const float SecondsPerLevel = 0.5f;
    private const float CellsPerSecond = 60;
    private const float TipSeconds = 3;

    /// <summary>With this few gifts, the list has room to say where others can be found.</summary>
    private const int FewGifts = 2;

    /// <summary>The tea never quite fills the glass, and never quite leaves it.</summary>
    private const float LeastTea = 0.12f, MostTea = 0.86f;

    [Part] private Label goodwillLevel = null!, goodwillMaxLevel = null!, goodwillText = null!, vowDressText = null!;
    [Part] private Image goodwillExp = null!, tea = null!;
    [Part] private ToggleGroupHandler toggle = null!;
    [Part] private Node gift_panel = null!, reward_panel = null!, fewGifts = null!, goodwillTip = null!;
    [Part] private Button btn_voyages = null!, btn_base = null!, btn_basket = null!, btn_goodwilltip = null!;
    [Part] private LoopList loop = null!, loop2 = null!;
    [Part] private CharacterFavorable characterFavorable = null!;

    private ProtoGirl pilot = null!;
    private GirlData row = null!;
    private Routine? climbing;

    /// <summary>What the bar showed last, and for whom. It moves only if the same pilot has changed.</summary>
    private (int Pilot, float Value) previousExperienceBar;

    /// <summary>
    /// The last level of which the player has been told, for each pilot who has risen since. Who turns to another page first hears
    /// the rest at the next look.
    /// </summary>
    private static readonly Dictionary<int, int> told = [];

    /// <summary>
    /// The dictionary is static and outlives any one tab, so it is emptied with the other UI data.
    /// A static constructor runs once, so the handler is added once however many tabs are made.
    /// </summary>
    static CharacterGoodWill() => UICommonData.Cleared += told.Clear;

    public override Mood Mood => Mood.Smile;

    private float PreferAddition => 1 + DataTools.GetSystemData<float>("好感度喜欢礼物加成");

    private int MaxLevel => DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id);

    private List<GoodwillData> Levels =>
        [.. DatasManager.DataUtils.GetGoodwillData(pilot.Id).Values.OrderBy(level => level.GoodwillLevel)];

    /// <summary>Until the cup is full for good.</summary>
    private float MissingPoints =>
        Levels.Where(level => level.GoodwillLevel >= pilot.GoodwillLevel).Sum(level => level.GoodwillPoints) - pilot.GoodwillExp;

    /// <summary>What the player has to give; what the pilot likes comes first.</summary>
    private List<ProtoItem> Gifts =>
    [
        .. DataCenter.Data.Items.Values
            .Where(item => item.Num > 0 && DatasManager.TryGet1<ItemData>(item.Id) is { ItemType: ItemType.GoodwillGift })
            .OrderByDescending(IsLiked).ThenByDescending(item => RowOf(item).ItemQualityType).ThenBy(item => item.Id),
    ];

    public override void Show(ProtoGirl pilot, GirlData row)
    {
        (this.pilot, this.row) = (pilot, row);
        vowDressText.TextId = row.WeddingDress > 0 ? DressText : PlainText;
        ShowPanel();
        RefreshBar();
    }

    protected override void OnCreate()
    {
        toggle.RegisterButton([GetLanguageString(GiftsText), GetLanguageString(PromisesText)], autoSelect: -1);
        // Clicked before the action is assigned, so that this first choice can't call ShowPanel,
        // which reads the pilot that only Show sets.
        toggle.Click(0, mute: true);
        toggle.action = _ => ShowPanel();
        btn_basket.OnClick = _ =>
            OLUIPage.ShowPage<CharacterGiftPage>(new CharacterGiftPage.Basket(pilot, Gifts, PointsOf, MissingPoints, Thank));
        btn_goodwilltip.OnClick = _ =>
        {
            if (!goodwillTip.Active)
                Run(Explain());
        };
        btn_voyages.OnClick = _ => Doors.Open(ButtonOpenType.Expedition);
        btn_base.OnClick = _ => Doors.Open(ButtonOpenType.Base);
        // At the top level the cell gets null instead of an action and hides its button.
        loop.DataChangeCallback = (cell, gift) => cell.Get<CharacterGoodWillItem>()!.Show(
            (ProtoItem)gift, IsLiked((ProtoItem)gift), PreferAddition - 1,
            pilot.GoodwillLevel < MaxLevel ? () => Give((ProtoItem)gift) : null);
        loop2.DataChangeCallback = (cell, level) => cell.Get<PromiseCell>()!.Show((GoodwillData)level, pilot);
    }

    protected override void OnDisable()
    {
        StopClimbing();
        // The button runs Explain only while the tip is inactive, so a tip left active here would
        // leave the button without effect.
        goodwillTip.Active = false;
    }

    private static ItemData RowOf(ProtoItem item) => DatasManager.Get<ItemData>(item.Id)!;

    private bool IsLiked(ProtoItem gift) => row.Likes(RowOf(gift).Gift);

    /// <summary>
    /// With a bonus of 0.2 the factor is 1.2, so a gift worth 50 counts as 60 if the pilot likes
    /// it, and as 50 if not.
    /// </summary>
    private float PointsOf(ProtoItem gift) => RowOf(gift).UsedGetPara[0] * (IsLiked(gift) ? PreferAddition : 1);

    private IEnumerator<Wait> Explain()
    {
        goodwillTip.Active = true;
        yield return Wait.RealSeconds(TipSeconds);
        goodwillTip.Active = false;
    }

    private void ShowPanel()
    {
        var isGifts = toggle.CurrentIndex < 1;
        gift_panel.Active = isGifts;
        reward_panel.Active = !isGifts;
        btn_basket.Node.Active = false;
        if (isGifts)
            RefreshGift();
        else
            RefreshReward();
    }

    private void RefreshGift()
    {
        var gifts = Gifts;
        btn_basket.Node.Active = gifts.Count > 1 && pilot.GoodwillLevel < MaxLevel;
        fewGifts.Active = gifts.Count <= FewGifts;
        loop.data = gifts;
        loop.PlayCellShowAnim(CellsPerSecond);
    }

    private void RefreshReward()
    {
        loop2.data = Levels.FindAll(level => level.GoodwillRewardType != GoodwillRewardType.None);
        loop2.PlayCellShowAnim(CellsPerSecond);
    }

    /// <summary>Only who could give several is asked how many.</summary>
    private void Give(ProtoItem gift)
    {
        // Enough to cover what is missing, rounded up. At level 3 with 40 points, if the rows for
        // 3 and 4 ask 100 and 150, 210 are missing. At 24 points a gift that is 8.75, so 9.
        var offer = new ItemUseAlertPage.InitData(gift, pilot.Id, (int)MathF.Ceiling(MissingPoints / PointsOf(gift)), Thank);
        if (offer.Most > 1)
            OLUIPage.ShowPage<ItemUseAlertPage>(offer);
        else
            offer.Give(1).successAction = _ => Thank();
    }

    private void Thank()
    {
        // TryAdd keeps an older entry: if levels from an earlier gift are still untold, the climb
        // must start there. It comes before the refresh because RefreshBar reads it.
        told.TryAdd(pilot.Id, pilot.GoodwillLevel);
        File.figure.Pose();
        File.figure.Speak((VoiceInner)(DataTools.GetGirlSkinDataByGrilId(pilot.Id)?.LikabilitySpeech ?? 0));
        File.SwitchRefresh();
    }

    private void StopClimbing()
    {
        // Both have to stop: the tween runs beside the routine and would go on calling ShowValue
        // after the routine has ended.
        climbing?.Stop();
        Tweens.StopAll(this);
    }

    private void RefreshBar()
    {
        StopClimbing();
        var isTop = pilot.GoodwillLevel >= MaxLevel;
        var need = DatasManager.DataUtils.GetGoodwillData(pilot.Id, pilot.GoodwillLevel)?.GoodwillPoints ?? 0;
        goodwillMaxLevel.Text = $"/ {MaxLevel}";
        goodwillText.Text = isTop ? "MAX" : $"{pilot.GoodwillExp} / {need}";
        // Level and progress in one number: level 3 with 40 of 100 points is 3.4. The top level,
        // or a row that is missing or asks 0 points, adds nothing, which also avoids dividing by
        // zero.
        var value = pilot.GoodwillLevel + (isTop || need == 0 ? 0 : (float)pilot.GoodwillExp / need);
        // The old pair is read before it is replaced. The new one holds the goal and not what is
        // on the screen, so after a broken climb only told can bring the bar back.
        var (last, shown) = previousExperienceBar;
        previousExperienceBar = (pilot.Id, value);
        var from = last == pilot.Id ? shown : value;
        // Untold levels pull the start back: with 3 told and 5.4 as the last goal, the bar climbs
        // from 3 again, and levels 4 and 5 get their turn.
        if (told.TryGetValue(pilot.Id, out var level) && level < (int)from)
            from = level;
        if (from < value)
            climbing = Run(Climb(from, value));
        else
            Settle(value);
    }

    /// <summary>The results of a new level wait for the bar.</summary>
    private void Settle(float value)
    {
        told.Remove(pilot.Id);
        ShowValue(value);
        characterFavorable.Init(pilot, row);
    }

    private void ShowValue(float value)
    {
        var fill = value >= MaxLevel ? 1 : value - MathF.Floor(value);
        goodwillLevel.SetNumber((int)value);
        goodwillExp.FillAmount = fill;
        tea.FillAmount = Maths.Lerp(LeastTea, MostTea, fill);
    }

    private IEnumerator<Wait> Climb(float from, float to)
    {
        while (from < to)
        {
            var level = (int)from + 1;
            var goal = MathF.Min(to, level);
            // Ends just short of the level, because ShowValue(4) would empty the glass before it
            // has been seen full. From 3.4 to level 4 takes 0.6 × 0.5 = 0.3 seconds.
            var rising = Tween.To(from, MathF.Min(goal, level - 0.001f), (goal - from) * SecondsPerLevel, ShowValue).On(this);
            yield return Wait.Until(() => !rising.IsPlaying);
            from = goal;
            ShowValue(from);
            // The goal lies inside this level, so no new one was reached. A climb to 5.4 ends
            // here; one to exactly 5 ends by the loop's condition, after level 5 has been sounded.
            if (from < level)
                break;

            Game.Play(LevelSound);
            File.figure.Shine();
            // Without an entry, or with one this high, there is nothing to tell, and the bar just
            // goes on rising.
            if (!told.TryGetValue(pilot.Id, out var known) || known >= level)
                continue;
            // Noted before the awards open: if the climb is broken off meanwhile, the next one
            // starts from this level and doesn't present them twice.
            told[pilot.Id] = level;
            if (AwardsOf(level) is { Count: > 0 } awards)
                yield return Wait.For(ShowAwards(level, awards));
        }

        Settle(to);
    }

    private IEnumerator<Wait> ShowAwards(int level, List<ProtoViewItem> awards)
    {
        var isSeen = false;
        var name = PilotVoices.NameOf(pilot.Id, DatasManager.DataUtils.GetGoodwillData(pilot.Id, level));
        AwardAlertPage.closeBack = () => isSeen = true;
        OLUIPage.ShowPage<AwardAlertPage>(new AwardAlertPage.Noted(
            $"{GetLanguageString(LevelTitle)}{level}", name is null ? "" : GetLanguageString(NameText, name.Text), awards));
        yield return Wait.Until(() => isSeen);
        File.figure.Speak(name);
    }

    private List<ProtoViewItem> AwardsOf(int level)
    {
        var given = DatasManager.DataUtils.GetGoodwillData(pilot.Id, level);
        // A missing row makes both parts null and ends in the empty list, as do the other kinds of
        // reward; Climb then shows no page. A voice or a wish counts as one piece of the item in
        // the first parameter.
        return (given?.GoodwillRewardType, given?.GoodwillRewardPara) switch
        {
            (GoodwillRewardType.RewardItem, { } pairs) =>
                [.. Goods.In(pairs).Select(goods => new ProtoViewItem { Id = goods.Id, Num = goods.Count })],
            (GoodwillRewardType.UnlockVoice or GoodwillRewardType.BirthdayWish, [var item, ..]) => [new() { Id = item, Num = 1 }],
            _ => [],
        };
    }
}
