using Tideward.Features.Main;
using Tideward.Features.Pilots;

namespace Tideward.Harness.Tours.Arrows;

/// <summary>What a player does again by herself because a lesson has taught it, where a red dot or a page calls her.</summary>
internal sealed class TourHabits(TourClock clock, TourHand hand)
{
    private const float LookSeconds = 0.2f, HoldSeconds = 4, PageSeconds = 1.5f, PatienceSeconds = 10;

    private const int Lunch = 4, Order = 8, Call = 11, Star = 14, Skill = 15;

    /// <summary>Where she has looked in vain, and what she owned then.</summary>
    private readonly Dictionary<ButtonOpenType, Purse> inVain = [];

    /// <summary>Whether a dot has called her somewhere.</summary>
    public bool HeedDots() => Heed(ButtonOpenType.Recruit, () => HasLearnt(Call), Fetch)
        || Heed(ButtonOpenType.Develop, () => HasLearnt(Order), Fetch)
        || Heed(ButtonOpenType.Pilot, () => WhoCall.Any(), Raise);

    /// <summary>Does what the page of a defeat has asked for, unless the lessons have shown it there already.</summary>
    public void Recall(string line)
    {
        if (line == "skills" && HasLearnt(Skill))
            Raise();
        else if (line == "ports" && HasLearnt(Call))
            Repeat(Call, () => DataCenter.Data.Recruits.Count > 0);
    }

    /// <summary>As far as the page that sends her team.</summary>
    public void TakeBounty() => Repeat(ChapterLessons.FirstBounty, () => OLUIPage.GetUIPage<ReadinessPage>() is not null);

    /// <summary>Whose flag has a dot for something that she has learnt.</summary>
    private static IEnumerable<(int Pilot, PilotNews News)> WhoCall
    {
        get
        {
            var known = (HasLearnt(Lunch) ? PilotNews.Level : 0) | (HasLearnt(Star) ? PilotNews.Star : 0)
                | (HasLearnt(Skill) ? PilotNews.Skill : 0);
            return DataCenter.Data.Girls.Values.Select(pilot => (pilot.Id, PilotGrowth.Of(pilot) & known)).Where(each => each.Item2 != 0);
        }
    }

    private static bool HasLearnt(int lesson) => GuideManager.instance?.groups.Find(group => group.id == lesson)?.IsFinish() == true;

    private bool Heed(ButtonOpenType door, Func<bool> knows, Action deed)
    {
        if (!DataTools.CheckButtonOpen(door) || Doors.Of(door)?.IsLit != true || !knows()
            || inVain.GetValueOrDefault(door)?.HasChanged == false || MenuBar.instance?.GetButton(door) is not { } button)
            return false;
        var before = new Purse();
        hand.Touch(button);
        clock.Pass(PageSeconds);
        deed();
        if (!before.HasChanged)
            inVain[door] = before;
        return true;
    }

    private void Fetch() => Try(() => false, () => hand.TapAny(["btn_complate", "btn_GetAll", "queuesTab"]));

    /// <summary>Lunch, stars and skills of all who call.</summary>
    private void Raise()
    {
        foreach (var (pilot, news) in WhoCall.ToList())
        {
            if (OLUIPage.GetUIPage<CharacterPage>()?.ui is not { } page || page.GetCharacterCell(pilot) is not { } cell)
                return;
            hand.Touch(cell);
            clock.Pass(PageSeconds);
            if (!page.IsFileOpen)
                return;
            var file = page.girlInfoPanel;
            Press(PilotNews.Level, file.ButtonOf<LevelTab>(), () => hand.Touch(file.TabOf<LevelTab>().btn_levelUp.Node, HoldSeconds));
            Press(PilotNews.Star, file.ButtonOf<StarTab>(), () => hand.TapAny(["btn_bankUp"]));
            Press(PilotNews.Skill, file.ButtonOf<SkillTab>(), Learn);
            hand.Strike(nameof(Key.Escape), 0);
            clock.Pass(PageSeconds);

            void Press(PilotNews kind, Node? tab, Action deed)
            {
                if (!news.HasFlag(kind) || tab is null)
                    return;
                hand.Touch(tab);
                clock.Pass(LookSeconds);
                Try(() => !WhoCall.Any(each => each.Pilot == pilot && each.News.HasFlag(kind)), deed);
            }
        }
    }

    /// <summary>One after the other, as far as her notes go.</summary>
    private void Learn()
    {
        foreach (var button in ScreenQuery.Find("skillUpBtn").Reverse().ToList())
        {
            hand.Touch(button.Node);
            clock.Pass(PageSeconds);
            hand.TapAny(["skillInfoQueBtn"]);
            clock.Pass(PageSeconds);
            if (OLUIPage.GetUIPage<SkillLvUpPage>() is not null)
                hand.Strike(nameof(Key.Escape), 0);
            clock.Pass(LookSeconds);
        }
    }

    /// <summary>The way that a lesson has shown, without its voice.</summary>
    private void Repeat(int lesson, Func<bool> isDone)
    {
        var memory = Lessons.OfAllFeatures().First(group => group.id == lesson);
        Try(isDone, () =>
        {
            if (memory.SelectCommand()?.target?.Invoke() is { } target)
                hand.Touch(target);
            clock.Pass(PageSeconds);
        });
    }

    /// <summary>Again and again, until it is done or she has lost patience.</summary>
    private void Try(Func<bool> isDone, Action deed)
    {
        for (var end = Clock.RealTime + PatienceSeconds; Clock.RealTime < end && !isDone(); clock.Pass(LookSeconds))
            deed();
    }
}
