using Tideward.Features.Building;
using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests;

/// <summary>A player who does whatever the lessons ask, and nothing else.</summary>
public abstract class LessonWalk : CampaignTest
{
    /// <summary>More than the longest lesson has, with all its detours.</summary>
    private const int MostTaps = 24;

    /// <summary>One lesson goes through all that four pilots wear.</summary>
    private const int MostTapsUp = 120;

    private const float Patience = 4;

    /// <summary>The player stays in the harbour, where the next lesson is.</summary>
    private static readonly string[] WaysIntoBattle = ["startBtn", "startLevelBtn", "btn_fight", "btn_StartBattle"];

    private readonly List<string> road = [];
    private readonly Dictionary<GuideGroup, int> taps = [];

    protected LessonWalk(bool skipTutorial = false)
        : base(skipTutorial)
    {
    }

    /// <summary>The lessons that have called her.</summary>
    protected HashSet<int> Heard { get; } = [];

    protected string Way => string.Join(' ', road.TakeLast(30));

    /// <summary>From here on lessons may ask for as much again.</summary>
    protected void BeginAt(string place)
    {
        road.Add(place);
        taps.Clear();
    }

    /// <summary>Does what lessons ask until none has called for a while.</summary>
    protected void FollowAll()
    {
        for (var quiet = 0f; quiet < 1.5f;)
        {
            Frames(15);
            quiet = Pointer.Enabled ? quiet + 0.25f : 0;
            if (GuideUI.instance is { cmd: { } step, target: { } target })
            {
                Obey(step, target);
                quiet = 0;
            }
            else if (OLUIRoot.Instance!.GetAllPopupObjCount() > 0 && OLUIPage.GetLastPage() is { } popup)
            {
                road.Add($"({popup.GetType().Name}: {string.Join('|', ScreenQuery.Texts().TakeLast(4))})");
                Assert.True(road.Count(each => each == road[^1]) < 9, $"A window that nobody can close: {Way}");
                Answer(popup);
                Settle();
                quiet = 0;
            }

            if (OLUIPage.GetUIPage<GetWidgetPanelPage>() is { IsIdle: true } unpacked)
            {
                unpacked.StepOn();
                Settle();
                quiet = 0;
            }

            if (OLUIPage.GetUIPage<DialogPage>() is not null)
            {
                if ((Reachable("baomu/close") ?? Reachable("skipBtn")) is { } skip)
                    Hand.Tap(skip);
                Settle();
                quiet = 0;
            }
        }
    }

    /// <summary>What wants to be held is held until it stops by itself.</summary>
    protected void Touch(Node target)
    {
        Hand.Press(target);
        Seconds(0.1f);
        if (target.Get<HoldStrengthening>() is { } held)
            Until(() => !held.IsBusy, 60);
        Hand.Release();
        Settle();
    }

    /// <summary>A question is answered with its last button, and any other window with Enter.</summary>
    private static void Answer(OLUIPage popup)
    {
        if (popup is GeneralAlertPage && Reachable("GeneralAlert/Btn01") is { } yes)
            Hand.Tap(yes);
        else
            popup.StepOn();
    }

    private void Obey(GuideCommand step, Node target)
    {
        var lesson = step.group!;
        road.Add($"{lesson.id}.{step.step}:{target.Name}");
        var way = Way;
        Until(() => GuideUI.instance!.IsSettled || GuideUI.instance.cmd != step, Patience);
        if (GuideUI.instance!.cmd != step)
            return;
        var words = GuideUI.instance.Node.Find("panel")!;
        if (words.Active)
        {
            Assert.False(
                words.Get<Box>()!.ScreenRect.Overlaps(GuideUI.instance.mark.ScreenRect), $"The words cover their target. {way}");
        }

        var obstacle = "";
        for (var waited = 0f; (obstacle = ObstacleOf(target)) is not null && GuideUI.instance.cmd == step; waited += FrameTime)
        {
            Assert.True(waited < Patience, $"{obstacle}. {way}");
            Frames();
        }

        if (GuideUI.instance.cmd != step)
            return;
        if (WaysIntoBattle.Contains(target.Name))
        {
            lesson.Finish();
            return;
        }

        Heard.Add(lesson.id);
        taps[lesson] = taps.GetValueOrDefault(lesson) + 1;
        Assert.True(taps[lesson] < (lesson.id == StrengthLessons.SpendFirst ? MostTapsUp : MostTaps), $"It never ends. {way}");
        var news = Model.Widgets.Values.Where(LocalUserStorage.ContainsNewProtoWidget).Select(piece => piece.Id).ToList();
        var before = Possessions.Now;
        Touch(target);
        Assert.False(
            Reachable("GeneralAlert/Btn00") is not null && Reachable("GeneralAlert/Btn01") is null,
            $"It leads to a refusal: {string.Join('|', ScreenQuery.Texts().TakeLast(3))}. {way}");
        Assert.True(news.TrueForAll(Model.Widgets.ContainsKey), $"It has taken what was new. {way}");
        if (lesson.id == StrengthLessons.SpendFirst)
            Assert.True(Possessions.Now.IsFairAfter(before), $"It has cost her something and brought nothing. {way}");
    }

    private static string? ObstacleOf(Node target) => target.Get<Box>() is { } box ? ScreenQuery.Obstacle(box) : null;

    /// <summary>What she has, and what it can be spent on to make her team stronger.</summary>
    private sealed record Possessions(Dictionary<string, int> Things, int Power, int Orders)
    {
        public static Possessions Now => new(
            Model.Items.Values.Select(item => ($"{item.Id}", item.Num))
                .Concat(Model.Widgets.Keys.Select(piece => (piece, 1))).ToDictionary(),
            Model.WidgetGroup.Values.Sum(mecha => mecha.BattlePower), Model.protoBuild.Count);

        /// <summary>Whether nothing is gone, or something has come of it.</summary>
        public bool IsFairAfter(Possessions before) => !Exceeds(before.Things, Things)
            || Power > before.Power || Orders > before.Orders || Exceeds(Things, before.Things);

        private static bool Exceeds(Dictionary<string, int> some, Dictionary<string, int> others) =>
            some.Any(thing => thing.Value > others.GetValueOrDefault(thing.Key));
    }
}
